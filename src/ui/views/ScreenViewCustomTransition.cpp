#include "ui/views/ScreenViewCustomTransition.h"
#include "assets/templates/UiUtils.h"

namespace Diza {

void ScreenViewCustomTransition::OnCreated() { _screenView->RegisterView(*this); }

void ScreenViewCustomTransition::OnDestroyed() {
    if (_screenView) _screenView->UnRegisterView(*this);
}

void ScreenViewCustomTransition::Show() {
    Lock();
    Object().SetActive(true);
}

void ScreenViewCustomTransition::FinishShow() {
    _screenView->FocusScreen(this);
    _screenView->ToggleWorldMapCam(false);
}

void ScreenViewCustomTransition::Hide() {
    _screenView->ToggleWorldMapCam(true);
    _screenView->UnFocusScreen(this);
}

void ScreenViewCustomTransition::Lock() { UiUtils::SetButtonsClickable(Object(), false); }

void ScreenViewCustomTransition::UnLock() { UiUtils::SetButtonsClickable(Object(), true); }

}  // namespace Diza
