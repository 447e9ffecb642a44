#pragma once
#include "ui/Callback.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/upgrades/StarPromotionPresenter.h"

namespace Diza {

class IRegimentPresenter;
class IStarPromotionPresenter;
class IStatsPresenter;

/// What the barracks hand to the promotion screen.
struct PromotionInformation : base::Object {
    Ptr<IRegimentPresenter> Regiment;
    Ptr<IStatsPresenter> RegimentStatsBeforePromotion;
    Ptr<IStarPromotionPresenter> StarPromotionPresenter;
    StatWidgets UnitInfoStatWidgets;  // where the gains fly to
    Callback OnFinished;              // runs when the screen is left
};

}  // namespace Diza
