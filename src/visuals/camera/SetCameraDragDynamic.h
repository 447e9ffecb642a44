#pragma once
#include "base/Link.h"
#include "engine/input/UICamera.h"

namespace engine {
class Screen;
}

namespace Diza {

/// Sets the drag threshold of the UI in centimetres, so that it is the same on every screen.
class SetCameraDragDynamic final : public engine::Component {
public:
    void Inject(engine::Screen& screen) { _screen = &screen; }
    void OnCreated() override { currentCamera = Get<engine::UICamera>(); }
    void OnStarted() override;

    float dragSquareInCm = 0.5f;
    Ref<engine::UICamera> currentCamera;

    FIELDS(dragSquareInCm)

private:
    Link<engine::Screen> _screen;
};

}  // namespace Diza
