#pragma once
#include "engine/input/UICamera.h"

namespace engine {
class Screen;
}

namespace Diza {

/// Sets the drag threshold of the UI in centimetres, so that it is the same on every screen.
class SetCameraDragDynamic final : public engine::Component {
public:
    void OnCreated() override { currentCamera = Get<engine::UICamera>(); }
    void OnStarted() override;

    float dragSquareInCm = 0.5f;
    Ref<engine::UICamera> currentCamera;

    FIELDS(dragSquareInCm)

private:
    engine::Service<engine::Screen> _screen{this};
};

}  // namespace Diza
