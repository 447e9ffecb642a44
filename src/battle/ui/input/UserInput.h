#pragma once
#include "engine/input/Collider.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Gesture;
}  // namespace engine

namespace Diza {

class BattleRunnerView;

/// Turns touches on the battle's scene into taps on tiles or outside the battlefield, and passes them to the runner
/// view.
class UserInput final : public engine::Component {
public:
    Ref<BattleRunnerView> Runner;

    /// Must be called after the battle's camera has been created.
    void Load();
    void StopInputs() { Object().SetActive(false); }

    /// Returns false for a touch on the UI, which must not reach the gestures.
    bool FilterUIInput(int fingerIndex, Vec2 position);
    void OnTap(engine::Gesture& gesture);
    bool CheckAndHandleHitOnWorldElement(const engine::Gesture& gesture);
    void ClickOutsideOfBattlefield();
    bool Select(int x, int y);
    /// Returns nothing without a camera.
    static std::optional<engine::RaycastHit> TryRaycast(uint32_t layerMask, Vec2 position, const engine::Camera* camera,
                                                        float distance);
    static void CancelDoubleTapGesture();

    FIELDS(Runner)
    ACTIONS(OnTap)

private:
    Ref<engine::Camera> _battleCamera;
    Ref<engine::Camera> _uiCamera;
};

}  // namespace Diza

DESCRIBED_ONCE(Diza::UserInput)
