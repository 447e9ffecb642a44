#pragma once
#include "assets/references/AssetReference.h"

namespace Diza {

/// The template from which each class of widget is made. Each field is named after its class. When content leaves a
/// field out, the layout of that class is used.
struct UIList {
    /// Returns the template for exactly this class. Throws for a class that has no field.
    template <class T>
    PrefabAssetReference GetPath() const {
        return GetPath(typeid(T));
    }
    PrefabAssetReference GetPath(const std::type_info& widgetClass) const;

    PrefabAssetReference RegimentPortraitWidget;
    PrefabAssetReference TrainingCardPortraitWidget;
    PrefabAssetReference AbilityWidget;
    PrefabAssetReference ItemSlotWidget;
    PrefabAssetReference ItemEquipWidget;
    PrefabAssetReference ItemStatWidget;
    PrefabAssetReference RegimentStatWidget;
    PrefabAssetReference RegimentSingleStatWidget;
    PrefabAssetReference RegimentStatDescriptionWidget;
    PrefabAssetReference RegimentStatDescriptionNoIconWidget;
    PrefabAssetReference DecimateTargetsDescriptionWidget;
    PrefabAssetReference PopupWidget;
    PrefabAssetReference RegimentStatsScreenView;
    PrefabAssetReference RegimentStatsHeaderWidget;
    PrefabAssetReference RegimentStatsListWidget;
    PrefabAssetReference TrainingCardPopupWidget;
    PrefabAssetReference TrainingCardSetWidget;
    PrefabAssetReference TrainingCardSetItemWidget;
    PrefabAssetReference CostWidget;
    PrefabAssetReference SellObjectPopupContentWidget;
    PrefabAssetReference UnitInfoPopupWidget;
    PrefabAssetReference RewardTooltipWidget;
    PrefabAssetReference LevelToolTipWidget;
    PrefabAssetReference VorgauntLevelToolTipWidget;
    PrefabAssetReference RewardTooltipWidgetDown;
    PrefabAssetReference RegimentTooltipWidget;
    PrefabAssetReference NormalBattleBriefingWidget;
    PrefabAssetReference MultipleBattlesBriefingWidget;
    PrefabAssetReference PVPBattleBriefingWidget;
    PrefabAssetReference MultipleBattlesProgressWidget;
    PrefabAssetReference RewardPreviewWidget;
    PrefabAssetReference ItemOrTrainingCardRewardPreviewWidget;
    PrefabAssetReference LootRewardPreviewWidget;
    PrefabAssetReference RewardResourceWidget;
    PrefabAssetReference ResourceRewardPreviewWidget;
    PrefabAssetReference RewardWidget;
    PrefabAssetReference BattleRewardWidget;
    PrefabAssetReference FactionMilestoneBattleReward;
    PrefabAssetReference BossBattleBriefingWidget;
    PrefabAssetReference RewardPreviewTooltipWidget;
    PrefabAssetReference NameInputWidget;
    PrefabAssetReference NameConfirmedWidget;
    PrefabAssetReference TrainingAbilityScreenView;
    PrefabAssetReference TrainingBonusScreenView;
    PrefabAssetReference TrainingStatsScreenView;
    PrefabAssetReference ConsumableWidget;
    PrefabAssetReference MaterialWidget;
    PrefabAssetReference ConsumableWidgetBooster;
    PrefabAssetReference ItemsTableCell;
    PrefabAssetReference UpgradesTableCell;
    PrefabAssetReference ConsumablesTableCell;
    PrefabAssetReference ShardsTableCell;
    PrefabAssetReference MaterialsTableCell;
    PrefabAssetReference TableSeparatorCell;
    PrefabAssetReference ReplaceResourcePopupWidget;
    PrefabAssetReference PaymentSuccessfulPopupWidget;
    PrefabAssetReference ReplaceTargetPopupWidget;
    PrefabAssetReference NotEnoughDiamondsPopupWidget;
    PrefabAssetReference NotEnoughRegimentsPopupWidget;
    PrefabAssetReference ProvinceExplorationHandler;
    PrefabAssetReference StartProvinceExplorationPopupWidget;
    PrefabAssetReference InstaFinishPopupWidget;
    PrefabAssetReference SellPopupWidget;
    PrefabAssetReference Special3StarPreviewWidget;
    PrefabAssetReference ScrollRewardsPreviewWidget;
    PrefabAssetReference SpecificUpgradeRewardPreviewWidget;
    PrefabAssetReference ItemTooltipWidget;
    PrefabAssetReference ItemTooltipWidgetDown;
    PrefabAssetReference BattleBriefingLiberationTooltip;
    PrefabAssetReference RegimentUnlockScreenWidget;
    PrefabAssetReference DecimateTargetDescriptionWidget;
    PrefabAssetReference ArrowWidget;
    PrefabAssetReference MerchantItemWidget;
    PrefabAssetReference FinishUpgradeWidget;
    PrefabAssetReference FinishTrainingWidget;
    PrefabAssetReference FinishRegimentWidget;
    PrefabAssetReference FinishAllRegimentsWidget;
    PrefabAssetReference FinishExploreWidget;
    PrefabAssetReference PaymentFailedPopupWidget;
    PrefabAssetReference BuyMerchantConfirmationWidget;
    PrefabAssetReference POIBoss1Widget;
    PrefabAssetReference POIBoss2Widget;
    PrefabAssetReference POIBoss3Widget;
    PrefabAssetReference POIBoss4Widget;
    PrefabAssetReference POIBoss5Widget;
    PrefabAssetReference POIHarborWidget;
    PrefabAssetReference POIVazurezWidget;
    PrefabAssetReference POISkyArchWidget;
    PrefabAssetReference POIAllianceWidget;
    PrefabAssetReference POIFairiesWidget;
    PrefabAssetReference POIEastGateWidget;
    PrefabAssetReference POIBrigandIslandWidget;
    PrefabAssetReference POIDwarfMerchant;
    PrefabAssetReference POIFrostbloodWidget;
    PrefabAssetReference POINordvigWidget;
    PrefabAssetReference POIDazerudStrongoldWidget;
    PrefabAssetReference POIC04_Boss_NecromancerWidget;
    PrefabAssetReference POIC04_NorthHarbourWidget;
    PrefabAssetReference POIC04_TempleOfTheEternalSunWidget;
    PrefabAssetReference BrigandIslandCell;
    PrefabAssetReference BrigandIslandPreviewCell;
    PrefabAssetReference RegimentPreviewPortraitWidget;
    PrefabAssetReference BrigandIslandMedalScreen;
    PrefabAssetReference BrigandIslandMedalWidget;
    PrefabAssetReference PickRegimentPopup;
    PrefabAssetReference UnavailableRegimentPopup;
    PrefabAssetReference NamePlateIndicatorWidget;
    PrefabAssetReference PlayerRankingTableCell;
    PrefabAssetReference TrainingCardSetRewardsPopupWidget;
    PrefabAssetReference VorgauntLevelUpPopupWidget;
    PrefabAssetReference SwitchToExistingUserPopupWidget;
    PrefabAssetReference AbilityTooltipWidget;
    PrefabAssetReference PlainTextTooltipWidgetDown;
    PrefabAssetReference ExpeditionButton;
    PrefabAssetReference ExpeditionSlotWidget;
    PrefabAssetReference BuySlotPopup;
    PrefabAssetReference BadConnectionPopupWidget;
    PrefabAssetReference LegacyBadConnectionPopupWidget;
    PrefabAssetReference RetryConnectionPopupWidget;
    PrefabAssetReference ShopRewardTooltipWidget;
    PrefabAssetReference ConfirmPurchasePopupWidget;
    PrefabAssetReference PaymentSuccessfulMultipleRewardPopupWidget;
    PrefabAssetReference BoosterMerchantItemWidget;
    PrefabAssetReference ComingSoonMerchantItemWidget;

