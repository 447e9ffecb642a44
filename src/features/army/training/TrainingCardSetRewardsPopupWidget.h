#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/army/stats/statRows.h"
#include "features/army/training/TrainingCardSetWidget.h"
#include "features/army/widgets/stats/RegimentStatWidget.h"
#include "features/shop/pages/PageScreen.h"
#include "features/shop/pages/PopupView.h"
#include "ui/Held.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

/// Celebrates a completed set. However it is closed, the bonus is claimed, once.
class TrainingCardSetRewardsPopupWidget final : public PopupView {
public:
    static Held<IPopup> Open(const SetRewardsPopupRequest& request) {
        const auto popup = CreateView<TrainingCardSetRewardsPopupWidget>();
        popup->_onClosed = request.onFinish;
        popup->SetNameLabel->SetText(Localized(request.upgradeSet->Name()));
        popup->RegimentBackground->SetSpriteName(IllustrationOf(*request.regiment));
        const auto bonus = CompletionBonusOf(*request.upgradeSet);
        SetActiveOf(popup->StatWidget, static_cast<bool>(bonus));
        if (bonus) popup->StatWidget->SetContent(*bonus);
        return popup;
    }

    FIELDS_OF(PopupView, SetNameLabel, RegimentBackground, StatWidget)

private:
    Ref<engine::UILabel> SetNameLabel;
    Ref<engine::UISprite> RegimentBackground;
    Ref<RegimentStatWidget> StatWidget;
};

}  // namespace Diza
