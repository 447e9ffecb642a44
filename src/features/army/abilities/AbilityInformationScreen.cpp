#include "features/army/abilities/AbilityInformationScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "foundation/logging/DebugLog.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void AbilityInformationScreenView::ShowAbility(const IAbilityPresenter& ability) {
    const std::string name = Localized(ability.Name());
    SetTextOf(Title, name);
    SetTextOf(Description, ability.Description());
    if (AbilityWidget) AbilityWidget->ShowAbility(ability.Icon(), name);
    SetActiveOf(LockedMessage, ability.IsLocked());
    SetTextOf(LockedMessage, Localized("ability_info_locked"));
}

void AbilityInformationScreenView::Hide() {
    DizaUIWidget::Hide();
    SetActiveOf(LockedMessage, false);
}

void AbilityInformationScreen::OnEntry() {
    DebugLog::Info("Entering the Ability Information Screen");
    if (CreateViewIfNull(UiUtils::Templates().BARRACKS_UNITABILITY_PANEL))
        _view->OnClose = Guard(this, [this] { _executor.BackToBarracks(false); });
    _view->Enable();
}

void AbilityInformationScreen::OnEntryWithArguments(Ptr<IRegimentPresenter>, Ptr<IAbilityPresenter> ability) {
    DebugLog::Info("Entering the Ability Information Screen With Arguments");
    OnEntry();
    if (ability) _view->ShowAbility(*ability);
}

void AbilityInformationScreen::OnExit(bool) {
    DebugLog::Info("Exiting AbilityInformationScreen");
    if (_view) _view->Hide();
}

}  // namespace Diza
