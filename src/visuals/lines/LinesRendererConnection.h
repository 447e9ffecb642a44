#pragma once
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/Material.h"

namespace Diza {

/// A smooth, flat line through the dots below it, drawn by the line renderer among its children.
class LinesRendererConnection : public engine::Component {
public:
    /// The given points, with more between them at z = 0 where they are two segments or farther apart.
    static std::vector<Vec3> SmoothPoints(const std::vector<Vec3>& points, float segmentSize);

    void Initialize(Ref<engine::SceneObject> startPos, Ref<engine::SceneObject> endPos);
    void AddCurvePointAtPosition(const Vec3& position);
    /// At the end of the line.
    void AddCurvePoint();
    /// Leaves only the two ends.
    void Reset();
    void IncreaseSmoothing() { ChangeSmoothing(0.2f); }
    void DecreaseSmoothing() { ChangeSmoothing(-0.2f); }

    virtual void UpdatePath();

    FIELDS(_lineSize, _smoothFactor, _origin, _target)

protected:
    void Draw(std::vector<Vec3> points);

    float _smoothFactor = 0;  // the spacing of inserted points

private:
    void ChangeSmoothing(float change);

    Vec2 _lineSize{13, 13};  // at the start and at the end
    Ref<engine::LineRenderer> _lineRenderer;
    Ref<engine::SceneObject> _origin;
    Ref<engine::SceneObject> _target;
};

/// A line through the children of an object, straight from each to the next.
class MapProgressConnection final : public LinesRendererConnection {
public:
    void UpdatePath() override;

    FIELDS_OF(LinesRendererConnection, _pointsRoot, _pathMaterials)

private:
    Ref<engine::SceneObject> _pointsRoot;
    std::vector<Ref<engine::Material>> _pathMaterials;
};

/// For authors: keeps the points of the line beside it.
class ReadableLineRenderer final : public engine::Component {
public:
    /// Adds one when there is none.
    engine::LineRenderer& GetLineRenderer();
    void SetPosition(int index, const Vec3& position);
    /// The objects are named "1" to "N", and give their local positions in that order.
    void AdjustOrder(const std::vector<Ref<engine::SceneObject>>& objects);
    void UpdateLineRendererPositions() { GetLineRenderer().SetPoints(_positions); }

    FIELDS(_lineRenderer, _positions)

private:
    Ref<engine::LineRenderer> _lineRenderer;
    std::vector<Vec3> _positions;
};

}  // namespace Diza
