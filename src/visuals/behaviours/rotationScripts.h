#pragma once
#include "base/DateTime.h"
#include "engine/scene/Component.h"

namespace Diza {

enum class AxisToRotate { x, y, z };
ENUM_NAMES(AxisToRotate, x, y, z)

/// Rotates its object by the game's clock, so it catches up after a pause.
class RotateAroundCenter final : public engine::Component {
public:
    void OnStarted() override;
    void OnFrame() override;

    FIELDS(_secPerRotation, _axis)

private:
    float _secPerRotation = 0;
    AxisToRotate _axis = AxisToRotate::y;
    DateTime _lastUpdate;
};

/// Rotates its object in step with all others of the same speed. Offsets spread them around the circle.
class SyncRotateAroundCenter final : public engine::Component {
public:
    void SetOffsetDegree(float offsetDegree) { _offetDegree = offsetDegree; }
    void OnFrame() override;

    FIELDS(_degreePerSec, _offetDegree, _axis)

private:
    float _degreePerSec = 0;
    float _offetDegree = 0;
    AxisToRotate _axis = AxisToRotate::y;
};

/// Rotates its object about its own forward axis.
class RotateChildOnAxis final : public engine::Component {
public:
    void OnFrame() override;

    float RotationSpeed = 1;  // degrees per second

    FIELDS(RotationSpeed)
};

/// Keeps the rotation of its object when the parent rotates.
class NoRotationInherit final : public engine::Component {
public:
    void OnStarted() override { _rotation = Transform().Rotation(); }
    void OnLateFrame() override { Transform().SetRotation(_rotation); }

private:
    Quat _rotation;
};

}  // namespace Diza
