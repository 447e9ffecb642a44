#include "base/text.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/chat.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/regiments.h"

// Alliances stand in the shared document, in the shape that the client reads. They are refused inside a good reply.
namespace gameserver {

namespace {

Json* FindAlliance(Call& call, const std::string& id) {
    Json& all = call.Shared()["alliances"];
    return all.contains(id) ? &all[id] : nullptr;
}

void RefuseAlliance(Call& call, const char* errorType) { call.Reply({{"errorType", errorType}}); }

/// Null when the player may enter an alliance.
const char* WhyNoAlliance(const Call& call) {
    const Json& player = call.state.at("player");
    if (player.at("allianceId") != "") return "player_already_in_alliance";
    return player.at("name") == "" ? "player_name_not_set" : nullptr;
}

void AnnounceMember(Call& call, const char* messageType) {
    const Json& player = call.state.at("player");
    SayInChannel(call, ChannelOf(call.state), player.at("portalId"), player.at("name"), "",
                 {{"systemMessage", "true"}, {"messageType", messageType}, {"playerName", player.at("name")}});
}

void Admit(Call& call, Json& alliance, const char* role) {
    Json& player = call.state["player"];
    player["allianceId"] = alliance.at("id");
    alliance["members"].push_back({{"userId", call.userId},
                                   {"name", player.at("name")},
                                   {"armyScore", ArmyScoreOf(call.state)},
                                   {"vorgauntLevel", player.at("vorgauntLevel")},
                                   {"joinedAt", call.now},
                                   {"role", role}});
    AnnounceMember(call, "PlayerJoined");
    call.Send({call.userId, "chat", "joined-channel", ChannelOf(call.state), {{"channelMetadata", Json::object()}}});
    call.ReplyWithDiff({{"alliance", alliance}});
}

bool FitsLength(const Call& call, const char* field, const char* limit) {
    const Json& lengths = call.Configuration().at("alliances").at(limit);
    const size_t length = base::Length(call.Text(field));
    return length >= lengths.at("min") && length <= lengths.at("max");
}

void CreateAlliance(Call& call) {
    if (const char* why = WhyNoAlliance(call)) return RefuseAlliance(call, why);
    const Json& rules = call.Configuration().at("alliances");
    const std::string status = call.Text("status");
    if (!FitsLength(call, "name", "allianceNameLength") || !FitsLength(call, "tag", "allianceTagLength") ||
        !FitsLength(call, "description", "allianceDescriptionLength") ||
        (status != "open" && status != "closed" && status != "application"))
        return RefuseAlliance(call, "invalid_input");
    if (std::ranges::count(rules.at("unlockedCrestIcons"), Json(call.Text("iconId"))) == 0)
        return RefuseAlliance(call, "invalid_iconId");

    Pay(call, rules.at("creationCost"));
    const std::string id = call.NewId(call.userId);
    Json& alliance = call.Shared()["alliances"][id] = {{"id", id}};
    for (const char* field : {"name", "tag", "description", "iconId", "language", "status"})
        alliance[field] = call.Text(field);
    Admit(call, alliance, "leader");
}

void JoinAlliance(Call& call) {
    if (const char* why = WhyNoAlliance(call)) return RefuseAlliance(call, why);
    Json* alliance = FindAlliance(call, call.Text("allianceId"));
    if (!alliance) return RefuseAlliance(call, "alliance_does_not_exist");
    if (alliance->at("status") != "open") return RefuseAlliance(call, "alliance_not_open");
    if (alliance->at("members").size() >= *Find(call.Configuration(), "alliances.maxMemberCount"))
        return RefuseAlliance(call, "alliance_full");
    Admit(call, *alliance, "member");
}

void GetAlliance(Call& call) {
    const Json* alliance = FindAlliance(call, call.Text("allianceId"));
    alliance ? call.Reply({{"alliance", *alliance}}) : RefuseAlliance(call, "alliance_does_not_exist");
}

void LeaveAlliance(Call& call) {
    const std::string id = call.Text("allianceId");
    Json* alliance = FindAlliance(call, id);
    if (!alliance || call.state["player"]["allianceId"] != id)
        return RefuseAlliance(call, "alliance_id_does_not_match");
    auto& members = (*alliance)["members"].get_ref<Json::array_t&>();
    const auto own =
        std::ranges::find_if(members, [&](const Json& member) { return member.at("userId") == call.userId; });
    Require(own != members.end(), "the player is no member of this alliance");
    if (own->at("role") == "leader" && members.size() > 1) return RefuseAlliance(call, "leader_cant_leave");

    AnnounceMember(call, "PlayerLeft");
    members.erase(own);
    if (members.empty()) call.Shared()["alliances"].erase(id);
    call.state["player"]["allianceId"] = "";
    call.ReplyWithDiff(Json::object());
}

}  // namespace

void AddAlliance(Rules& rules) {
    rules.Route("CreateAlliance", CreateAlliance);
    rules.Route("JoinAlliance", JoinAlliance);
    rules.Route("GetAlliance", GetAlliance);
    rules.Route("LeaveAlliance", LeaveAlliance);
}

}  // namespace gameserver
