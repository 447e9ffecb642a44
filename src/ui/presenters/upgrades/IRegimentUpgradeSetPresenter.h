#pragma once
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {

enum class UpgradeSetItemState;
enum class UpgradeSetState;

/// The place of one card in a regiment's set.
class IRegimentUpgradeSetItemPresenter {
public:
    virtual ~IRegimentUpgradeSetItemPresenter() = default;

    virtual std::string Id() const = 0;
    virtual std::string UpgradeSetId() const = 0;
    virtual std::string UpgradeSetItemId() const = 0;
    virtual UpgradeSetItemState State() const = 0;
    virtual Ptr<IUpgradePresenter> Upgrade() const = 0;
    /// Whether the place is open, and the player has the card and can pay its price.
    virtual bool CanBeApplied() const = 0;
    /// Like CanBeApplied, as if the player had `amount` to pay with.
    virtual bool CanBeAppliedWithAmount(int amount) const = 0;
    virtual bool IsAffordable() const = 0;
    virtual bool CanBeAppliedIgnoringCosts() const = 0;
};

/// A set of training cards of one regiment, with a bonus for completing it.
class IRegimentUpgradeSetPresenter {
public:
    virtual ~IRegimentUpgradeSetPresenter() = default;

    virtual std::string Id() const = 0;
    virtual UpgradeSetState State() const = 0;
    virtual std::string StateIconName() const = 0;
    /// A text key.
    virtual std::string Name() const = 0;
    virtual int RequiredLevel() const = 0;
    virtual std::string LocalizedRequiredLevelText() const = 0;
    virtual UpgradePresenters CompletionBonus() const = 0;
    /// Sorted by the ids of their cards.
    virtual std::vector<Ptr<IRegimentUpgradeSetItemPresenter>> Upgrades() const = 0;
    virtual bool HasAvailableUpgrades() const = 0;
    virtual bool HasAvailableUpgradesFromAmount(int amount) const = 0;
    virtual bool HasUpgradeRunning() const = 0;
    virtual bool IsClaimable() const = 0;
    virtual int SortId() const = 0;
};

}  // namespace Diza
