#pragma once
#include "base/vectors.h"

namespace engine {

class SceneObject;

/// Where a scene object stands, turned and scaled, in its parent and in the world. Each scene object has exactly one.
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
    /// Of the whole way up; exact as long as no parent is both turned and scaled unevenly.
    Vec3 WorldScale() const;
    void SetWorldScale(const Vec3& scale);

    Vec3 Forward() const { return Rotation() * Vec3::Forward; }
    Vec3 Up() const { return Rotation() * Vec3::Up; }
    Vec3 Right() const { return Rotation() * Vec3::Right; }

    Vec3 PointToWorld(const Vec3& local) const;
    Vec3 PointToLocal(const Vec3& world) const;
    /// Directions are turned, not scaled.
    Vec3 DirectionToWorld(const Vec3& local) const { return Rotation() * local; }
    Vec3 DirectionToLocal(const Vec3& world) const { return Rotation().Inverse() * world; }

    /// Turns +z to a point of the world.
    void LookAt(const Vec3& point, const Vec3& up = Vec3::Up);
    /// Degrees about the own axes.
    void Rotate(const Vec3& degrees);
    /// Along the own axes.
    void Translate(const Vec3& offset);

    const Matrix& LocalToWorld() const;
    Matrix WorldToLocal() const { return LocalToWorld().Inverse(); }

    /// Grows whenever this transform or one above it changes, so that whoever keeps something computed can compare.
    uint32_t Version() const;

    // The same for what is kept relative to an object above: none of these grows when that one itself moves.

    /// Grows with each change of this transform in its parent.
    uint32_t OwnChanges() const { return _ownChanges; }
    /// Grows when something below has moved in its parent.
    uint32_t MovesBelow() const { return _movesBelow; }
    /// Grows when something below has come, gone or changed its place among its siblings.
    uint32_t OrderBelow() const { return _orderBelow; }

private:
    friend class SceneObject;
    void Moved();
    void OrderChanged();
    /// This one and all below it are computed anew when they are next asked.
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
