#pragma once
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

/// Thrown when a presenter is asked for something that its kind of regiment doesn't have.
class NotImplementedException final : public GameError {
public:
    using GameError::GameError;
};

/// The base of presenters that know only a little of a regiment. It observes nothing, and throws for everything that a
/// subclass doesn't override.
class EmptyRegimentPresenter : public base::Object, public IRegimentPresenter {
public:
    std::string IconName() const override { return _iconName; }
    void SetIconName(std::string iconName) { _iconName = std::move(iconName); }
    int EndTime() const override { return _endTime; }
    void SetEndTime(int endTime) { _endTime = endTime; }
    bool OnExpedition() const override { return false; }
    int64_t AvailableInRaidAt() const override { return 0; }

    std::string Id() const override { Refuse(); }
    std::string Name() const override { Refuse(); }
    std::string Description() const override { Refuse(); }
    std::string ClassName() const override { Refuse(); }
    double RegimentScore() const override { Refuse(); }
    int Level() const override { Refuse(); }
    BattleLogic::MovementType MovementType() const override { Refuse(); }
    std::string Narrative() const override { Refuse(); }
    std::string PortraitIcon() const override { Refuse(); }
    AssetReference PortraitAtlasPath() const override { Refuse(); }
    AssetReference PortraitAtlasPathGrey() const override { Refuse(); }
    AssetReference RegimentAtlasPath() const override { Refuse(); }
    std::string SpeciesName() const override { Refuse(); }
    std::string BorderIcon() const override { Refuse(); }
    std::string BorderRarity() const override { Refuse(); }
    std::string BorderSpriteForLevel(int) const override { Refuse(); }
    std::string BorderRarityForLevel(int) const override { Refuse(); }
    std::string ClassIcon() const override { Refuse(); }
    std::string DamageType() const override { Refuse(); }
    std::string SpeciesClassHash() const override { Refuse(); }
    int SortId() const override { Refuse(); }
    int CurrentStackSize() const override { Refuse(); }
    int RecoveredStackSize() const override { Refuse(); }
    bool IsRecovering() const override { Refuse(); }
    Ptr<IRecoveringWaitingTimePresenter> CurrentRecovery() const override { Refuse(); }
    bool IsItemForging() const override { Refuse(); }
    RegimentState State() const override { Refuse(); }
    bool IsUnlocked() const override { Refuse(); }
    Ptr<IShopItemPresenter> ShopItem() const override { Refuse(); }
    std::string RankName() const override { Refuse(); }
    std::string LocalizedRankNameForLevel(int) const override { Refuse(); }
    bool HasRank(int) const override { Refuse(); }
    bool HasNextRank() const override { Refuse(); }
    int CurrentXP() const override { Refuse(); }
    int MaxLevelXP() const override { Refuse(); }
    int MaxLevelXPFor(int) const override { Refuse(); }
    float LevelProgress() const override { Refuse(); }
    std::string XPProgressString() const override { Refuse(); }
    int StarLevel() const override { Refuse(); }
    bool HasNextStarLevel() const override { Refuse(); }
    std::vector<Ptr<IStarPromotionPresenter>> StarLevelConfigs() const override { Refuse(); }
    Ptr<IStarPromotionPresenter> GetStarConfig(int) const override { Refuse(); }
    Ptr<IStarPromotionPresenter> CurrentStarConfig() const override { Refuse(); }
    Ptr<IStarPromotionPresenter> NextStarConfig() const override { Refuse(); }
    std::vector<Ptr<IRegimentUpgradeSetPresenter>> UpgradeSets() const override { Refuse(); }
    std::vector<Ptr<IDecimatePresenter>> DecimateTargets() const override { Refuse(); }
    std::string DecimateTargetsCSV() const override { Refuse(); }
    std::vector<Ptr<IItemPresenter>> Items() const override { Refuse(); }
    std::vector<Ptr<IAbilityPresenter>> Abilities() const override { Refuse(); }
    Ptr<IAbilityPresenter> DefaultAbility() const override { Refuse(); }
    Ptr<IStatsPresenter> Stats() const override { Refuse(); }
    Ptr<IStatsPresenter> CompareStatsWithItem(const Ptr<IItemPresenter>&) const override { Refuse(); }
    Ptr<IStatsPresenter> CompareStatsAfterFusing(const Ptr<IItemPresenter>&) const override { Refuse(); }
    bool IsItemImprovementAvailable() const override { Refuse(); }
    bool IsItemImprovementAvailable(Slot) const override { Refuse(); }
    bool IsClaimableUpgradeSetAvailable() const override { Refuse(); }
    bool IsUpgradeImprovementAvailable() const override { Refuse(); }
    bool IsUpgradeImprovementAvailableFromAmount(int) const override { Refuse(); }
    bool IsPromotionAvailableAndAffordable() const override { Refuse(); }
    bool IsUnlockableAndAffordable() const override { Refuse(); }
    bool Equals(const Ptr<IRegimentPresenter>&) const override { Refuse(); }

