#pragma once
#include "base/vectors.h"

namespace engine {

class SceneObject;

/// The position, rotation and scale of a scene object, relative to its parent and in the world. Each scene object has
/// exactly one.
class Transform {
public:
    explicit Transform(SceneObject& object) : _object(object) {}
    Transform(const Transform&) = delete;
    Transform& operator=(const Transform&) = delete;

    SceneObject& Object() const { return _object; }

    const Vec3& LocalPosition() const { return _position; }
    void SetLocalPosition(const Vec3& position);
    const Quat& LocalRotation() const { return _rotation; }
    void SetLocalRotation(const Quat& rotation);
    Vec3 LocalEulerAngles() const { return _rotation.EulerAngles(); }
    void SetLocalEulerAngles(const Vec3& degrees) { SetLocalRotation(Quat::Euler(degrees)); }
    const Vec3& LocalScale() const { return _scale; }
    void SetLocalScale(const Vec3& scale);
    void SetLocal(const Vec3& position, const Quat& rotation, const Vec3& scale);

    Vec3 Position() const;
    void SetPosition(const Vec3& position);
    Quat Rotation() const;
    void SetRotation(const Quat& rotation);
    Vec3 EulerAngles() const { return Rotation().EulerAngles(); }
    void SetEulerAngles(const Vec3& degrees) { SetRotation(Quat::Euler(degrees)); }
    /// The scale including that of all ancestors. It is inexact if an ancestor is both rotated and scaled unevenly.
    Vec3 WorldScale() const;
    void SetWorldScale(const Vec3& scale);

    Vec3 Forward() const { return Rotation() * Vec3::Forward; }
    Vec3 Up() const { return Rotation() * Vec3::Up; }
    Vec3 Right() const { return Rotation() * Vec3::Right; }

    Vec3 PointToWorld(const Vec3& local) const;
    Vec3 PointToLocal(const Vec3& world) const;
    /// Directions are rotated, but not scaled.
    Vec3 DirectionToWorld(const Vec3& local) const { return Rotation() * local; }
    Vec3 DirectionToLocal(const Vec3& world) const { return Rotation().Inverse() * world; }

    /// Rotates +z towards a point of the world.
    void LookAt(const Vec3& point, const Vec3& up = Vec3::Up);
    /// Rotates by degrees about the object's own axes.
    void Rotate(const Vec3& degrees);
    /// Moves along the object's own axes.
    void Translate(const Vec3& offset);

    const Matrix& LocalToWorld() const;
    Matrix WorldToLocal() const { return LocalToWorld().Inverse(); }

    /// A counter that grows whenever this transform or an ancestor changes. Caches compare it to see whether they are
    /// stale.
    uint32_t Version() const;

    // Counters for caches that are relative to an ancestor: moving the ancestor itself doesn't invalidate them.

    /// Grows with each change of this transform's local values.
    uint32_t OwnChanges() const { return _ownChanges; }
    /// Grows when a descendant's local transform changes.
    uint32_t MovesBelow() const { return _movesBelow; }
    /// Grows when a descendant is added, removed or reordered among its siblings.
    uint32_t OrderBelow() const { return _orderBelow; }

private:
    friend class SceneObject;
    void Moved();
    void OrderChanged();
    /// Marks the cached world values of this transform and its descendants as stale.
    void Changed();

    SceneObject& _object;
    Vec3 _position;
    Quat _rotation;
    Vec3 _scale = Vec3::One;
    mutable Matrix _world;
    mutable bool _isWorldKnown = false;
    uint32_t _version = 0;
    uint32_t _ownChanges = 0;
    uint32_t _movesBelow = 0;
    uint32_t _orderBelow = 0;
};

}  // namespace engine
