#include "battle/ui/input/UserInput.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "engine/drawing/Camera.h"
#include "engine/input/GestureKit.h"
#include "engine/input/Physics.h"

DESCRIBE(Diza::UserInput)

namespace Diza {

namespace {

constexpr uint32_t UiLayerMask = 1 << 8;
constexpr float UiRayLength = 100;

engine::Camera* FindBattleCamera() {
    const engine::SceneObject* object = engine::SceneObject::Find("Main Camera");
    return object ? object->Get<engine::Camera>() : nullptr;
}

}  // namespace

void UserInput::Load() {
    _battleCamera = FindBattleCamera();
    _battleCamera->SetLayerMask(_battleCamera->LayerMask() & ~UiLayerMask);
    _uiCamera = engine::Camera::ForLayer(engine::Layers::UI);
    engine::GestureKit::SetFilter(this, [this](int finger, Vec2 position) { return FilterUIInput(finger, position); });
}

bool UserInput::FilterUIInput(int, Vec2 position) {
    if (Runner && Runner->AllUnitsLoaded()) Runner->HandleOnScreenTouched();
    return !TryRaycast(UiLayerMask, position, _uiCamera.Get(), UiRayLength);
}

void UserInput::OnTap(engine::Gesture& gesture) {
    if (CheckAndHandleHitOnWorldElement(gesture))
        CancelDoubleTapGesture();
    else
        ClickOutsideOfBattlefield();
}

bool UserInput::CheckAndHandleHitOnWorldElement(const engine::Gesture& gesture) {
    if (!_battleCamera) _battleCamera = FindBattleCamera();
    if (!_battleCamera) return false;
    const auto tile = Runner->TileAt(*_battleCamera, gesture.position);
    return tile && Select(tile->X, tile->Y);
}

void UserInput::ClickOutsideOfBattlefield() {
    if (Runner->AllUnitsLoaded()) Runner->SelectOutside();
}

bool UserInput::Select(int x, int y) { return Runner->AllUnitsLoaded() && Runner->SelectObject(x, y); }

std::optional<engine::RaycastHit> UserInput::TryRaycast(uint32_t layerMask, Vec2 position, const engine::Camera* camera,
                                                        float distance) {
    if (!camera) return std::nullopt;
    return engine::Physics::Raycast(camera->ScreenRay(Vec3(position)), distance, layerMask);
}

void UserInput::CancelDoubleTapGesture() {
    for (engine::GestureRecognizer* recognizer : engine::GestureKit::Recognizers())
        if (const auto* taps = dynamic_cast<engine::TapRecognizer*>(recognizer); taps && taps->RequiredTaps() == 2)
            for (const auto& gesture : taps->Gestures()) gesture->SetState(engine::GestureState::Failed);
}

}  // namespace Diza
