#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}  // namespace engine

namespace Diza {

/// The visible part of a full screen.
class IScreenView {
public:
    virtual ~IScreenView() = default;

    virtual const std::string& Name() const = 0;
    /// A locked view's buttons ignore taps.
    virtual void Lock() = 0;
    virtual void UnLock() = 0;
};

/// Knows which screen view is in front, and switches off the world map while a view covers it.
class ScreenViewManager final : public base::Object {
public:
    Ref<engine::Camera> WorldMapUICamera;

    void RegisterView(IScreenView& screen) { _screens.emplace_back(screen); }
    void UnRegisterView(IScreenView& screen);
    /// Returns the first view of that name if it is a T.
    template <class T>
    T* GetSreen(std::string_view name) const {
        return dynamic_cast<T*>(FindScreen(name));
    }

    IScreenView* GetCurrentFocus() const { return _actives.empty() ? nullptr : _actives.back().Get(); }
    template <class T>
    bool IsCurrentFocusOfType() const {
        return dynamic_cast<T*>(GetCurrentFocus()) != nullptr;
    }
    /// Locks all other views. A view that has the focus already keeps its place and its lock.
    void FocusScreen(IScreenView* screen);
    void UnFocusScreen(IScreenView* screen);

    void RegisterWorldMapCamera(Ref<engine::Camera> cam) { _cam = std::move(cam); }
    void RegisterWorldMapObject(engine::SceneObject& obj) { _worldMapObjects.emplace_back(obj); }
    void UnRegisterWorldMapObject(engine::SceneObject& obj) { std::erase(_worldMapObjects, &obj); }
    /// Switches the camera on at once, but off only at the end of the frame, unless it is switched again before.
    void ToggleWorldMapCam(bool active);

private:
    IScreenView* FindScreen(std::string_view name) const;
    engine::Routine SwitchOffAtEndOfFrame();
    void ToggleImmediately(bool active);

    std::vector<Ref<IScreenView>> _screens;
    std::vector<Ref<IScreenView>> _actives;  // the last one is in front
    Ref<engine::Camera> _cam;
    std::vector<Ref<engine::SceneObject>> _worldMapObjects;
    engine::RoutineHandle _runningToggleRoutine;
};

}  // namespace Diza
