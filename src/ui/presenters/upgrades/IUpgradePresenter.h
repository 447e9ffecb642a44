#pragma once
#include "ui/presenters/stats/IStatPresenter.h"

namespace Diza {

class IAbilityPresenter;

enum class UpgradeSubcategory { Stats, Bonus, Ability };
ENUM_NAMES(UpgradeSubcategory, Stats, Bonus, Ability)

/// One kind of training card.
class IUpgradePresenter : public virtual IMatchable, public virtual ISellable, public virtual IDustable {
public:
    virtual std::string Id() const = 0;
    /// The number of cards that the player has.
    virtual int Amount() const = 0;
    /// The amount that was chosen in the sell popup.
    virtual int SellAmount() const = 0;
    virtual void SetSellAmount(int amount) = 0;
    virtual std::string IconName() const = 0;
    /// The name of a rarity.
    virtual std::string Quality() const = 0;
    virtual int QualityLevel() const = 0;
    /// A text key.
    virtual std::string Name() const = 0;
    /// A text key, or an ability's finished text. It can be localised either way.
    virtual std::string Description() const = 0;
    virtual int Duration() const = 0;
    virtual StatPresenters AffectedStats() const = 0;
    /// Returns null unless the card teaches an ability.
    virtual Ptr<IAbilityPresenter> UnlockedAbility() const = 0;
    virtual ::Diza::UpgradeSubcategory UpgradeSubcategory() const = 0;
    virtual std::string BonusDescription() const = 0;
    virtual CostPresenters UseCosts() const = 0;
    virtual bool Affordable() const = 0;
    virtual bool AffordableWithHC() const = 0;
    virtual CostPresenters MissingResources() const = 0;
    /// True until the player has seen a card of this kind.
    virtual bool IsNew() const = 0;
};

using UpgradePresenters = std::vector<Ptr<IUpgradePresenter>>;

/// The training cards that the player holds. The presenter of each kind of card is reused.
class IPlayerInventoryPresenter {
public:
    virtual ~IPlayerInventoryPresenter() = default;
    virtual UpgradePresenters Upgrades() = 0;
    virtual Ptr<IUpgradePresenter> GetUpgrade(const std::string& id) = 0;
};

class IAppliedGroupedUpgradePresenter {
public:
    virtual ~IAppliedGroupedUpgradePresenter() = default;
    virtual bool IsApplied() const = 0;
    virtual Ptr<IUpgradePresenter> Upgrade() const = 0;
};

class GroupedAppliedUpgradePresenter final : public IAppliedGroupedUpgradePresenter {
public:
    GroupedAppliedUpgradePresenter(Ptr<IUpgradePresenter> upgrade, bool isApplied)
        : _upgrade(std::move(upgrade)), _isApplied(isApplied) {}

    bool IsApplied() const override { return _isApplied; }
    Ptr<IUpgradePresenter> Upgrade() const override { return _upgrade; }
    void SetUpgrade(Ptr<IUpgradePresenter> upgrade) { _upgrade = std::move(upgrade); }

private:
    Ptr<IUpgradePresenter> _upgrade;
    bool _isApplied;
};

}  // namespace Diza
