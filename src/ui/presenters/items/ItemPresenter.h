#pragma once
#include "base/Observers.h"
#include "base/Ref.h"
#include "engine/container/Factory.h"
#include "meta/forge/fusionRecords.h"
#include "meta/presenters/observers.h"
#include "ui/presenters/items/IItemPresenter.h"

namespace Diza {

class GameConfig;
class IPresenterSource;
class ISupplyController;
class IViewPresenter;
class ItemFusionController;

class ItemUpgradeValidityPresenter final : public IValidityPresenter {
public:
    explicit ItemUpgradeValidityPresenter(ItemUpgradeRequirementCheck requirementCheck) : _check(requirementCheck) {}

    bool IsValid() const override { return _check.IsValid(); }
    bool MaxLevelReached() const override { return _check.MaxLevelReached; }
    bool EnoughSupply() const override { return _check.EnoughGold; }
    bool EnoughHCToReplace() const override { return _check.EnoughDiamonds; }

private:
    ItemUpgradeRequirementCheck _check;
};

/// While its forging validity is observed, it listens to every change of the player's resources.
class ItemPresenter final : public base::Object, public IItemPresenter, public ISupplyChangeObserver {
public:
    using Factory = engine::Factory<ItemPresenter, Ptr<StatefulItem>>;

    ItemPresenter(Ptr<StatefulItem> item, ItemFusionController& itemFusionController,
                  ISupplyController& supplyController, GameConfig& gameConfig, IViewPresenter& viewPresenter);

    std::string Id() const override;
    std::string IconName() const override;
    int EndTime() const override;
    bool IsMatched(const Ptr<IMatchable>& another) const override;
    std::string BaseId() const override;
    Ptr<StatefulItem> Stateful() const override { return _item; }
    bool ContainsId(const std::string& id) const override;
    int Amount() const override;
    std::vector<std::string> Ids() const override;
    Ptr<ISlotPresenter> Slots() const override;
    std::string ItemGroup() const override;
    std::string LocalizedName() const override;
    std::string LocalizedDescription() const override;
    int Level() const override;
    std::string Rarity() const override;
    int RarityLevel() const override;

    CostPresenters SellRewards() const override;
    int SellAmount() const override { return _sellQuantity; }
    void SetSellAmount(int amount) override { _sellQuantity = amount; }
    void UpdateItemPriceAfterForgingIsFinished() override;

    Ptr<IWaitingTimePresenter> CurrentForging() const override;
    StatPresenters AffectedStats() const override { return AffectedStatsAt(Level()); }
    StatPresenters AffectedStatsAfterFusing() const override;
    CostPresenters ForgingCosts() const override;
    CostPresenters MissingResources() const override;
    bool IsForgingAffordable() const override;
    bool IsForgingAffordableWithHC() const override;
    Ptr<IValidityPresenter> ForgingValidity() const override;
    int ForgingDuration() const override;
    bool IsUpgrading() const override;
    bool HasLightning() const override;

    std::vector<Ptr<IRegimentPresenter>> RegimentsAbleToEquip() const override;
    bool CanBeEquippedByRegimentLevel(int regimentLevel) const override;
    int GetRequiredRegimentLevel() const override;
    Ptr<IRegimentPresenter> GetEquippedBy() const override;
    bool IsImprovement() const override;
    bool IsImprovementComparedTo(const Ptr<IItemPresenter>& comparedItem) const override;

    void ListenForgingValidity(IItemForgingValidityObserver& observer) override;
    void UnlistenForgingValidity(IItemForgingValidityObserver& observer) override;
    void OnSupplyChanged(int amount) override;

private:
    StatPresenters AffectedStatsAt(int level) const;

    Ptr<StatefulItem> _item;
    Ref<IPresenterSource> _presenterSource;
    ItemFusionController& _itemFusionController;
    ISupplyController& _supplyController;
    GameConfig& _gameConfig;
    int _sellPrice;  // of one piece
    int _sellQuantity = 0;
    Observers<IItemForgingValidityObserver> _forgingValidityObservers;
};

}  // namespace Diza
