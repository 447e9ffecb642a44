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

/// Between the screen, the ground plane and the square grid on it.
class IGridUtility {
public:
    virtual ~IGridUtility() = default;

    virtual engine::Collider* PlaneCollider() const = 0;
    virtual void SetPlaneCollider(engine::Collider* plane) = 0;
    virtual bool IsInitialized() const = 0;

    virtual Vec2 WorldToGridPosition(const Vec3& world) const = 0;
    /// Straight down onto the ground; zero beside it.
    virtual Vec3 ProjectWorldPosOnGrid(const Vec3& world) const = 0;
    virtual void WorldToGridPosition(const Vec3& world, int& x, int& y) const = 0;
    virtual Vec3 GridToWorldPosition(int x, int y) const = 0;
    virtual Vec3 GridToWorldPosition(float x, float y) const = 0;
    /// Where the main camera sees the ground at this point; zero beside it.
    virtual Vec3 ScreenToWorldPosition(Vec2 screen) const = 0;
    virtual Vec3 WorldToViewportPosition(const Vec3& world) const = 0;
    virtual Vec3 WorldToScreenPosition(const Vec3& world) const = 0;
};

class GridUtility final : public Object, public IGridUtility {
public:
    static constexpr int GridSize = 100;
    static constexpr float WorldOffsetY = 1;
    static constexpr int WorldOriginOffset = GridSize / 2;  // x and z of the first cell

    /// Makes the grid's template, sooner or later, and hands it over.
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
