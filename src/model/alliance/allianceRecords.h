#pragma once
#include "base/Ptr.h"
#include "base/fields.h"
#include "model/alliance/ParsedAllianceRankingData.h"
#include <numeric>

namespace Diza {

enum class EAllianceStatus { open, closed, application };
ENUM_NAMES(EAllianceStatus, open, closed, application)

enum class ParsedAllianceRole { leader, member };
ENUM_NAMES(ParsedAllianceRole, leader, member)

/// The role of the local player.
enum class AllianceRole { NotInAnAlliance, Leader, Member };
/// The purpose for which an alliance is fetched.
enum class AllianceProfile { Rank, Self, other };
enum class AllianceRankingType { Power, PvP, SeasonPvP };
/// The value that is shown in the rows of a list.
enum class AllianceMemberDisplayMode { ArmyPower, QuestPoints, Trophies };

/// The alliance's progress in this season's quests. Times are Unix seconds.
struct ParsedAllianceQuestRewardProgress {
    int tier = 0;
    int rewardTierToCollect = 0;
    int questPoints = 0;
    int extraQuestPoints = 0;  // the points beyond the last tier
    int nextReset = 0;
    int nextReward = 0;

    FIELDS(tier, rewardTierToCollect, questPoints, extraQuestPoints, nextReset, nextReward)
};

struct AllianceRaidState {
    static constexpr std::string_view EMPTY = "EMPTY", DONATION = "DONATION", OPEN = "OPEN", ENDED = "ENDED";
};

struct ParsedAllianceRaidData {
    int id = 0;              // the id of the raid in the configuration
    int accessCurrency = 0;  // donated so far
    int64_t remainingLife = 0;
    int64_t totalLife = 0;
    int64_t raidEnd = 0;  // in Unix seconds
    std::string uuid;
    std::string state;  // the name of an AllianceRaidState

    FIELDS(id, accessCurrency, remainingLife, totalLife, raidEnd, uuid, state)
};

struct ParsedAllianceMember {
    std::string userId;
    std::string name;
    double armyScore = 0;
    int vorgauntLevel = 0;
    int questPoints = 0;
    int joinedAt = 0;          // in Unix seconds
    std::string lastActivity;  // such as "2019-03-01T12:00:00.000Z"
    ParsedAllianceRole role = ParsedAllianceRole::leader;

    FIELDS(userId, name, armyScore, vorgauntLevel, questPoints, joinedAt, lastActivity, role)
};

struct ParsedAllianceData {
    std::string id;
    std::string name;
    std::string tag;
    std::string description;
    std::vector<Ptr<ParsedAllianceMember>> members;
    std::string iconId;  // the id of the crest
    std::string language;
    EAllianceStatus status = EAllianceStatus::open;
    Ptr<ParsedAllianceQuestRewardProgress> allianceQuest;  // may be null
    Ptr<ParsedAllianceRaidData> allianceRaid;              // may be null
    int rank = 0;
    int appliedUntil = 0;  // when the player's own application lapses, in Unix seconds; 0 without one

    int MemberCount() const { return static_cast<int>(members.size()); }
    double Power() const {
        return std::accumulate(members.begin(), members.end(), 0.0,
                               [](double sum, const auto& member) { return sum + member->armyScore; });
    }
    int TotalQuestPoints() const {
        return allianceQuest ? allianceQuest->questPoints + allianceQuest->extraQuestPoints : 0;
    }

    FIELDS(id, name, tag, description, members, iconId, language, status, allianceQuest, allianceRaid, rank,
           appliedUntil)
};

/// One player's application to one alliance.
struct ParsedApplications {
    std::string userId;
    std::string allianceId;
    int64_t expiresAt = 0;  // in Unix seconds
    std::string name;
    int vorgauntLevel = 0;
    float armyScore = 0;

    FIELDS(userId, allianceId, expiresAt, name, vorgauntLevel, armyScore)
};

struct AllianceRankings {
    std::vector<Ptr<ParsedAllianceRankingData>> AllianceRanking, AlliancePvPRanking, AllianceSeasonPvPRanking;
};

struct ApplyToAllianceVO {
    int FreeSlots = 0;
    int ExpiresInHours = 0;
};

/// An edit contains the name, tag and crest only if they have changed.
struct CreateOrEditAlliancePayload {
    std::optional<std::string> name;
    std::optional<std::string> tag;
    std::string description;
    std::optional<std::string> iconId;
    std::string language;
    std::string status;  // the name of an EAllianceStatus

    FIELDS(name, tag, description, iconId, language, status)
};

/// A preference: when the player last applied to an alliance.
constexpr const char* AppliedAtKey = "allianceAppliedAt";

/// The last known data of the player's alliance. Only AllianceService may access it.
struct AllianceModel final : base::Object {
    Ptr<ParsedAllianceData> OwnAlliance;
    Ptr<ParsedAllianceMember> MyMemberData;
    std::vector<Ptr<ParsedApplications>> Applications;
    Ptr<AllianceRankings> AllianceRanking;
};

}  // namespace Diza
