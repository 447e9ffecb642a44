#pragma once
#include "base/enums.h"
#include <string>
#include <vector>

namespace Diza {

/// The features that can be unlocked for a player. The names are those of the server.
enum class FeatureType {
    None,
    Barracks,
    Shop,
    Forge,
    DrillSgt,
    Battle,
    Invasions,
    Inventory,
    DizaCup,
    DifficultyIndicators,
    UserLogin,
    IdentityService,
    ForceAssetBundleDownload,
    DeleteOldAssetBundles,
    BrigandIsland,
    Merchant,
    WarHarborMerchant,
    InstantRegimentUpgrades,
    Consumables,
    DailyLoginReward,
    Expeditions,
    Subscription,
    SwitchLanguage,
    XpGainArmy,
    GoldShop,
    NewShop,
    GDPR,
    HasAcceptedAdjustEvents,
    HasAccepted3rdPartyAds,
    NetworkStack,
    Gating,
    NewShopBuyFx,
    Stronghold,
    Alliance,
    Chat,
    NewPaymentVersion,
    PolishLanguage,
    VoodooMerchant,
    Booster,
    AllianceQuest,
    SocketMessageDispatcher,
    FactionsUnlockable,
    FactionsNordvigLiberation,
    FactionsTavernLiberation,
    Factions,
    NewEventLog,
    Events,
    C01_S215_Liberated,
    DazerudEvent,
    ZerudEvent,
    ZerudPlayerRegiment,
    IosDownloadConfirmation,
    NewCritCalculationEvo1,
    Desert12,
    Desert13,
    Desert14,
    Desert12Announcement,
    Desert13Announcement,
    Desert14Announcement,
    AllianceQuestPlus,
    UltraProgression,
    NewCritCalculationEvo1Disabled,
    PVPBattleCount,
    AllianceRaid,
    AllianceRaidPreviewComplete
};
ENUM_NAMES(FeatureType, None, Barracks, Shop, Forge, DrillSgt, Battle, Invasions, Inventory, DizaCup,
           DifficultyIndicators, UserLogin, IdentityService, ForceAssetBundleDownload, DeleteOldAssetBundles,
           BrigandIsland, Merchant, WarHarborMerchant, InstantRegimentUpgrades, Consumables, DailyLoginReward,
           Expeditions, Subscription, SwitchLanguage, XpGainArmy, GoldShop, NewShop, GDPR, HasAcceptedAdjustEvents,
           HasAccepted3rdPartyAds, NetworkStack, Gating, NewShopBuyFx, Stronghold, Alliance, Chat, NewPaymentVersion,
           PolishLanguage, VoodooMerchant, Booster, AllianceQuest, SocketMessageDispatcher, FactionsUnlockable,
           FactionsNordvigLiberation, FactionsTavernLiberation, Factions, NewEventLog, Events, C01_S215_Liberated,
           DazerudEvent, ZerudEvent, ZerudPlayerRegiment, IosDownloadConfirmation, NewCritCalculationEvo1, Desert12,
           Desert13, Desert14, Desert12Announcement, Desert13Announcement, Desert14Announcement, AllianceQuestPlus,
           UltraProgression, NewCritCalculationEvo1Disabled, PVPBattleCount, AllianceRaid, AllianceRaidPreviewComplete)

/// Returns the feature with this name, ignoring case, or None.
FeatureType FeatureNamed(std::string_view name);
/// Ignores unknown names.
std::vector<FeatureType> FeaturesNamed(const std::vector<std::string>& names);

/// Fired when the player gets a feature. Loading the player's state fires it again for each feature.
struct FeatureUnlockedSignal {
    ::Diza::FeatureType FeatureType = ::Diza::FeatureType::None;
};

}  // namespace Diza
