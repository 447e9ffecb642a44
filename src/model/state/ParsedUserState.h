#pragma once
#include "base/fields.h"
#include "model/state/playerRecords.h"

namespace Diza {

struct JsonParsedItemState;
struct ParsedAllianceQuestData;
struct ParsedBoosterData;
struct ParsedBossState;
struct ParsedClaimable;
struct ParsedConfigItem;
struct ParsedDailyOffer;
struct ParsedEventlogItem;
struct ParsedExpeditionData;
struct ParsedFutureEvent;
struct ParsedIngameEventsData;
struct ParsedInvasionTarget;
struct ParsedLeaderboard;
struct ParsedLoginRewardState;
struct ParsedMerchant;
struct ParsedMetaData;
struct ParsedPendingAction;
struct ParsedRewardToken;
struct ParsedStateAllianceRaid;
struct ParsedStateFactions;
struct ParsedStatefulRegiment;
struct ParsedSubscription;
struct ParsedTransientState;
struct ParsedUserStateQueues;
struct ParsedVideoAdsOccurences;
struct ParsedWorldConfig;
struct ShopModel;

/// Sections of a player's state that a diff brings whole or not at all. A new one needs only a field here: the diff
/// replaces these in this order, after all others, and tells the observers of "user.<name>".
struct WholeSections {
    Ptr<ParsedMetaData> metaData;
    Ptr<ParsedUserStateQueues> queues;
    Ptr<ParsedUnlocks> unlocks;
    Ptr<ParsedPlayerState> player;

    FIELDS(metaData, queues, unlocks, player)
};

/// All that the server knows of a player. Lists and maps that the server leaves out are empty, records are null.
struct ParsedUserState : WholeSections {
    Ptr<ParsedSettings> settings;
    OrderedMap<std::string, Ptr<ParsedStatefulRegiment>> regiments;
    Ptr<ParsedInventory> inventory;
    OrderedMap<std::string, Ptr<ParsedResource>> resources;
    int lastLogin = -1;
    int lastUpdate = -1;
    OrderedMap<std::string, Ptr<JsonParsedItemState>> itemStates;
    std::vector<Ptr<ParsedConfigItem>> itemDetails;
    OrderedMap<std::string, Ptr<ParsedRewardToken>> redeemables;
    OrderedMap<std::string, Ptr<ParsedInvasionTarget>> invasions;
    Ptr<ParsedWorldConfig> world;
    OrderedMap<std::string, Ptr<ParsedTutorialState>> tutorialStates;
    OrderedMap<std::string, Ptr<ParsedMerchant>> merchants;
    Ptr<ParsedDailyOffer> dailyOffer;
    Ptr<ParsedTransientState> transientState;
    std::vector<Ptr<ParsedEventlogItem>> eventLog;
    std::vector<Ptr<ParsedFutureEvent>> futureEvents;
    Ptr<ParsedLeaderboard> leaderboard;
    std::vector<Ptr<ParsedPendingAction>> pendingActions;
    OrderedMap<std::string, Ptr<ParsedBossState>> bosses;
    Ptr<ParsedLoginRewardState> loginRewards;
    Ptr<ParsedExpeditionData> expeditionData;
    OrderedMap<std::string, Ptr<ParsedSubscription>> subscriptions;
    Ptr<ParsedVideoAdsOccurences> videoAds;
    OrderedMap<std::string, Ptr<ParsedClaimable>> claimables;
    Ptr<ShopModel> shop;
    std::vector<std::string> marketingCampaigns;
    Ptr<ParsedAllianceQuestData> allianceQuest;
    Ptr<ParsedBoosterData> boosterData;
    Ptr<ParsedStateAllianceRaid> allianceRaid;
    Ptr<ParsedStateFactions> factions;
    Ptr<ParsedIngameEventsData> ingameEvents;

    FIELDS_OF(WholeSections, settings, regiments, inventory, resources, lastLogin, lastUpdate, itemStates, itemDetails,
              redeemables, invasions, world, tutorialStates, merchants, dailyOffer, transientState, eventLog,
              futureEvents, leaderboard, pendingActions, bosses, loginRewards, expeditionData, subscriptions, videoAds,
              claimables, shop, marketingCampaigns, allianceQuest, boosterData, allianceRaid, factions, ingameEvents)
};

}  // namespace Diza

// Instantiated only in the .cpp, so that code which reads or writes this record doesn't need the headers of its
// sections.
extern template const base::Kind& base::KindOf<Diza::ParsedUserState>();
