#pragma once
#include "base/Event.h"
#include "base/Observers.h"
#include "base/Ref.h"
#include "engine/container/Factory.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IPresenterSource;
class IRegimentsModel;
class ItemPresenter;
class IViewPresenter;
class RegimentTemplate;
class RegimentUpgradeSetPresenter;
class StatefulItem;
class StatefulRegiment;
struct RegimentPromotedSignal;

/// A regiment of the model, read live. It observes a kind of change only while it has observers for that kind.
class RegimentPresenter : public base::Object, public IRegimentPresenter {
public:
    RegimentPresenter(Ptr<StatefulRegiment> regiment, Ptr<RegimentTemplate> regimentTemplate,
                      IViewPresenter& viewPresenter, IRegimentsModel& regiments, engine::SignalBus& signals,
                      const engine::Factory<ItemPresenter, Ptr<StatefulItem>>& itemPresenters);

    std::string Id() const override;
    std::string IconName() const override { return PortraitIcon(); }
    int EndTime() const override;
    std::string Name() const override;
    std::string Description() const override;
    std::string ClassName() const override;
    double RegimentScore() const override;
    int Level() const override;

    BattleLogic::MovementType MovementType() const override;
    std::string Narrative() const override;
    std::string PortraitIcon() const override;
    AssetReference PortraitAtlasPath() const override;
    AssetReference PortraitAtlasPathGrey() const override;
    AssetReference RegimentAtlasPath() const override;
    std::string SpeciesName() const override;
    std::string BorderIcon() const override { return BorderSpriteForLevel(Level()); }
    std::string BorderRarity() const override { return BorderRarityForLevel(Level()); }
    std::string BorderSpriteForLevel(int level) const override;
    std::string BorderRarityForLevel(int level) const override;
    std::string ClassIcon() const override;
    std::string DamageType() const override;
    std::string SpeciesClassHash() const override;
    int SortId() const override;

    int CurrentStackSize() const override;
    int RecoveredStackSize() const override;
    bool IsRecovering() const override;
    Ptr<IRecoveringWaitingTimePresenter> CurrentRecovery() const override;
    bool IsItemForging() const override;
    bool OnExpedition() const override;
    int64_t AvailableInRaidAt() const override;
    RegimentState State() const override { return CheckRegimentState(); }
    bool IsUnlocked() const override { return State() < RegimentState::Locked; }
    Ptr<IShopItemPresenter> ShopItem() const override;

    std::string RankName() const override;
    std::string LocalizedRankNameForLevel(int level) const override;
    bool HasRank(int rank) const override;
    bool HasNextRank() const override { return HasRank(Level() + 1); }
    int CurrentXP() const override;
    int MaxLevelXP() const override { return MaxLevelXPFor(Level() + 1); }
    int MaxLevelXPFor(int level) const override;
    /// Returns 1 at the highest rank.
    float LevelProgress() const override;
    std::string XPProgressString() const override;
    int StarLevel() const override;
    bool HasNextStarLevel() const override;
    std::vector<Ptr<IStarPromotionPresenter>> StarLevelConfigs() const override;
    Ptr<IStarPromotionPresenter> GetStarConfig(int starLevel) const override;
    Ptr<IStarPromotionPresenter> CurrentStarConfig() const override { return GetStarConfig(StarLevel()); }
    Ptr<IStarPromotionPresenter> NextStarConfig() const override { return GetStarConfig(StarLevel() + 1); }

    /// Returns the same presenters as long as the regiment has the same sets.
    std::vector<Ptr<IRegimentUpgradeSetPresenter>> UpgradeSets() const override;
    std::vector<Ptr<IDecimatePresenter>> DecimateTargets() const override;
    std::string DecimateTargetsCSV() const override;
    std::vector<Ptr<IItemPresenter>> Items() const override;
    std::vector<Ptr<IAbilityPresenter>> Abilities() const override;
    Ptr<IAbilityPresenter> DefaultAbility() const override;
    Ptr<IStatsPresenter> Stats() const override;
    Ptr<IStatsPresenter> CompareStatsWithItem(const Ptr<IItemPresenter>& item) const override;
    Ptr<IStatsPresenter> CompareStatsAfterFusing(const Ptr<IItemPresenter>& item) const override;

    bool IsItemImprovementAvailable() const override;
    bool IsItemImprovementAvailable(Slot slot) const override;
    bool IsClaimableUpgradeSetAvailable() const override;
    bool IsUpgradeImprovementAvailable() const override;
    bool IsUpgradeImprovementAvailableFromAmount(int amount) const override;
    bool IsPromotionAvailableAndAffordable() const override;
    bool IsUnlockableAndAffordable() const override;

    void ListenUpgrade(IRegimentUpgradeObserver& observer) override;
    void UnlistenUpgrade(IRegimentUpgradeObserver& observer) override;
    void ListenPromotion(IRegimentPromotionObserver& observer) override;
    void UnlistenPromotion(IRegimentPromotionObserver& observer) override;
    void RegisterAsPurchaseObserver(IRegimentPurchaseObserver& observer) override;
    void UnregisterAsPurchaseObserver(IRegimentPurchaseObserver& observer) override;
    void RegisterAsEquipObserver(IItemEquipObserver& observer) override;
    void UnregisterAsEquipObserver(IItemEquipObserver& observer) override;

    // The first two notifications are passed on for this regiment only, the others for every regiment.
    void UpgradeStarted(const Ptr<IRegimentPresenter>& regiment,
                        const Ptr<IRegimentUpgradeSetItemPresenter>& upgrade) override;
    void UpgradeFinished(const Ptr<IRegimentPresenter>& regiment,
                         const Ptr<IRegimentUpgradeSetItemPresenter>& upgrade) override;
    void UpgradeApplied(const Ptr<IRegimentPresenter>& regiment) override;
    void OnRegimentPurchase(const std::string& regimentId) override;

    bool Equals(const Ptr<IRegimentPresenter>& other) const override;

protected:
    virtual RegimentState CheckRegimentState() const;

    IViewPresenter& _viewPresenter;

private:
    StatefulRegiment& Live() const;
    void OnRegimentPromoted(const RegimentPromotedSignal& signal);
    void OnItemEquipped() { _itemEquipObservers.Notify(&IItemEquipObserver::OnItemEquip); }

    Ref<IPresenterSource> _presenterSource;
    IRegimentsModel& _regiments;
    engine::SignalBus& _signals;
    const engine::Factory<ItemPresenter, Ptr<StatefulItem>>& _itemPresenters;
    mutable Ptr<StatefulRegiment> _regiment;  // as it was when it was last asked for
    const bool _isPlayers;                    // else it is an enemy, who may have the same id
    Ptr<RegimentTemplate> _template;
    Observers<IRegimentUpgradeObserver> _upgradeObservers;
    Observers<IRegimentPromotionObserver> _promotionObservers;
    Observers<IRegimentPurchaseObserver> _purchaseObservers;
    Observers<IItemEquipObserver> _itemEquipObservers;
    Subscription _promotions;
    Subscription _equippedItems;
    mutable std::vector<Ptr<RegimentUpgradeSetPresenter>> _upgradeSetsCache;
};

/// A regiment that the player doesn't own. It counts as locked until it is notified of a purchase.
class DecoratedLockedRegimentPresenter final : public RegimentPresenter {
public:
    using RegimentPresenter::RegimentPresenter;
    void OnRegimentPurchase(const std::string& regimentId) override;

private:
    RegimentState CheckRegimentState() const override;

    bool _isPurchased = false;
};

}  // namespace Diza
