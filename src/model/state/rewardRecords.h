#pragma once
#include "base/fields.h"
#include "foundation/ParsedReward.h"

namespace Diza {

struct ParsedRewardPreview;

/// Rewards that the server has rolled for the player.
struct ParsedRewardToken {
    /// The end of a token's id if the map shows it, with the shire that was freed.
    static constexpr std::string_view LiberationSuffix = "_unlock";

    std::string rewardTableId;
    int created = -1;
    bool used = false;
    std::string quality;
    std::vector<Ptr<ParsedReward>> rewards;

    FIELDS(rewardTableId, created, used, quality, rewards)
};

enum class PendingActionState { Open, Finished, Claimed };
ENUM_NAMES(PendingActionState, Open, Finished, Claimed)

struct ParsedPendingActionDetails {
    std::string rewardedBonusSetId;
    int rewardedDay = 0;
    std::string leaderboardId;
    std::string seasonId;
    bool midSeason = false;

    FIELDS(rewardedBonusSetId, rewardedDay, leaderboardId, seasonId, midSeason)
};

/// Something that the player can claim, such as a "leaderboardSeasonReward".
struct ParsedPendingAction {
    std::string actionType;
    Ptr<ParsedPendingActionDetails> details;
    std::string uuid;
    PendingActionState state = PendingActionState::Open;

    FIELDS(actionType, details, uuid, state)
};

struct ParsedLoginRewardState {
    int lastRewardedDay = 0;
    std::string currentLoginRewardSetId;

    FIELDS(lastRewardedDay, currentLoginRewardSetId)
};

struct ParsedExpeditionData {
    int expeditionCount = 0;
    std::vector<std::string> unlockedRegimentSlots;
    OrderedMap<std::string, std::vector<Ptr<ParsedRewardPreview>>> rewardPreviews;

    FIELDS(expeditionCount, unlockedRegimentSlots, rewardPreviews)
};

struct ParsedClaimable {
    std::string id;
    int amount = 0;

    FIELDS(id, amount)
};

struct ParsedVideoAdsOccurences {
    std::vector<int> occurences;

    FIELDS(occurences)
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedExpeditionData>();
