#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}  // namespace engine

namespace Diza {

/// Keeps a UI object over an object of the 3D scene.
class UIObjectFollower final : public engine::Component {
public:
    /// Ignores a null target. The 2D offset is in pixels of a screen of 1024 × 768.
    void Init(engine::SceneObject* target, Vec3 offset3D = {}, Vec2 offset2D = {}, bool hideWhenObscured = false);
    void StartFollowing() { _activated = true; }
    void StopFollowing() { _activated = false; }
    void ForceUpdate();

    const engine::SceneObject* Target() const { return _target.Get(); }
    Vec3 Offset3D() const { return _offset3D; }
    void SetOffset3D(Vec3 offset) { _offset3D = offset; }
    Vec2 Offset2D() const { return _offset2D; }
    void SetOffset2D(Vec2 offset) { _offset2D = offset; }

    void OnLateFrame() override { ForceUpdate(); }

    FIELDS()

private:
    void HideIfObscured();

    Ref<engine::SceneObject> _target;
    Ref<engine::Camera> _gameCam;
    Ref<engine::Camera> _uiCam;
    Vec3 _offset3D;
    Vec2 _offset2D;
    bool _hideWhenObscured = false;
    bool _activated = true;
};

}  // namespace Diza
