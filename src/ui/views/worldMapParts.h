#pragma once
#include "engine/drawing/Camera.h"
#include "engine/scene/Component.h"

namespace Diza {

class ScreenViewManager;

/// Lets its object go off and on with the world map's camera.
class MainScreenObject final : public engine::Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    Ref<ScreenViewManager> _screenView;
};

/// Makes the world map's UI camera known to the screens.
class RegisterCameraToScreenService final : public engine::Component {
public:
    Ref<engine::Camera> Cam;

    void OnCreated() override;
    void OnDestroyed() override;

    FIELDS(Cam)

private:
    Ref<ScreenViewManager> _screenView;
};

}  // namespace Diza
