#include "engine/drawing/madeup/figures/portraits.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/madeup/figures/Figures.h"
#include "engine/drawing/madeup/palette.h"

namespace engine {
namespace {

constexpr int Samples = 2;  // per pixel, along each axis

/// Turns a model towards the viewer: x points right, y up and z away.
Matrix PortraitView() { return Matrix::TRS({}, Quat::Euler(-10, 0, 0) * Quat::Euler(0, 153, 0), Vec3::One); }

Color InPortraitLight(const Color& color, const Vec3& normal) {
    const float sun = std::max(Dot(normal, Vec3(-0.38f, 0.55f, -0.74f)), 0.0f), rim = std::max(normal.x - 0.55f, 0.0f);
    return {Clamp01(color.r * (0.6f + 0.62f * sun) + 0.12f * rim),
            Clamp01(color.g * (0.61f + 0.58f * sun) + 0.2f * rim),
            Clamp01(color.b * (0.7f + 0.46f * sun) + 0.32f * rim)};
}

/// Draws lit triangles, each in one colour. In each pixel the nearest triangle is visible.
class DepthPicture {
public:
    explicit DepthPicture(int size) : _size(size) {}

    /// Ignores triangles that face away from the viewer.
    void Add(const Vec3& a, const Vec3& b, const Vec3& c, const Color& color);
    Canvas Reduced() const;

private:
    /// Samples of a whole large picture would take megabytes, so it is drawn in bands of this many rows.
    static constexpr int BandRows = 16 * Samples;

    struct Triangle {
        Vec3 corners[3];
        float depthPerX, depthPerY;
        int firstRow, endRow;
        Color color;
    };
    struct Sample {
        float depth = std::numeric_limits<float>::max();
        int triangle = -1;
    };

    int FirstAt(float edge) const { return static_cast<int>(Clamp(edge + 0.5f, 0, static_cast<float>(_size))); }
    void DrawRow(int number, int y, Sample* row) const;

    int _size;
    std::vector<Triangle> _triangles;
};

void DepthPicture::Add(const Vec3& a, const Vec3& b, const Vec3& c, const Color& color) {
    const Vec3 normal = Cross(b - a, c - a);
    const int firstRow = FirstAt(std::min({a.y, b.y, c.y})), endRow = FirstAt(std::max({a.y, b.y, c.y}));
    if (normal.z > -1e-4f || firstRow == endRow) return;
    _triangles.push_back({{a, b, c},
                          -normal.x / normal.z,
                          -normal.y / normal.z,
                          firstRow,
                          endRow,
                          InPortraitLight(color, normal.Normalized())});
}

void DepthPicture::DrawRow(int number, int y, Sample* row) const {
    const Triangle& triangle = _triangles[number];
    const float middle = static_cast<float>(y) + 0.5f;
    float left = static_cast<float>(_size), right = 0;
    for (int i = 0; i < 3; ++i) {
        const Vec3 &from = triangle.corners[i], &to = triangle.corners[(i + 1) % 3];
        if ((from.y > middle) == (to.y > middle)) continue;
        const float x = from.x + (to.x - from.x) * (middle - from.y) / (to.y - from.y);
        left = std::min(left, x), right = std::max(right, x);
    }
    const Vec3 a = triangle.corners[0];
    const float perX = triangle.depthPerX, rise = triangle.depthPerY * (middle - a.y);
    for (int x = FirstAt(left), last = FirstAt(right); x < last; ++x) {
        const float depth = a.z + perX * (static_cast<float>(x) + 0.5f - a.x) + rise;
        if (depth < row[x].depth) row[x] = {depth, number};
    }
}

Canvas DepthPicture::Reduced() const {
    Canvas canvas(_size / Samples, _size / Samples);
    std::vector<Sample> band;
    for (int first = 0; first < _size; first += BandRows) {
        const int end = std::min(first + BandRows, _size);
        const auto rowAt = [&](int y) { return &band[static_cast<size_t>(y - first) * _size]; };
        band.assign(static_cast<size_t>(BandRows) * _size, {});
        for (int number = 0; const Triangle& triangle : _triangles) {
            for (int y = std::max(triangle.firstRow, first); y < std::min(triangle.endRow, end); ++y)
                DrawRow(number, y, rowAt(y));
            ++number;
        }
        for (int y = first; y < end; ++y) {
            const Sample* row = rowAt(y);
            for (int x = 0; x < _size; ++x)
                if (row[x].triangle >= 0)
                    canvas.Accumulate(x / Samples, y / Samples, _triangles[row[x].triangle].color,
                                      1.0f / (Samples * Samples));
        }
    }
    return canvas;
}

/// `center` and `span` are in the coordinates of PortraitView.
Canvas DrawPortrait(const std::vector<PlacedMesh>& model, Vec2 center, float span, int size) {
    const float samples = static_cast<float>(size * Samples), zoom = samples / span;
    const Matrix view =
        Matrix::TRS(Vec3(Vec2::One * samples / 2 - center * zoom), {}, Vec3::One * zoom) * PortraitView();
    DepthPicture picture(size * Samples);
    std::vector<Vec3> points;
    for (const auto& [mesh, place] : model) {
        const Matrix toPicture = view * place;
        points.clear();
        for (const Vec3& vertex : mesh->vertices) points.push_back(toPicture.Point(vertex));
        for (size_t i = 0; i + 2 < mesh->triangles.size(); i += 3) {
            const int* corner = &mesh->triangles[i];
            picture.Add(points[corner[0]], points[corner[1]], points[corner[2]], mesh->colors[corner[0]]);
        }
    }
    return picture.Reduced();
}

/// `reach` is the width of the picture in heights of the figure. `shift` moves its centre, in widths of the picture.
Canvas DrawAroundHead(const Figure& figure, float reach, Vec2 shift, int size) {
    if (!figure.MeshOf(FigurePart::Torso)) return Portraits::OfWhole(figure.AtRest(), size);
    const float span = reach * figure.size * (figure.build.x + figure.build.y) / 2;
    return DrawPortrait(figure.AtRest(), PortraitView().Point(figure.Head()).XY() + shift * span, span, size);
}

}  // namespace

Canvas Portraits::OfBust(const Figure& figure, int size) { return DrawAroundHead(figure, 0.74f, {-0.03f, 0}, size); }

Canvas Portraits::OfUpperHalf(const Figure& figure, int size) {
    return DrawAroundHead(figure, 1.04f, {0, 0.06f}, size);
}

Canvas Portraits::OfWhole(const std::vector<PlacedMesh>& model, int size, bool stands) {
    std::optional<Bounds> seen;
    for (const auto& [mesh, place] : model) {
        const Matrix view = PortraitView() * place;
        if (!seen) seen.emplace(view.Point(At(mesh->vertices, 0)), Vec3());
        for (const Vec3& vertex : mesh->vertices) seen->Include(view.Point(vertex));
    }
    const float span = std::max(seen->extents.x, seen->extents.y) * 2.1f;
    Vec2 center = seen->center.XY();
    if (stands) center.y = seen->Min().y + span * 0.476f;
    return DrawPortrait(model, center, span, size);
}

}  // namespace engine
