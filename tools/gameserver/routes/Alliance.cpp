#include "base/text.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/alliances.h"
#include "gameserver/rules/chat.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/league.h"

// Finding, founding, joining, leading and leaving alliances. Replies contain the diff, since other players may have
// admitted or dismissed the player meanwhile.
namespace gameserver {

namespace {

const Json& AllianceRule(const Call& call, const char* name) { return call.Configuration().at("alliances").at(name); }
const Json& AllianceCustom(const Call& call, const char* name) { return call.World().Data("alliances").at(name); }
std::string NameOfCaller(const Call& call) { return call.state.at("player").at("name"); }

void ReplyWithAlliance(Call& call, const Json& alliance) {
    call.ReplyWithDiff({{"alliance", AllianceRecord(call, alliance)}});
}

void RefuseAllianceInput(Call& call, const Json& details) {
    call.Reply({{"errorType", "invalid_input"}, {"errorDetails", details}});
}

// These return the reason for a refusal, or null if there is none.

const char* WhyNoAlliance(const Call& call) {
    if (call.state.at("player").at("allianceId") != "") return "player_already_in_alliance";
    return NameOfCaller(call).empty() ? "player_name_not_set" : nullptr;
}

/// `status` is the status that an alliance needs for this way of joining.
const char* WhyNoEntry(const Call& call, const Json* alliance, const std::string& status) {
    if (const char* why = WhyNoAlliance(call)) return why;
    if (!alliance) return "alliance_does_not_exist";
    if (alliance->at("status") != status) return status == "open" ? "alliance_not_open" : "alliance_not_apply";
    return IsFull(call, *alliance) ? "alliance_full" : nullptr;
}

const char* WhyNotLeading(Call& call) {
    const Json* alliance = OwnAlliance(call);
    if (!alliance) return "no_alliance";
    return LeaderOf(*alliance).at("userId") == call.userId ? nullptr : "no_permission";
}

/// Returns the player's own alliance, or null if the request names another one.
Json* NamedOwnAlliance(Call& call) {
    Json* alliance = OwnAlliance(call);
    return alliance && alliance->at("id") == call.Text("allianceId") ? alliance : nullptr;
}

// Looking around

void GetAlliance(Call& call) {
    const Json* alliance = FindAlliance(call, call.Text("allianceId"));
    alliance ? ReplyWithAlliance(call, *alliance) : RefuseAlliance(call, "alliance_does_not_exist");
}

void ListAlliances(Call& call, const std::function<bool(const Json&)>& matches) {
    Json reply = {{"alliances", Json::array()}, {"moreWasFound", false}};
    for (const Json& alliance : Alliances(call)) {
        if (!matches(alliance)) continue;
        if (reply["alliances"].size() < AllianceCustom(call, "listLength"))
            reply["alliances"].push_back(AllianceRecord(call, alliance));
        else
            reply["moreWasFound"] = true;
    }
    call.Reply(reply);
}

void GetMatchingAlliances(Call& call) {
    ListAlliances(call, [](const Json& alliance) { return alliance.at("status") != "closed"; });
}

/// Finds alliances with a word in their name that begins with the text.
void GetAlliancesByNamePrefix(Call& call) {
    const std::string prefix = base::ToLower(base::Trim(call.Text("namePrefix")));
    if (base::Length(prefix) < AllianceCustom(call, "shortestSearch"))
        return RefuseAllianceInput(call, Json::array({{{"field", "search"}, {"error", "not_enough_chars"}}}));
    ListAlliances(call, [&](const Json& alliance) {
        return base::Contains(" " + base::ToLower(alliance.at("name").get<std::string>()), " " + prefix);
    });
}

void GetAllianceRanking(Call& call) {
    const std::string seasonId = *Find(call.state, "leaderboard.global.currentSeason");
    call.Reply({{"ranking", PowerRankingOfAlliances(call)},
                {"pvpRanking", TrophyRankingOfAlliances(call)},
                {"pvpSeasonRanking", SeasonRankingOfAlliances(call, seasonId)}});
}

// Applications

void DropApplications(Json& alliance, const std::function<bool(const Json&)>& which) {
    std::erase_if(alliance["applications"].get_ref<Json::array_t&>(), which);
}

void FileApplication(Call& call, Json& alliance, const std::string& userId) {
    DropApplications(alliance, [&](const Json& known) { return known.at("userId") == userId; });
    Json application = PersonRecord(call, userId);
    application.update({{"allianceId", alliance.at("id")},
                        {"filedAt", call.now},
                        {"expiresAt", call.now + AllianceCustom(call, "applicationHours").get<int>() * 3600}});
    alliance["applications"].push_back(application);
}

void ApplyToAlliance(Call& call) {
    Json* alliance = FindAlliance(call, call.Text("allianceId"));
    if (const char* why = WhyNoEntry(call, alliance, "application")) return RefuseAlliance(call, why);
    int freeSlots = AllianceCustom(call, "applicationsAtOnce");
    for (const Json& other : Alliances(call))
        freeSlots -= &other != alliance && FindEntry(other.at("applications"), call.userId, "userId");
    if (freeSlots <= 0) return RefuseAlliance(call, "no_free_application_slots");
    FileApplication(call, *alliance, call.userId);
    TellOfChange(call, alliance->at("id"));
    call.Reply({{"freeSlots", freeSlots - 1}, {"expiresInHours", AllianceCustom(call, "applicationHours")}});
}

void AdmitApplicant(Call& call, Json& alliance, const std::string& userId) {
    AddMember(call, alliance, userId, "member");
    SendAllianceNews(call, userId, alliance, "application_accepted", LeaderOf(alliance).at("name"));
}

/// Two members of the first made-up alliance apply to the alliance of a player who asks for applications.
void AttractApplicants(Call& call, Json& alliance) {
    Json* source = FindAlliance(call, AllianceCustom(call, "madeUp").front().at("id"));
    if (!source || source == &alliance) return;
    for (const Json& member : source->at("members"))
        if (alliance["applications"].size() < 2 && member.at("role") == "member" && BotIndexOf(member.at("userId")))
            FileApplication(call, alliance, member.at("userId"));
}

void ReplyWithApplications(Call& call, const Json& alliance, const char* errorType = "none") {
    call.ReplyWithDiff({{"applications", alliance.at("applications")},
                        {"alliance", AllianceRecord(call, alliance)},
                        {"error", {{"errorType", errorType}}}});
}

void RefuseApplications(Call& call, const char* errorType) {
    call.ReplyWithDiff({{"error", {{"errorType", errorType}}}});
}

void GetAllianceApplications(Call& call) {
    if (const char* why = WhyNotLeading(call)) return RefuseApplications(call, why);
    const Json* alliance = NamedOwnAlliance(call);
    alliance ? ReplyWithApplications(call, *alliance) : RefuseApplications(call, "alliance_id_does_not_match");
}

void AcceptAllianceApplication(Call& call) {
    if (const char* why = WhyNotLeading(call)) return RefuseApplications(call, why);
    Json& alliance = *OwnAlliance(call);
    const std::string userId = call.Text("userId");
    if (!FindEntry(alliance["applications"], userId, "userId"))
        return ReplyWithApplications(call, alliance, "add_user_failed");
    if (IsFull(call, alliance)) return ReplyWithApplications(call, alliance, "alliance_full");
    AdmitApplicant(call, alliance, userId);
    ReplyWithApplications(call, alliance);
}

void DeclineAllianceApplication(Call& call) {
    if (const char* why = WhyNotLeading(call)) return RefuseAlliance(call, why);
    Json& alliance = *OwnAlliance(call);
    const std::string userId = call.Text("userId");
    if (FindEntry(alliance["applications"], userId, "userId")) {
        SendAllianceNews(call, userId, alliance, "application_declined", NameOfCaller(call));
        TellOfChange(call, alliance.at("id"));
    }
    DropApplications(alliance, [&](const Json& known) { return known.at("userId") == userId; });
    ReplyWithApplications(call, alliance);
}

/// Removes expired applications. A made-up leader accepts the player's application after some time.
void SettleApplications(Call& call) {
    if (!call.Shared().contains("alliances")) return;
    for (Json& alliance : Alliances(call)) {
        const Json* own = FindEntry(alliance["applications"], call.userId, "userId");
        if (own && BotIndexOf(LeaderOf(alliance).at("userId")) && !IsFull(call, alliance) &&
            call.now - own->at("filedAt").get<int64_t>() >= AllianceCustom(call, "secondsUntilBotsAnswer"))
            AdmitApplicant(call, alliance, call.userId);
        DropApplications(alliance, [&](const Json& known) { return known.at("expiresAt") <= call.now; });
    }
}

// Founding and editing

/// The alliance with the profile of the payload. Missing members keep their value.
Json WithWishedProfile(const Call& call, Json alliance) {
    for (const char* field : {"name", "tag", "description", "iconId", "language", "status"})
        if (const Json* wish = Find(call.payload, field); wish && !wish->is_null())
            alliance[field] = call.Text(field);
        else if (!alliance.contains(field))
            alliance[field] = "";
    return alliance;
}

const char* FaultOfText(Call& call, const Json& alliance, const std::string& field, const Json& lengths) {
    const std::string text = base::ToLower(alliance.at(field).get<std::string>());
    Require(base::Length(text) <= lengths.at("max"), "the " + field + " is too long");
    if (base::Length(base::Trim(text)) < lengths.at("min")) return "not_enough_chars";
    for (const std::string word : AllianceCustom(call, "forbiddenWords"))
        if (base::Contains(text, word)) return "bad_word";
    if (field == "description") return nullptr;
    for (const Json& other : Alliances(call))
        if (other.at("id") != alliance.at("id") && base::EqualsIgnoringCase(other.at(field).get<std::string>(), text))
            return "already_in_use";
    return nullptr;
}

/// Checks the profile and takes the price, if there is one. Returns false if the request was refused.
bool BuyProfile(Call& call, const Json& alliance, const Json* cost) {
    const Json& status = alliance.at("status");
    Require(status == "open" || status == "closed" || status == "application", "there is no such status");
    Require(alliance.at("language").get<std::string>().size() <= 16, "there is no such language");
    Json faults = Json::array();
    for (const auto& [field, lengths] : {std::pair{"name", "allianceNameLength"},
                                         {"tag", "allianceTagLength"},
                                         {"description", "allianceDescriptionLength"}})
        if (const char* fault = FaultOfText(call, alliance, field, AllianceRule(call, lengths)))
            faults.push_back({{"field", field}, {"error", fault}});
    if (!faults.empty()) {
        RefuseAllianceInput(call, faults);
        return false;
    }
    if (std::ranges::count(AllianceRule(call, "unlockedCrestIcons"), alliance.at("iconId")) == 0) {
        RefuseAlliance(call, "invalid_iconId");
        return false;
    }
    try {
        if (cost) Pay(call, *cost);
        return true;
    } catch (const Refusal&) {
        RefuseAlliance(call, "not_enough_resources");
        return false;
    }
}

void CreateAlliance(Call& call) {
    if (const char* why = WhyNoAlliance(call)) return RefuseAlliance(call, why);
    const std::string id = call.NewId(call.userId);
    const Json wished =
        WithWishedProfile(call, {{"id", id}, {"members", Json::array()}, {"applications", Json::array()}});
    if (!BuyProfile(call, wished, &AllianceRule(call, "creationCost"))) return;
    Json& alliance = Alliances(call)[id] = wished;
    AddMember(call, alliance, call.userId, "leader");
    if (alliance.at("status") == "application") AttractApplicants(call, alliance);
    ReplyWithAlliance(call, alliance);
}

/// Changing the name, tag or crest has a price. Other changes are free.
void EditAlliance(Call& call) {
    if (const char* why = WhyNotLeading(call)) return RefuseAlliance(call, why);
    Json& alliance = *OwnAlliance(call);
    const Json wished = WithWishedProfile(call, alliance);
    const auto changes = [&](const char* field) { return wished.at(field) != alliance.at(field); };
    const bool hasPrice = changes("name") || changes("tag") || changes("iconId");
    const bool beginsToAsk = changes("status") && wished.at("status") == "application";
    if (!BuyProfile(call, wished, hasPrice ? &AllianceRule(call, "editCost") : nullptr)) return;
    alliance = wished;
    if (beginsToAsk) AttractApplicants(call, alliance);
    TellOfChange(call, alliance.at("id"));
    ReplyWithAlliance(call, alliance);
}

// Coming and going

void JoinAlliance(Call& call) {
    Json* alliance = FindAlliance(call, call.Text("allianceId"));
    if (const char* why = WhyNoEntry(call, alliance, "open")) return RefuseAlliance(call, why);
    AddMember(call, *alliance, call.userId, "member");
    ReplyWithAlliance(call, *alliance);
}

void LeaveAlliance(Call& call) {
    Json* alliance = NamedOwnAlliance(call);
    if (!alliance) return RefuseAlliance(call, "alliance_id_does_not_match");
    if (!WhyNotLeading(call) && alliance->at("members").size() > 1) return RefuseAlliance(call, "leader_cant_leave");
    RemoveMember(call, *alliance, call.userId);
    call.ReplyWithDiff({{"errorType", "none"}});
}

void KickAllianceMember(Call& call) {
    if (const char* why = WhyNotLeading(call)) return RefuseAlliance(call, why);
    Json& alliance = *OwnAlliance(call);
    const std::string userId = call.Text("userId");
    if (userId == call.userId) return RefuseAlliance(call, "you_can_not_kick_yourself");
    if (FindMember(alliance, userId)) {
        RemoveMember(call, alliance, userId);
        SendAllianceNews(call, userId, alliance, "kicked", NameOfCaller(call));
    }
    ReplyWithAlliance(call, alliance);
}

void MakeLeader(Call& call, Json& alliance, const std::string& userId) {
    for (Json& member : alliance["members"]) member["role"] = member.at("userId") == userId ? "leader" : "member";
    TellOfChange(call, alliance.at("id"));
}

void TransferLeadership(Call& call) {
    if (const char* why = WhyNotLeading(call)) return RefuseAlliance(call, why);
    Json& alliance = *OwnAlliance(call);
    const std::string userId = call.Text("userId");
    if (FindMember(alliance, userId)) {
        MakeLeader(call, alliance, userId);
        SendAllianceNews(call, userId, alliance, "leadership_transferred", NameOfCaller(call));
    }
    ReplyWithAlliance(call, alliance);
}

/// A member can replace a leader who hasn't been active for a long time.
void BeginImpeachment(Call& call) {
    Json* alliance = NamedOwnAlliance(call);
    if (!alliance) return RefuseAlliance(call, "alliance_id_does_not_match");
    const int64_t joinedAt = FindMember(*alliance, call.userId)->at("joinedAt");
    if (call.now - joinedAt <= SecondsOfSpan(AllianceRule(call, "impeachmentMinMemberJoinedAt")))
        return RefuseAlliance(call, "no_impeachment_young_member");
    const Json& leader = LeaderOf(*alliance);
    if (call.now - LastActivityOf(call, leader) <= SecondsOfSpan(AllianceRule(call, "impeachmentMinLeaderInactivity")))
        return RefuseAlliance(call, "no_impeachment_active_leader");
    SendAllianceNews(call, leader.at("userId"), *alliance, "leadership_lost_impeachment", NameOfCaller(call));
    MakeLeader(call, *alliance, call.userId);
    ReplyWithAlliance(call, *alliance);
}

}  // namespace

void AddAlliance(Rules& rules) {
    rules.Settle(SettleApplications);
    rules.Settle(CatchUpWithAlliance);
    rules.Route("GetAlliance", GetAlliance);
    rules.Route("GetMatchingAlliances", GetMatchingAlliances);
    rules.Route("GetAlliancesByNamePrefix", GetAlliancesByNamePrefix);
    rules.Route("GetAllianceRanking", GetAllianceRanking);
    rules.Route("ApplyToAlliance", ApplyToAlliance);
    rules.Route("GetAllianceApplications", GetAllianceApplications);
    rules.Route("AcceptAllianceApplication", AcceptAllianceApplication);
    rules.Route("DeclineAllianceApplication", DeclineAllianceApplication);
    rules.Route("CreateAlliance", CreateAlliance);
    rules.Route("EditAlliance", EditAlliance);
    rules.Route("JoinAlliance", JoinAlliance);
    rules.Route("LeaveAlliance", LeaveAlliance);
    rules.Route("KickAllianceMember", KickAllianceMember);
    rules.Route("TransferLeadership", TransferLeadership);
    rules.Route("BeginImpeachment", BeginImpeachment);
}

}  // namespace gameserver
