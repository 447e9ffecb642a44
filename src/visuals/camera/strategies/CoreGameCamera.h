#pragma once
#include "visuals/camera/CameraShake.h"
#include "visuals/camera/strategies/GameCamera.h"

namespace Diza {

enum class CoreCameraStrategy { TouchGesture, Follow };
enum class CoreCameraConstraint { Strict, None };

/// The battle's camera by strategies, which can shake. The scenes of the game use ICameraService instead.
class CoreGameCamera final : public GameCamera<CoreCameraStrategy, CoreCameraConstraint> {
public:
    /// With the touch strategy that it already has.
    void InitStrategy(CoreCameraStrategy type) { GameCamera::InitStrategy(type, _touchGestureStrategy); }
    void InitStrategy(CoreCameraStrategy type, Ptr<TouchGesturesCameraStrategy> strategy);
    void Destroy() override;

    /// The touch strategy takes over where the current one is.
    void ForceActivate(ACameraStrategy& strategy) override;
    void UpdateCamera() override;
    void ChangeTurn(bool isUserTurn);

    /// Replaces a running shake. The strategies don't reach the camera until it is over.
    void Shake(float intensity);
    void Hit(float intensity);

private:
    Ptr<TouchGesturesCameraStrategy> _touchGestureStrategy;
    std::optional<CameraShake> _shake;
};

}  // namespace Diza
