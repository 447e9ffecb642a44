#include "ui/tutorial/backKey.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Keys.h"
#include "engine/input/UICamera.h"
#include "engine/sound/Film.h"
#include "engine/ui/PopIn.h"
#include "engine/ui/UIWidget.h"
#include "frame/ILoadingScreenService.h"
#include "frame/composition/MainGameInstaller.h"
#include "ui/input/InputBlockerService.h"
#include "ui/network/RetryConnectionPopupWidget.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tutorial/TutorialTalkingCharacterHandler.h"
#include "ui/tutorial/tapViews.h"

namespace Diza {

bool TakeBackKey() {
    if (engine::Film::IsPlaying() || !engine::Keys::Take(engine::Key::Escape)) return false;
    const auto* retry = engine::FindComponent<RetryConnectionPopupWidget>();
    // There is no loading screen when screens run on their own, as in tests.
    const auto* loading = MainGameInstaller::TryResolve<ILoadingScreenService>();
    const bool isIgnored =
        engine::UICamera::EventCameras().empty() || (loading && loading->IsVisible()) || engine::PopIn::IsFrontNew() ||
        MainGameInstaller::Resolve<IInputBlockerService>().IsInputBlocked() ||
        (retry && CanBeTapped(retry->Object())) || engine::FindComponent<TutorialTalkingCharacterHandler>() ||
        engine::FindComponent<FullscreenBlockerView>();
    return !isIgnored && !TooltipPool::HideAny();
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
