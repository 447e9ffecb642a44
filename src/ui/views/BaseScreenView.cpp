#include "ui/views/BaseScreenView.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "frame/Callback.h"
#include "ui/views/ScreenServices.h"
#include "visuals/animation/AnimationExtensions.h"

namespace Diza {

void BaseScreenView::OnCreated() { ViewManager->RegisterView(*this); }

void BaseScreenView::OnDestroyed() {
    if (ViewManager) ViewManager->UnRegisterView(*this);
}

void BaseScreenView::Show() {
    _isActive = true;
    const auto ifStillShowing = [this, showing = ++_showing](Callback action) {
        return Guard(this, [this, showing, action] {
            if (showing == _showing) action();
        });
    };
    if (Anim) {
        ActivateAll();
        ViewManager->FocusScreen(this);
        AnimationExtensions::Play(Anim, ShowAnim, ifStillShowing([this] {
                                      ViewManager->ToggleWorldMapCam(false);
                                      OnShow();
                                  }));
    } else if (AlphaTransition) {
        Object().SetActive(true);
        AlphaTransition->SetFinished(this, ifStillShowing([this] {
                                         CoverWorldMap();
                                         OnShow();
                                     }));
    } else {
        OnShow();
        ifStillShowing([this] { CoverWorldMap(); })();
    }
}

engine::Routine BaseScreenView::LazyShow() {
    const int showing = ++_showing;
    if (Anim) {
        ActivateAll();
        AnimationExtensions::Play(Anim, ShowAnim);
        while (Anim->IsPlaying(ShowAnim.ClipName())) co_yield engine::NextFrame{};
    } else if (AlphaTransition) {
        Object().SetActive(true);
        AlphaTransition->finished.Clear();
        while (showing == _showing && AlphaTransition->IsEnabled()) co_yield engine::NextFrame{};
    }
    if (showing != _showing) co_return;
    CoverWorldMap();
    OnShow();
    _isActive = true;
}

void BaseScreenView::Hide() {
    const int showing = ++_showing;
    const Ref<ScreenViewManager> manager = ViewManager;
    manager->ToggleWorldMapCam(true);
    manager->UnFocusScreen(this);
    _isActive = false;
    if (!Anim) return OnHide();
    AnimationExtensions::Play(Anim, HideAnim, Guard(this, [this, showing] {
                                  if (showing == _showing) OnHide();
                              }));
}

void BaseScreenView::LockButtons(bool isLocked) {
    if (!IsDestroyed()) UiUtils::SetButtonsClickable(Object(), !isLocked);
}

void BaseScreenView::ActivateAll() {
    Object().SetActive(true);
    for (engine::SceneObject* child : std::vector(Object().Children())) child->SetActive(true);
}

void BaseScreenView::CoverWorldMap() {
    ViewManager->FocusScreen(this);
    ViewManager->ToggleWorldMapCam(false);
}

}  // namespace Diza
