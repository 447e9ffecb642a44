#include "ui/tutorial/tapViews.h"
#include "engine/input/UICamera.h"

namespace Diza {

void UIButtonEventForwarder::OnCreated() {
    engine::UICamera::OnAnyClick().Add(this, &UIButtonEventForwarder::OnAnyClick);
}

void UIButtonEventForwarder::OnAnyClick(engine::SceneObject* hit) { _isBeingClicked = hit == &Object(); }

void UIButtonEventForwarder::OnClick() {
    if (const auto tell = std::exchange(OnClicked, nullptr)) tell();
}

void UIButtonEventForwarder::Withdraw() {
    OnClicked = nullptr;
    Destroy();
}

void UIButtonEventForwarder::OnDestroyed() {
    if (_isBeingClicked) OnClick();
}

}  // namespace Diza