    void ListenUpgrade(IRegimentUpgradeObserver&) override {}
    void UnlistenUpgrade(IRegimentUpgradeObserver&) override {}
    void ListenPromotion(IRegimentPromotionObserver&) override {}
    void UnlistenPromotion(IRegimentPromotionObserver&) override {}
    void RegisterAsPurchaseObserver(IRegimentPurchaseObserver&) override {}
    void UnregisterAsPurchaseObserver(IRegimentPurchaseObserver&) override {}
    void RegisterAsEquipObserver(IItemEquipObserver&) override {}
    void UnregisterAsEquipObserver(IItemEquipObserver&) override {}
    void UpgradeStarted(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {}
    void UpgradeFinished(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {}
    void UpgradeApplied(const Ptr<IRegimentPresenter>&) override {}
    void OnRegimentPurchase(const std::string&) override {}

protected:
    /// Throws a NotImplementedException that names the class and the caller.
    [[noreturn]] void Refuse(const char* operation = __builtin_FUNCTION()) const;

private:
    std::string _iconName;
    int _endTime = 0;
};

/// A regiment that can only be looked at: it is available and healthy, and has nothing to buy, train or equip.
class DisplayOnlyRegimentPresenter : public EmptyRegimentPresenter {
public:
    std::string IconName() const override { return PortraitIcon(); }
    std::string BorderIcon() const override { return BorderSpriteForLevel(Level()); }
    std::string BorderRarity() const override { return BorderRarityForLevel(Level()); }
    RegimentState State() const override { return RegimentState::Active; }
    bool IsUnlocked() const override { return true; }
    bool IsItemForging() const override { return false; }
    bool HasNextStarLevel() const override { return false; }

    Ptr<IShopItemPresenter> ShopItem() const override { return nullptr; }
    Ptr<IRecoveringWaitingTimePresenter> CurrentRecovery() const override { return nullptr; }
    std::vector<Ptr<IRegimentUpgradeSetPresenter>> UpgradeSets() const override { return {}; }
    std::vector<Ptr<IItemPresenter>> Items() const override { return {}; }
    Ptr<IStarPromotionPresenter> GetStarConfig(int) const override { return nullptr; }
    Ptr<IStatsPresenter> CompareStatsWithItem(const Ptr<IItemPresenter>&) const override { return nullptr; }
    Ptr<IStatsPresenter> CompareStatsAfterFusing(const Ptr<IItemPresenter>&) const override { return nullptr; }

    bool IsItemImprovementAvailable() const override { return false; }
    bool IsItemImprovementAvailable(Slot) const override { return false; }
    bool IsClaimableUpgradeSetAvailable() const override { return false; }
    bool IsUpgradeImprovementAvailable() const override { return false; }
    bool IsUpgradeImprovementAvailableFromAmount(int) const override { return false; }
    bool IsPromotionAvailableAndAffordable() const override { return false; }
    bool IsUnlockableAndAffordable() const override { return false; }
};

}  // namespace Diza
