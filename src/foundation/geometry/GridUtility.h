#pragma once
#include "base/Object.h"
#include "base/Ref.h"
#include "base/vectors.h"
#include <functional>

namespace engine {
class Collider;
class SceneObject;
}  // namespace engine

namespace Diza {

/// Converts between the screen, the ground plane and the square grid on it.
class IGridUtility {
public:
    virtual ~IGridUtility() = default;

    virtual engine::Collider* PlaneCollider() const = 0;
    virtual void SetPlaneCollider(engine::Collider* plane) = 0;
    virtual bool IsInitialized() const = 0;

    virtual Vec2 WorldToGridPosition(const Vec3& world) const = 0;
    /// Projects a point straight down onto the ground; zero when that misses the ground.
    virtual Vec3 ProjectWorldPosOnGrid(const Vec3& world) const = 0;
    virtual void WorldToGridPosition(const Vec3& world, int& x, int& y) const = 0;
    virtual Vec3 GridToWorldPosition(int x, int y) const = 0;
    virtual Vec3 GridToWorldPosition(float x, float y) const = 0;
    /// The point of the ground under a point of the screen, for the main camera; zero when that misses the ground.
    virtual Vec3 ScreenToWorldPosition(Vec2 screen) const = 0;
    virtual Vec3 WorldToViewportPosition(const Vec3& world) const = 0;
    virtual Vec3 WorldToScreenPosition(const Vec3& world) const = 0;
};

class GridUtility final : public Object, public IGridUtility {
public:
    static constexpr int GridSize = 100;
    static constexpr float WorldOffsetY = 1;
    static constexpr int WorldOriginOffset = GridSize / 2;  // x and z of the first cell

    /// Loads the grid's template and passes it to the callback, at once or later.
    using GridLoader = std::function<void(std::function<void(engine::SceneObject&)> loaded)>;
    void Initialize(const GridLoader& loadGrid);

    engine::Collider* PlaneCollider() const override;
    void SetPlaneCollider(engine::Collider* plane) override;
    bool IsInitialized() const override;

    Vec2 WorldToGridPosition(const Vec3& world) const override;
    Vec3 ProjectWorldPosOnGrid(const Vec3& world) const override;
    void WorldToGridPosition(const Vec3& world, int& x, int& y) const override;
    Vec3 GridToWorldPosition(int x, int y) const override;
    Vec3 GridToWorldPosition(float x, float y) const override;
    Vec3 ScreenToWorldPosition(Vec2 screen) const override;
    Vec3 WorldToViewportPosition(const Vec3& world) const override;
    Vec3 WorldToScreenPosition(const Vec3& world) const override;

private:
    Vec3 Meet(const Ray& ray) const;

    Ref<engine::Collider> _plane;
};

}  // namespace Diza
