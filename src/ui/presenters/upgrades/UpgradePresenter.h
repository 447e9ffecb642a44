#pragma once
#include "base/Ref.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {

class GameModel;
class IPresenterSource;
class IResourceController;
class UpgradeBonusStat;
struct ParsedRegimentUpgrade;
struct ParsedRegimentUpgradeDetails;

class UpgradePresenter : public base::Object, public IUpgradePresenter {
public:
    /// An unknown id causes an error when the card is read.
    UpgradePresenter(IPresenterSource& source, GameModel& model, std::string id,
                     IResourceController& resourceController, Ptr<ICostPresenter> dustCostPresenter)
        : _source(source),
          _model(model),
          _id(std::move(id)),
          _resourceController(resourceController),
          _dust(std::move(dustCostPresenter)) {}

    std::string Id() const override { return _id; }
    int Amount() const override;
    int SellAmount() const override { return _sellAmount; }
    void SetSellAmount(int amount) override { _sellAmount = amount; }
    std::string IconName() const override;
    std::string Quality() const override;
    int QualityLevel() const override;
    std::string Name() const override;
    std::string Description() const override;
    int Duration() const override;
    StatPresenters AffectedStats() const override;
    Ptr<IAbilityPresenter> UnlockedAbility() const override;
    ::Diza::UpgradeSubcategory UpgradeSubcategory() const override;
    std::string BonusDescription() const override;
    CostPresenters UseCosts() const override;
    CostPresenters SellRewards() const override;
    bool Affordable() const override { return CanAfford(false); }
    bool AffordableWithHC() const override { return CanAfford(true); }
    /// Calculated at the first call, and not updated afterwards.
    CostPresenters MissingResources() const override;
    bool IsNew() const override;
    Ptr<ICostPresenter> Dust() const override { return _dust; }
    bool IsMatched(const Ptr<IMatchable>& another) const override;

private:
    const ParsedRegimentUpgrade& Config() const;
    const ParsedRegimentUpgradeDetails& Details() const;
    RegimentUpgradeType UpgradeType() const;
    /// The fraction that a bonus card adds; returns nothing for other cards.
    std::optional<double> Bonus() const;
    bool CanAfford(bool withSubstitution) const;

    IPresenterSource& _source;
    GameModel& _model;
    std::string _id;
    IResourceController& _resourceController;
    Ptr<ICostPresenter> _dust;
    int _sellAmount = 0;
    // Created only once, because a cost carries the results of the last CanAfford.
    mutable Ptr<ICostPresenter> _useCost;
    mutable Ptr<ICostPresenter> _revenue;
    mutable Ptr<ICostPresenter> _missing;
};

}  // namespace Diza
