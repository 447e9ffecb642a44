#include "gameserver/rules/alliances.h"
#include "base/DateTime.h"
#include "base/numbers.h"
#include "base/text.h"
#include "gameserver/rules/chat.h"
#include "gameserver/rules/league.h"
#include "gameserver/rules/regiments.h"

namespace gameserver {

namespace {

constexpr int64_t SecondsOfAllianceHour = 3600;
constexpr int64_t SecondsOfAllianceDay = 24 * SecondsOfAllianceHour;

const Json& MadeUpAlliances(const Call& call) { return call.World().Data("alliances").at("madeUp"); }

Json MemberRecord(const Call& call, const std::string& userId, const char* role, int64_t joinedAt) {
    Json member = PersonRecord(call, userId);
    member.update({{"questPoints", 0}, {"joinedAt", joinedAt}, {"role", role}, {"seenAt", call.now}});
    return member;
}

Json FoundMadeUpAlliance(const Call& call, const Json& row) {
    Json alliance = {{"language", "en"}, {"members", Json::array()}, {"applications", Json::array()}};
    for (const char* field : {"id", "name", "tag", "description", "iconId", "status"}) alliance[field] = row.at(field);
    Json& members = alliance["members"];
    for (const int bot : row.at("bots"))
        members.push_back(MemberRecord(call, IdOfBot(bot), members.empty() ? "leader" : "member",
                                       call.now - 30 * SecondsOfAllianceDay));
    members.front()["awayDays"] = row.value("leaderAwayDays", 0);
    return alliance;
}

const Json& DocumentOfPlayer(const Call& call, const std::string& userId) {
    const Json* state = userId == call.userId ? &call.state : call.OtherPlayer(userId);
    Require(state, "there is no such player");
    return *state;
}

int PortalIdOfMember(const Call& call, const std::string& userId) {
    const std::optional<int> bot = BotIndexOf(userId);
    return bot ? *bot + 1 : DocumentOfPlayer(call, userId).at("player").at("portalId").get<int>();
}

void AnnounceMember(Call& call, const Json& alliance, const Json& member, const char* messageType) {
    const int portalId = PortalIdOfMember(call, member.at("userId"));
    SayInChannel(call, ChannelOfAlliance(alliance.at("id")), portalId, member.at("name"), "",
                 {{"systemMessage", "true"}, {"messageType", messageType}, {"playerName", member.at("name")}});
}

void EraseEntryOf(Json& list, const std::string& userId) {
    std::erase_if(list.get_ref<Json::array_t&>(), [&](const Json& entry) { return entry.at("userId") == userId; });
}

void StrikeMember(Call& call, Json& alliance, const std::string& userId) {
    const std::string id = alliance.at("id"), channel = ChannelOfAlliance(id);
    if (userId == call.userId) call.state["player"]["allianceId"] = "";
    AnnounceMember(call, alliance, *FindMember(alliance, userId), "PlayerLeft");
    LeaveChannel(call, channel, userId, PortalIdOfMember(call, userId));
    EraseEntryOf(alliance["members"], userId);
    if (!alliance["members"].empty()) return;
    Alliances(call).erase(id);
    call.Shared()["chat"].erase(channel);
}

void EnterAlliance(Call& call, const std::string& allianceId) {
    call.state["player"]["allianceId"] = allianceId;
    call.Send({call.userId, "chat", "joined-channel", ChannelOf(call.state), {{"channelMetadata", Json::object()}}});
}

Json RankAlliances(Call& call, const std::function<double(const Json& member)>& pointsOf) {
    std::vector<Json> rows;
    for (const Json& alliance : Alliances(call)) {
        double points = 0;
        for (const Json& member : alliance.at("members")) points += pointsOf(member);
        rows.push_back({{"allianceId", alliance.at("id")},
                        {"name", alliance.at("name")},
                        {"tag", alliance.at("tag")},
                        {"points", points}});
    }
    base::StableSort(rows, [](const Json& a, const Json& b) { return a.at("points") > b.at("points"); });
    for (int rank = 1; Json & row : rows) row["rank"] = rank++;
    return rows;
}

/// `path` is the path of the trophies in a player's document.
Json RankAlliancesByTrophies(Call& call, const std::string& path, const std::function<int(int bot)>& trophiesOfBot) {
    const int hours = *Find(call.Configuration(), "alliances.minHoursBeforePvPContributing");
    return RankAlliances(call, [&](const Json& member) {
        if (member.at("joinedAt") > call.now - hours * SecondsOfAllianceHour) return 0;
        if (const std::optional<int> bot = BotIndexOf(member.at("userId"))) return trophiesOfBot(*bot);
        const Json* trophies = Find(DocumentOfPlayer(call, member.at("userId")), path);
        return trophies ? trophies->get<int>() : 0;
    });
}

}  // namespace

Json& Alliances(Call& call) {
    Json& all = call.Shared()["alliances"];
    if (all.is_null())
        for (const Json& row : MadeUpAlliances(call))
            all[row.at("id").get<std::string>()] = FoundMadeUpAlliance(call, row);
    return all;
}

Json* FindAlliance(Call& call, const std::string& id) {
    Json& all = Alliances(call);
    return all.contains(id) ? &all[id] : nullptr;
}

Json* OwnAlliance(Call& call) {
    const std::string id = call.state.at("player").at("allianceId");
    Json* alliance = id.empty() ? nullptr : FindAlliance(call, id);
    return alliance && FindMember(*alliance, call.userId) ? alliance : nullptr;
}

Json* AllianceOf(Call& call, const std::string& userId) {
    for (Json& alliance : Alliances(call))
        if (FindMember(alliance, userId)) return &alliance;
    return nullptr;
}

Json* FindMember(Json& alliance, const std::string& userId) { return FindEntry(alliance["members"], userId, "userId"); }

const Json& LeaderOf(const Json& alliance) {
    const Json* leader = FindEntry(alliance.at("members"), "leader", "role");
    Require(leader, "the alliance has no leader");
    return *leader;
}

bool IsFull(const Call& call, const Json& alliance) {
    return alliance.at("members").size() >= *Find(call.Configuration(), "alliances.maxMemberCount");
}

int64_t LastActivityOf(const Call& call, const Json& member) {
    if (BotIndexOf(member.at("userId"))) return call.now - member.value("awayDays", 0) * SecondsOfAllianceDay;
    return member.value("seenAt", call.now);
}

Json AllianceRecord(Call& call, const Json& alliance) {
    Json record = alliance;
    if (const Json* own = FindEntry(alliance.at("applications"), call.userId, "userId"))
        record["appliedUntil"] = own->at("expiresAt");
    record.erase("applications");
    record.erase("server");
    const Json ranking = PowerRankingOfAlliances(call);
    record["rank"] = FindEntry(ranking, alliance.at("id").get<std::string>(), "allianceId")->at("rank");
    for (Json& member : record["members"]) {
        member["lastActivity"] = base::DateTime::FromUnixSeconds(LastActivityOf(call, member)).ToIso();
        member.erase("seenAt");
        member.erase("awayDays");
    }
    return record;
}

void RefuseAlliance(Call& call, const char* errorType) { call.ReplyWithDiff({{"errorType", errorType}}); }

Json PersonRecord(const Call& call, const std::string& userId) {
    const auto describe = [&](const Json& state) -> Json {
        return {{"userId", userId},
                {"name", state.at("player").at("name")},
                {"vorgauntLevel", state.at("player").at("vorgauntLevel")},
                {"armyScore", ArmyScoreOf(state)}};
    };
    const std::optional<int> bot = BotIndexOf(userId);
    return bot ? describe(Bot(call, *bot)) : describe(DocumentOfPlayer(call, userId));
}

void AddMember(Call& call, Json& alliance, const std::string& userId, const char* role) {
    if (Json* former = AllianceOf(call, userId)) StrikeMember(call, *former, userId);
    for (Json& any : Alliances(call)) {
        if (!FindEntry(any["applications"], userId, "userId")) continue;
        EraseEntryOf(any["applications"], userId);
        TellOfChange(call, any.at("id"));
    }
    alliance["members"].push_back(MemberRecord(call, userId, role, call.now));
    AnnounceMember(call, alliance, alliance["members"].back(), "PlayerJoined");
    if (userId == call.userId) EnterAlliance(call, alliance.at("id"));
}

void RemoveMember(Call& call, Json& alliance, const std::string& userId) {
    const std::string leftId = alliance.at("id");
    StrikeMember(call, alliance, userId);
    const std::optional<int> bot = BotIndexOf(userId);
    if (!bot) return;
    for (const Json& row : MadeUpAlliances(call)) {
        if (row.at("id") == leftId || std::ranges::count(row.at("bots"), Json(*bot)) == 0) continue;
        if (Json* home = FindAlliance(call, row.at("id")); home && !IsFull(call, *home))
            AddMember(call, *home, userId, "member");
    }
}

void SendAllianceNews(Call& call, const std::string& userId, const Json& alliance, const char* action,
                      const std::string& playerName) {
    if (BotIndexOf(userId)) return;
    const Json details = {{"eventId", call.NewId(call.userId)},
                          {"action", action},
                          {"allianceName", alliance.at("name")},
                          {"playerName", playerName},
                          {"actionSourceName", playerName}};
    call.Shared()["allianceNews"][userId].push_back(
        {{"historyType", "alliance"}, {"createdAt", call.now}, {"details", details}});
}

void CatchUpWithAlliance(Call& call) {
    Json& shared = call.Shared();
    if (shared.contains("allianceNews") && shared["allianceNews"].contains(call.userId)) {
        Json& log = call.state["eventLog"];
        for (const Json& entry : shared["allianceNews"][call.userId]) log.insert(log.begin(), entry);
        shared["allianceNews"].erase(call.userId);
        const Json* present = AllianceOf(call, call.userId);
        if (!present)
            call.state["player"]["allianceId"] = "";
        else if (present->at("id") != call.state["player"]["allianceId"])
            EnterAlliance(call, present->at("id"));
    }
    if (Json* alliance = OwnAlliance(call)) {
        Json& member = *FindMember(*alliance, call.userId);
        member.update(PersonRecord(call, call.userId));
        // Updated once an hour, because otherwise each request would store the shared document.
        if (call.now - LastActivityOf(call, member) >= SecondsOfAllianceHour) member["seenAt"] = call.now;
    }
}

Json PowerRankingOfAlliances(Call& call) {
    return RankAlliances(call, [](const Json& member) { return member.at("armyScore").get<double>(); });
}

Json TrophyRankingOfAlliances(Call& call) {
    return RankAlliancesByTrophies(call, "player.pvpp",
                                   [&](int bot) { return Bot(call, bot).at("player").at("pvpp").get<int>(); });
}

Json SeasonRankingOfAlliances(Call& call, const std::string& seasonId) {
    return RankAlliancesByTrophies(call, "leaderboard.global.seasons." + seasonId + ".points.stock",
                                   [&](int bot) { return PointsOfBot(call, bot, seasonId); });
}

}  // namespace gameserver