    FIELDS(RegimentPortraitWidget, TrainingCardPortraitWidget, AbilityWidget, ItemSlotWidget, ItemEquipWidget,
           ItemStatWidget, RegimentStatWidget, RegimentSingleStatWidget, RegimentStatDescriptionWidget,
           RegimentStatDescriptionNoIconWidget, DecimateTargetsDescriptionWidget, PopupWidget, RegimentStatsScreenView,
           RegimentStatsHeaderWidget, RegimentStatsListWidget, TrainingCardPopupWidget, TrainingCardSetWidget,
           TrainingCardSetItemWidget, CostWidget, SellObjectPopupContentWidget, UnitInfoPopupWidget,
           RewardTooltipWidget, LevelToolTipWidget, VorgauntLevelToolTipWidget, RewardTooltipWidgetDown,
           RegimentTooltipWidget, NormalBattleBriefingWidget, MultipleBattlesBriefingWidget, PVPBattleBriefingWidget,
           MultipleBattlesProgressWidget, RewardPreviewWidget, ItemOrTrainingCardRewardPreviewWidget,
           LootRewardPreviewWidget, RewardResourceWidget, ResourceRewardPreviewWidget, RewardWidget, BattleRewardWidget,
           FactionMilestoneBattleReward, BossBattleBriefingWidget, RewardPreviewTooltipWidget, NameInputWidget,
           NameConfirmedWidget, TrainingAbilityScreenView, TrainingBonusScreenView, TrainingStatsScreenView,
           ConsumableWidget, MaterialWidget, ConsumableWidgetBooster, ItemsTableCell, UpgradesTableCell,
           ConsumablesTableCell, ShardsTableCell, MaterialsTableCell, TableSeparatorCell, ReplaceResourcePopupWidget,
           PaymentSuccessfulPopupWidget, ReplaceTargetPopupWidget, NotEnoughDiamondsPopupWidget,
           NotEnoughRegimentsPopupWidget, ProvinceExplorationHandler, StartProvinceExplorationPopupWidget,
           InstaFinishPopupWidget, SellPopupWidget, Special3StarPreviewWidget, ScrollRewardsPreviewWidget,
           SpecificUpgradeRewardPreviewWidget, ItemTooltipWidget, ItemTooltipWidgetDown,
           BattleBriefingLiberationTooltip, RegimentUnlockScreenWidget, DecimateTargetDescriptionWidget, ArrowWidget,
           MerchantItemWidget, FinishUpgradeWidget, FinishTrainingWidget, FinishRegimentWidget,
           FinishAllRegimentsWidget, FinishExploreWidget, PaymentFailedPopupWidget, BuyMerchantConfirmationWidget,
           POIBoss1Widget, POIBoss2Widget, POIBoss3Widget, POIBoss4Widget, POIBoss5Widget, POIHarborWidget,
           POIVazurezWidget, POISkyArchWidget, POIAllianceWidget, POIFairiesWidget, POIEastGateWidget,
           POIBrigandIslandWidget, POIDwarfMerchant, POIFrostbloodWidget, POINordvigWidget, POIDazerudStrongoldWidget,
           POIC04_Boss_NecromancerWidget, POIC04_NorthHarbourWidget, POIC04_TempleOfTheEternalSunWidget,
           BrigandIslandCell, BrigandIslandPreviewCell, RegimentPreviewPortraitWidget, BrigandIslandMedalScreen,
           BrigandIslandMedalWidget, PickRegimentPopup, UnavailableRegimentPopup, NamePlateIndicatorWidget,
           PlayerRankingTableCell, TrainingCardSetRewardsPopupWidget, VorgauntLevelUpPopupWidget,
           SwitchToExistingUserPopupWidget, AbilityTooltipWidget, PlainTextTooltipWidgetDown, ExpeditionButton,
           ExpeditionSlotWidget, BuySlotPopup, BadConnectionPopupWidget, LegacyBadConnectionPopupWidget,
           RetryConnectionPopupWidget, ShopRewardTooltipWidget, ConfirmPurchasePopupWidget,
           PaymentSuccessfulMultipleRewardPopupWidget, BoosterMerchantItemWidget, ComingSoonMerchantItemWidget)
};

}  // namespace Diza
