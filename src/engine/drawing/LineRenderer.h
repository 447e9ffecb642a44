#pragma once
#include "base/Color.h"
#include "engine/drawing/Renderer.h"

namespace engine {

/// A band through points that always faces the camera.
class LineRenderer : public Renderer {
public:
    const std::vector<Vec3>& Points() const { return points; }
    void SetPoints(std::vector<Vec3> all);
    void SetPoint(int index, const Vec3& point);
    void Add(const Vec3& point);
    void Clear();

    float EndWidth() const { return endWidth; }
    void SetWidths(float start, float end) { startWidth = start, endWidth = end; }
    const Color& StartColor() const { return startColor; }
    void SetColors(const Color& start, const Color& end) { startColor = start, endColor = end; }

    /// Whether the points are in world space. Otherwise they are relative to the object.
    bool IsInWorld() const { return inWorld; }

    base::Bounds Bounds() const override;
    void Draw(DrawList& list, const Camera& camera) override;

    FIELDS_OF(Renderer, points, startWidth, endWidth, startColor, endColor, inWorld)

private:
    std::vector<Vec3> points;
    float startWidth = 1;
    float endWidth = 1;
    Color startColor;
    Color endColor;
    bool inWorld = true;
};
DESCRIBED_ONCE(LineRenderer)

/// Draws a band along the path of a moving object.
class TrailRenderer : public Renderer {
public:
    /// How long each point is shown, in seconds.
    float Duration() const { return duration; }
    void SetDuration(float seconds) { duration = seconds; }
    void SetWidths(float start, float end) { startWidth = start, endWidth = end; }
    void SetColors(const Color& start, const Color& end) { startColor = start, endColor = end; }
    void Clear() { _points.clear(); }

    base::Bounds Bounds() const override;
    void Draw(DrawList& list, const Camera& camera) override;
    void OnEnabled() override;
    void OnLateFrame() override;

    FIELDS_OF(Renderer, duration, startWidth, endWidth, startColor, endColor)

private:
    struct Point {
        Vec3 place;
        double time;
    };
    float duration = 0.5f;
    float startWidth = 1;
    float endWidth = 0;
    Color startColor;
    Color endColor = {1, 1, 1, 0};
    std::vector<Point> _points;  // the newest last
};
DESCRIBED_ONCE(TrailRenderer)

}  // namespace engine
