#pragma once
#include "ui/popups/popupRequests.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/presenters/upgrades/IStarPromotionPresenter.h"
#include "ui/presenters/upgrades/StarPromotionPresenter.h"

namespace Diza {

/// What the barracks hand to the promotion screen.
struct PromotionInformation : base::Object {
    Ptr<IRegimentPresenter> Regiment;
    Ptr<IStatsPresenter> RegimentStatsBeforePromotion;
    Ptr<IStarPromotionPresenter> StarPromotionPresenter;
    StatWidgets UnitInfoStatWidgets;
};

}  // namespace Diza
