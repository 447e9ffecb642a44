#pragma once
#include "frame/Callback.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/upgrades/StarPromotionPresenter.h"

namespace Diza {

class IRegimentPresenter;
class IStarPromotionPresenter;
class IStatsPresenter;

/// The arguments that the barracks pass to the promotion screen.
struct PromotionInformation : base::Object {
    Ptr<IRegimentPresenter> Regiment;
    Ptr<IStatsPresenter> RegimentStatsBeforePromotion;
    Ptr<IStarPromotionPresenter> StarPromotionPresenter;
    StatWidgets UnitInfoStatWidgets;  // the targets of the flying gains
    Callback OnFinished;              // called when the screen is left
};

}  // namespace Diza
