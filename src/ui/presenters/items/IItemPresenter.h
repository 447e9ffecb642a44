#pragma once
#include "model/items/Slot.h"
#include "ui/presenters/stats/IStatPresenter.h"

namespace Diza {

class IItemForgingValidityObserver;
class IRegimentPresenter;
class IWaitingTimePresenter;
class StatefulItem;

/// Whether an item can be forged to its next level.
class IValidityPresenter {
public:
    virtual ~IValidityPresenter() = default;
    virtual bool IsValid() const = 0;
    virtual bool MaxLevelReached() const = 0;
    virtual bool EnoughSupply() const = 0;
    virtual bool EnoughHCToReplace() const = 0;
};

/// One item of the player, or a stack of identical ones. Its end time is that of its forging, or 0.
class IItemPresenter : public virtual IMatchable, public virtual ISellable, public IIdIconEndTime {
public:
    /// The id of the item's definition.
    virtual std::string BaseId() const = 0;
    virtual Ptr<StatefulItem> Stateful() const = 0;
    virtual bool ContainsId(const std::string& id) const = 0;
    virtual int Amount() const = 0;
    /// The amount that was chosen in the sell popup.
    virtual int SellAmount() const = 0;
    virtual void SetSellAmount(int amount) = 0;
    virtual std::vector<std::string> Ids() const = 0;
    virtual Ptr<ISlotPresenter> Slots() const = 0;
    virtual std::string ItemGroup() const = 0;
    virtual std::string LocalizedName() const = 0;
    virtual std::string LocalizedDescription() const = 0;
    virtual int Level() const = 0;
    virtual std::string Rarity() const = 0;
    virtual int RarityLevel() const = 0;

    /// Returns null while the item is not in the forge.
    virtual Ptr<IWaitingTimePresenter> CurrentForging() const = 0;
    virtual StatPresenters AffectedStats() const = 0;
    virtual StatPresenters AffectedStatsAfterFusing() const = 0;
    virtual CostPresenters ForgingCosts() const = 0;
    virtual CostPresenters MissingResources() const = 0;
    virtual bool IsForgingAffordable() const = 0;
    virtual bool IsForgingAffordableWithHC() const = 0;
    virtual Ptr<IValidityPresenter> ForgingValidity() const = 0;
    /// In seconds.
    virtual int ForgingDuration() const = 0;
    virtual void ListenForgingValidity(IItemForgingValidityObserver& observer) = 0;
    virtual void UnlistenForgingValidity(IItemForgingValidityObserver& observer) = 0;

    virtual std::vector<Ptr<IRegimentPresenter>> RegimentsAbleToEquip() const = 0;
    virtual bool CanBeEquippedByRegimentLevel(int regimentLevel) const = 0;
    virtual int GetRequiredRegimentLevel() const = 0;
    /// Returns null for an item in the inventory.
    virtual Ptr<IRegimentPresenter> GetEquippedBy() const = 0;
    /// Whether the item would improve at least one of the player's regiments.
    virtual bool IsImprovement() const = 0;
    virtual bool IsImprovementComparedTo(const Ptr<IItemPresenter>& comparedItem) const = 0;
    virtual bool IsUpgrading() const = 0;
    virtual bool HasLightning() const = 0;
    virtual void UpdateItemPriceAfterForgingIsFinished() = 0;
};

using ItemPresenters = std::vector<Ptr<IItemPresenter>>;

}  // namespace Diza
