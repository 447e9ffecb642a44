#pragma once
#include "base/enums.h"
#include <string>
#include <vector>

namespace Diza {

/// What can be switched on for a player. The names are the server's.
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

/// The feature of this name, in any case; None for every other text.
FeatureType FeatureNamed(std::string_view name);
/// Without the texts that name none.
std::vector<FeatureType> FeaturesNamed(const std::vector<std::string>& names);

/// The player has just got this feature. Loading the player's state fires it for each feature again.
struct FeatureUnlockedSignal {
    ::Diza::FeatureType FeatureType = ::Diza::FeatureType::None;
};

}  // namespace Diza
