/*
 * Keeps local position, rotation and scale as the source of truth and derives world values from
 * them. Each setter ends in Moved, which raises the change counters and marks the cached matrices
 * of this transform and its descendants as stale. LocalToWorld rebuilds a stale matrix when it is
 * next read, after those of its ancestors.
 */
#include "engine/scene/Transform.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

Vec3 Column(const Matrix& matrix, int column) { return {matrix(0, column), matrix(1, column), matrix(2, column)}; }

}  // namespace

void Transform::SetLocalPosition(const Vec3& position) {
    _position = position;
    Moved();
}

void Transform::SetLocalRotation(const Quat& rotation) {
    _rotation = rotation.Normalized();
    Moved();
}

void Transform::SetLocalScale(const Vec3& scale) {
    _scale = scale;
    Moved();
}

void Transform::SetLocal(const Vec3& position, const Quat& rotation, const Vec3& scale) {
    _position = position;
    _rotation = rotation.Normalized();
    _scale = scale;
    // One call for all three values, so ancestors and descendants are walked once instead of three
    // times.
    Moved();
}

Vec3 Transform::Position() const { return _object.Parent() ? LocalToWorld().Position() : _position; }

void Transform::SetPosition(const Vec3& position) {
    const SceneObject* parent = _object.Parent();
    SetLocalPosition(parent ? parent->Transform().PointToLocal(position) : position);
}

Quat Transform::Rotation() const {
    Quat rotation = _rotation;
    // Multiplies the rotations up the chain instead of reading them from the matrix, where scales
    // are mixed in.
    for (const SceneObject* parent = _object.Parent(); parent; parent = parent->Parent())
        rotation = parent->Transform()._rotation * rotation;
    return rotation.Normalized();
}

void Transform::SetRotation(const Quat& rotation) {
    const SceneObject* parent = _object.Parent();
    // World rotation is parent times local, so local is the parent's inverse times world. With the
    // parent at 90 degrees about y, a wanted 120 about y gives a local 30.
    SetLocalRotation(parent ? parent->Transform().Rotation().Inverse() * rotation : rotation);
}

Vec3 Transform::WorldScale() const {
    if (!_object.Parent()) return _scale;
    // Removing the rotation from the matrix leaves the scale on its diagonal, with the right signs.
    const Quat back = Rotation().Inverse();
    const Matrix& world = LocalToWorld();
    return {(back * Column(world, 0)).x, (back * Column(world, 1)).y, (back * Column(world, 2)).z};
}

void Transform::SetWorldScale(const Vec3& scale) {
    // With a local scale of one, WorldScale measures what the ancestors contribute. If they scale
    // by 2 and 6 is wanted, the local scale becomes 3. Moved must come first, or the old matrix
    // would be measured.
    _scale = Vec3::One;
    Moved();
    const Vec3 one = WorldScale();
    // Under an ancestor scaled to 0 no local scale can help, so 0 avoids the division.
    const auto share = [](float wanted, float unit) { return unit == 0 ? 0 : wanted / unit; };
    SetLocalScale({share(scale.x, one.x), share(scale.y, one.y), share(scale.z, one.z)});
}

Vec3 Transform::PointToWorld(const Vec3& local) const { return LocalToWorld().Point(local); }

Vec3 Transform::PointToLocal(const Vec3& world) const { return WorldToLocal().Point(world); }

void Transform::LookAt(const Vec3& point, const Vec3& up) {
    const Vec3 direction = point - Position();
    if (direction.Normalized() != Vec3::Zero)  // at the point itself there is no direction, so the rotation stays
        SetRotation(Quat::LookRotation(direction, up));
}

void Transform::Rotate(const Vec3& degrees) { SetLocalRotation(_rotation * Quat::Euler(degrees)); }

void Transform::Translate(const Vec3& offset) { SetPosition(Position() + DirectionToWorld(offset)); }

const Matrix& Transform::LocalToWorld() const {
    if (!_isWorldKnown) {
        _world = Matrix::TRS(_position, _rotation, _scale);
        if (const SceneObject* parent = _object.Parent()) _world = parent->Transform().LocalToWorld() * _world;
        _isWorldKnown = true;
    }
    return _world;
}

// Two moves without a read between them count once, so compare versions for equality and don't
// count changes with them.
uint32_t Transform::Version() const {
    LocalToWorld();  // changes are only counted while the matrix is up to date
    return _version;
}

void Transform::Moved() {
    ++_ownChanges;
    // These counters grow with every move, even while the matrix is stale.
    for (SceneObject* above = _object.Parent(); above; above = above->Parent()) ++above->Transform()._movesBelow;
    Changed();
}

void Transform::OrderChanged() {
    // Starts at the current parent, so it reaches the right ancestors only while the object is
    // attached to them.
    for (SceneObject* above = _object.Parent(); above; above = above->Parent()) ++above->Transform()._orderBelow;
}

void Transform::Changed() {
    // A matrix is built only after those of its ancestors, so below a stale one none is fresh.
    if (!_isWorldKnown) return;  // already stale, and so are all descendants
    _isWorldKnown = false;
    ++_version;
    for (SceneObject* child : _object.Children()) child->Transform().Changed();
}

}  // namespace engine
