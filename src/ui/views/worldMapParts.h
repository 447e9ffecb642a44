#pragma once
#include "engine/drawing/Camera.h"
#include "engine/scene/Component.h"

namespace Diza {

class ScreenViewManager;

/// Activates and deactivates its object together with the world map's camera.
class MainScreenObject final : public engine::Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    engine::Service<ScreenViewManager> _screenView{this};
};

/// Registers the world map's UI camera with the screens.
class RegisterCameraToScreenService final : public engine::Component {
public:
    Ref<engine::Camera> Cam;

    void OnCreated() override;
    void OnDestroyed() override;

    FIELDS(Cam)

private:
    engine::Service<ScreenViewManager> _screenView{this};
};

}  // namespace Diza
