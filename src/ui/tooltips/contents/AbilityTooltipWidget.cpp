#include "ui/tooltips/contents/AbilityTooltipWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void AbilityTooltipWidget::Show(const IAbilityPresenter& ability) {
    SetTextOf(_name, Localized(ability.Name()));
    SetTextOf(_description, Localized(ability.Description()));
}

}  // namespace Diza
