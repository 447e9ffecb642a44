#pragma once
#include "engine/input/Collider.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Gesture;
}  // namespace engine

namespace Diza {

class BattleRunnerView;

/// Turns touches on the battle's scene into taps on tiles, or outside the battlefield, for the runner view.
class UserInput final : public engine::Component {
public:
    Ref<BattleRunnerView> Runner;

    /// Once the battle's camera is there.
    void Load();
    void StopInputs() { Object().SetActive(false); }

    /// False for a touch on the UI, which no gesture sees.
    bool FilterUIInput(int fingerIndex, Vec2 position);
    void OnTap(engine::Gesture& gesture);
    bool CheckAndHandleHitOnWorldElement(const engine::Gesture& gesture);
    void ClickOutsideOfBattlefield();
    bool Select(int x, int y);
    /// None without a camera.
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
