#pragma once
#include "model/state/ParsedUserState.h"

namespace engine {
class SignalBus;
}

namespace Diza {

struct JsonParsedItemState;
struct ParsedAllianceQuestData;
struct ParsedBoosterData;
struct ParsedBossState;
struct ParsedClaimable;
struct ParsedDailyOffer;
struct ParsedEventlogItem;
struct ParsedExpeditionData;
struct ParsedIngameEventsData;
struct ParsedInvasionTarget;
struct ParsedInventoryDiff;
struct ParsedLeaderboard;
struct ParsedLoginRewardState;
struct ParsedMerchant;
struct ParsedPendingAction;
struct ParsedRegimentDiff;
struct ParsedResource;
struct ParsedRewardToken;
struct ParsedShopStateDiff;
struct ParsedStateAllianceRaid;
struct ParsedStateFactions;
struct ParsedStatefulRegiment;
struct ParsedSubscription;
struct ParsedTransientStateDiff;
struct ParsedTutorialState;
struct ParsedWorldDiff;

class GameModel;
class IEquipmentRarityService;
struct ParsedPlayableShire;

/// What a request has changed in the player's state. A section that is absent has not changed.
struct ParsedUserStateDiff : WholeSections {
    static constexpr std::string_view UserMetaDataKeyPath = "user.metaData";

    std::optional<OrderedMap<std::string, Ptr<JsonParsedItemState>>> itemStates;
    std::optional<std::vector<std::string>> removedItemStates;
    std::optional<OrderedMap<std::string, Ptr<ParsedRewardToken>>> redeemables;
    std::optional<OrderedMap<std::string, Ptr<ParsedRegimentDiff>>> regiments;
    std::optional<OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>> newRegiments;
    std::optional<OrderedMap<std::string, Ptr<ParsedResource>>> resources;
    Ptr<ParsedTransientStateDiff> transientState;
    Ptr<ParsedInventoryDiff> inventory;
    Ptr<ParsedWorldDiff> world;
    std::optional<OrderedMap<std::string, Ptr<ParsedMerchant>>> merchants;
    Ptr<ParsedLeaderboard> leaderboard;
    std::optional<std::vector<Ptr<ParsedPendingAction>>> pendingActions;
    Ptr<ParsedLoginRewardState> loginRewards;
    Ptr<ParsedExpeditionData> expeditionData;
    std::optional<OrderedMap<std::string, Ptr<ParsedTutorialState>>> tutorialStates;
    std::optional<OrderedMap<std::string, Ptr<ParsedBossState>>> bosses;
    std::optional<std::vector<std::string>> removedBosses;
    std::optional<OrderedMap<std::string, Ptr<ParsedInvasionTarget>>> invasions;
    std::optional<std::vector<std::string>> removedInvasions;
    std::optional<OrderedMap<std::string, Ptr<ParsedSubscription>>> subscriptions;
    Ptr<ParsedDailyOffer> dailyOffer;
    Ptr<ParsedShopStateDiff> shop;
    std::optional<std::vector<Ptr<ParsedEventlogItem>>> eventLog;
    Ptr<ParsedBoosterData> boosterData;
    Ptr<ParsedAllianceQuestData> allianceQuest;
    Ptr<ParsedStateAllianceRaid> allianceRaid;
    Ptr<ParsedStateFactions> factions;
    Ptr<ParsedIngameEventsData> ingameEvents;
    std::optional<OrderedMap<std::string, Ptr<ParsedClaimable>>> claimables;

    FIELDS_OF(WholeSections, itemStates, removedItemStates, redeemables, regiments, newRegiments, resources,
              transientState, inventory, world, merchants, leaderboard, pendingActions, loginRewards, expeditionData,
              tutorialStates, bosses, removedBosses, invasions, removedInvasions, subscriptions, dailyOffer, shop,
              eventLog, boosterData, allianceQuest, allianceRaid, factions, ingameEvents, claimables)

    /// Whose rewards the answer tells.
    std::vector<std::string> TokenIds() const;
    /// Applies the sections to the state, which then shares the diff's records. Signals fire at once; the model's
    /// observers are told after the last section. A diff that doesn't fit the state is an error and changes nothing.
    void applyToUserState(const Ptr<ParsedUserState>& userState, GameModel& gameModel, engine::SignalBus& signals,
                          const IEquipmentRarityService& rarities) const;
    /// Replaces or adds these shires in the player's world, and tells the observers of "user.world.shires".
    static void UpdateShires(GameModel& gameModel, const std::vector<Ptr<ParsedPlayableShire>>& shires);
};

}  // namespace Diza

// Instantiated only in the .cpp, so that code which reads or writes this record doesn't need the headers of its
// sections.
extern template const base::Kind& base::KindOf<Diza::ParsedUserStateDiff>();
