#include "ui/cards/recoveryWidgets.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

void RegimentRecoveringInfoTextWidget::UpdateText() {
    if (_regiment)
        Label->SetText(
            Localized("Barracks_Recovery_Info", _regiment->CurrentStackSize(), _regiment->RecoveredStackSize()));
}

void RegimentWaitingProgressBarWidget::Refresh(float progress, int remainingSeconds) {
    ProgressBar->SetValue(progress);
    TimeLabel->SetText(StringUtils::TransformSecondsIntoTimeString(remainingSeconds));
}

}  // namespace Diza
