#include "ui/views/ScreenViewManager.h"
#include "engine/drawing/Camera.h"
#include "frame/routines/CoRoutineProvider.h"

namespace Diza {

void ScreenViewManager::UnRegisterView(IScreenView& screen) {
    std::erase(_screens, &screen);
    std::erase(_actives, &screen);
}

IScreenView* ScreenViewManager::FindScreen(std::string_view name) const {
    for (const Ref<IScreenView>& screen : _screens)
        if (screen && screen->Name() == name) return screen.Get();
    return nullptr;
}

void ScreenViewManager::FocusScreen(IScreenView* screen) {
    std::erase(_actives, nullptr);
    for (const Ref<IScreenView>& other : _actives)
        if (other != screen) other->Lock();
    if (!screen || std::find(_actives.begin(), _actives.end(), screen) != _actives.end()) return;
    _actives.emplace_back(screen);
    screen->UnLock();
}

void ScreenViewManager::UnFocusScreen(IScreenView* screen) {
    if (screen) screen->Lock();
    std::erase(_actives, screen);
    if (IScreenView* front = GetCurrentFocus()) front->UnLock();
}

void ScreenViewManager::ToggleWorldMapCam(bool active) {
    if (_runningToggleRoutine) CoRoutineProvider::Instance().StopRoutine(_runningToggleRoutine);
    if (active || !_cam) return ToggleImmediately(active);
    // The names of the map's sites would lie over the view in its first picture.
    for (const Ref<engine::SceneObject>& object : std::vector(_worldMapObjects))
        if (object) object->SetActive(false);
    _runningToggleRoutine = CoRoutineProvider::Instance().StartCoroutine(SwitchOffAtEndOfFrame());
}

engine::Routine ScreenViewManager::SwitchOffAtEndOfFrame() {
    co_yield engine::EndOfFrame{};
    ToggleImmediately(false);
}

void ScreenViewManager::ToggleImmediately(bool active) {
    if (!_cam) return;
    _cam->Object().SetActive(active);
    for (const Ref<engine::SceneObject>& object : std::vector(_worldMapObjects))
        if (object) object->SetActive(active);
}

}  // namespace Diza
