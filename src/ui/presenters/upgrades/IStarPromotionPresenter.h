#pragma once
#include "ui/presenters/stats/IRarityPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {

/// What one star of a regiment costs and brings.
class IStarPromotionPresenter {
public:
    virtual ~IStarPromotionPresenter() = default;

    virtual int StarLevel() const = 0;
    virtual UpgradePresenters Upgrades() const = 0;
    virtual RarityPresenters AllUsableRarities() const = 0;
    virtual RarityPresenters NewUsableRarities() const = 0;
    /// None for a star that the configuration doesn't describe; such a one is never affordable.
    virtual Ptr<ICostPresenter> PromotionCost() const = 0;
    virtual bool Affordable() const = 0;
    virtual bool AffordableWithHC() const = 0;
    virtual CostPresenters MissingResources() const = 0;
};

}  // namespace Diza
