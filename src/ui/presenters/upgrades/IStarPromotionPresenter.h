#pragma once
#include "ui/presenters/stats/IRarityPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {

/// The cost and the benefits of one star of a regiment.
class IStarPromotionPresenter {
public:
    virtual ~IStarPromotionPresenter() = default;

    virtual int StarLevel() const = 0;
    virtual UpgradePresenters Upgrades() const = 0;
    virtual RarityPresenters AllUsableRarities() const = 0;
    virtual RarityPresenters NewUsableRarities() const = 0;
    /// Returns null for a star that the configuration doesn't describe; such a star is never affordable.
    virtual Ptr<ICostPresenter> PromotionCost() const = 0;
    virtual bool Affordable() const = 0;
    virtual bool AffordableWithHC() const = 0;
    virtual CostPresenters MissingResources() const = 0;
};

}  // namespace Diza
