#include "ui/tutorial/backKey.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Keys.h"
#include "engine/input/UICamera.h"
#include "engine/ui/UIWidget.h"
#include "ui/tutorial/TutorialTalkingCharacterHandler.h"
#include "ui/tutorial/tapViews.h"

namespace Diza {

bool BackKeyWentDown() {
    return engine::Keys::WentDown(engine::Key::Escape) && !engine::FindComponent<TutorialTalkingCharacterHandler>() &&
           !engine::FindComponent<FullscreenBlockerView>();
}

bool CanBeTapped(const engine::SceneObject& button) {
    const engine::Camera* camera = engine::Camera::ForLayer(button.Layer());
    if (!camera) return false;  // while a scene is loading
    const auto* widget = button.Get<engine::UIWidget>();
    const Vec3 middle = widget ? widget->WorldCenter() : button.Transform().Position();
    const engine::SceneObject* hit = engine::UICamera::Raycast(camera->WorldToScreen(middle).XY());
    return hit && hit->IsInside(button);
}

}  // namespace Diza
