#pragma once
#include "visuals/camera/CameraShake.h"
#include "visuals/camera/strategies/GameCamera.h"

namespace Diza {

enum class CoreCameraStrategy { TouchGesture, Follow };
enum class CoreCameraConstraint { Strict, None };

/// A battle camera with strategies and shakes. The scenes of the game use ICameraService instead.
class CoreGameCamera final : public GameCamera<CoreCameraStrategy, CoreCameraConstraint> {
public:
    /// Uses the touch strategy from an earlier call.
    void InitStrategy(CoreCameraStrategy type) { GameCamera::InitStrategy(type, _touchGestureStrategy); }
    void InitStrategy(CoreCameraStrategy type, Ptr<TouchGesturesCameraStrategy> strategy);
    void Destroy() override;

    /// The touch strategy starts at the position and zoom of the current one.
    void ForceActivate(ACameraStrategy& strategy) override;
    void UpdateCamera() override;
    void ChangeTurn(bool isUserTurn);

    /// Replaces a shake in progress. Strategies don't move the camera until the shake is over.
    void Shake(float intensity);
    void Hit(float intensity);

private:
    Ptr<TouchGesturesCameraStrategy> _touchGestureStrategy;
    std::optional<CameraShake> _shake;
};

}  // namespace Diza
