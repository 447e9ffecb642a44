#include "visuals/lines/LinesRendererConnection.h"
#include "base/Curve.h"
#include "foundation/geometry/LineDotConnector.h"
#include "visuals/motion.h"

namespace Diza {

std::vector<Vec3> LinesRendererConnection::SmoothPoints(const std::vector<Vec3>& points, float segmentSize) {
    if (!(segmentSize > 0.001f)) return points;
    Curve x, y;
    for (size_t i = 0; i < points.size(); ++i) {
        x.Add(static_cast<float>(i), points[i].x);
        y.Add(static_cast<float>(i), points[i].y);
    }
    x.EvenTangents();
    y.EvenTangents();

    std::vector<Vec3> smooth;
    for (size_t i = 0; i < points.size(); ++i) {
        smooth.push_back(points[i]);
        const int steps = i + 1 < points.size() ? Truncate(Distance(points[i], points[i + 1]) / segmentSize) : 0;
        for (int step = 1; step < steps; ++step) {
            const float time = static_cast<float>(i) + static_cast<float>(step) / static_cast<float>(steps);
            smooth.emplace_back(x.Evaluate(time), y.Evaluate(time), 0.0f);
        }
    }
    return smooth;
}

void LinesRendererConnection::Initialize(Ref<engine::SceneObject> startPos, Ref<engine::SceneObject> endPos) {
    _origin = startPos;
    _target = endPos;
    AddCurvePointAtPosition(PositionOf(_origin));
    AddCurvePoint();
}

void LinesRendererConnection::AddCurvePointAtPosition(const Vec3& position) {
    engine::SceneObject::Make("Dot", &Object()).AddComponent<LineDotConnector>().Transform().SetPosition(position);
}

void LinesRendererConnection::AddCurvePoint() {
    AddCurvePointAtPosition(PositionOf(_target));
    UpdatePath();
}

void LinesRendererConnection::Reset() {
    for (engine::SceneObject* child : std::vector(Object().Children()))
        if (!child->GetInChildren<engine::LineRenderer>(engine::Search::All)) child->Destroy();
    Initialize(_origin, _target);
}

void LinesRendererConnection::ChangeSmoothing(float change) {
    _smoothFactor += change;
    UpdatePath();
}

void LinesRendererConnection::UpdatePath() {
    const engine::SceneObject* parent = Object().Parent();
    std::vector<Vec3> points;
    for (const LineDotConnector* dot : Object().GetAllInChildren<LineDotConnector>()) {
        const Vec3 position = dot->Transform().Position();
        points.push_back(parent ? parent->Transform().PointToLocal(position) : position);
    }
    Draw(SmoothPoints(points, _smoothFactor));
}

void LinesRendererConnection::Draw(std::vector<Vec3> points) {
    if (!_lineRenderer) _lineRenderer = Object().GetInChildren<engine::LineRenderer>();
    _lineRenderer->SetPoints(std::move(points));
    _lineRenderer->SetWidths(_lineSize.x, _lineSize.y);
}

void MapProgressConnection::UpdatePath() {
    if (!_pointsRoot) return;
    const auto pointAt = [this](size_t i) { return Transform().PointToLocal(PositionOf(_pointsRoot->Children()[i])); };
    std::vector<Vec3> points;
    for (size_t i = 1; i < _pointsRoot->Children().size(); ++i)
        std::ranges::copy(SmoothPoints({pointAt(i - 1), pointAt(i)}, _smoothFactor), std::back_inserter(points));
    Draw(std::move(points));
}

engine::LineRenderer& ReadableLineRenderer::GetLineRenderer() {
    if (!_lineRenderer) _lineRenderer = Get<engine::LineRenderer>();
    if (!_lineRenderer) _lineRenderer = Object().AddComponent<engine::LineRenderer>();
    return *_lineRenderer;
}

void ReadableLineRenderer::SetPosition(int index, const Vec3& position) {
    At(_positions, index) = position;
    GetLineRenderer().SetPoint(index, position);
}

void ReadableLineRenderer::AdjustOrder(const std::vector<Ref<engine::SceneObject>>& objects) {
    std::vector<Vec3> positions(objects.size());
    for (const Ref<engine::SceneObject>& object : objects)
        At(positions, ParseInt(object->Name()).value_or(0) - 1) = object->Transform().LocalPosition();
    _positions = std::move(positions);
}

}  // namespace Diza
