#pragma once
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/Material.h"

namespace Diza {

/// A smooth, flat line through its child dots. It is drawn by the LineRenderer among its children.
class LinesRendererConnection : public engine::Component {
public:
    /// Returns the points with further ones in between, at z = 0, wherever the distance is at least two segments.
    static std::vector<Vec3> SmoothPoints(const std::vector<Vec3>& points, float segmentSize);

    void Initialize(Ref<engine::SceneObject> startPos, Ref<engine::SceneObject> endPos);
    void AddCurvePointAtPosition(const Vec3& position);
    /// Adds a point at the end of the line.
    void AddCurvePoint();
    /// Removes all points except the two ends.
    void Reset();
    void IncreaseSmoothing() { ChangeSmoothing(0.2f); }
    void DecreaseSmoothing() { ChangeSmoothing(-0.2f); }

    virtual void UpdatePath();

    FIELDS(_lineSize, _smoothFactor, _origin, _target)

protected:
    void Draw(std::vector<Vec3> points);

    float _smoothFactor = 0;  // distance between the inserted points

private:
    void ChangeSmoothing(float change);

    Vec2 _lineSize{13, 13};  // width at the start and at the end
    Ref<engine::LineRenderer> _lineRenderer;
    Ref<engine::SceneObject> _origin;
    Ref<engine::SceneObject> _target;
};

/// A line that connects the children of an object in straight segments.
class MapProgressConnection final : public LinesRendererConnection {
public:
    void UpdatePath() override;

    FIELDS_OF(LinesRendererConnection, _pointsRoot, _pathMaterials)

private:
    Ref<engine::SceneObject> _pointsRoot;
    std::vector<Ref<engine::Material>> _pathMaterials;
};

/// An authoring tool that stores the points of the LineRenderer on the same object.
class ReadableLineRenderer final : public engine::Component {
public:
    /// Adds a LineRenderer if there is none.
    engine::LineRenderer& GetLineRenderer();
    void SetPosition(int index, const Vec3& position);
    /// Sets the points to the local positions of objects named "1" to "N", in the order of these numbers.
    void AdjustOrder(const std::vector<Ref<engine::SceneObject>>& objects);
    void UpdateLineRendererPositions() { GetLineRenderer().SetPoints(_positions); }

    FIELDS(_lineRenderer, _positions)

private:
    Ref<engine::LineRenderer> _lineRenderer;
    std::vector<Vec3> _positions;
};

}  // namespace Diza
