#pragma once
#include "base/vectors.h"
#include "engine/drawing/Fingerprint.h"
#include <vector>

namespace engine {

/// A rectangle of pixels. The right column and the top row lie just outside.
struct PixelBox {
    int left = 0, bottom = 0, right = 0, top = 0;

    bool IsEmpty() const { return left >= right || bottom >= top; }
    int Size() const { return (right - left) * (top - bottom); }
    bool operator==(const PixelBox&) const = default;
};

std::array<Vec3, 8> CornersOf(const Bounds& bounds);

/// The part of a picture that differs from the last one, so that only this part is drawn again. It is found by
/// comparing what is seen where: whatever is new, gone, moved, in another order or looks different has changed the
/// place where it is or was. What lies behind something opaque is no part of the picture.
class ChangedArea {
public:
    /// Begins the next picture. One of another size has changed everywhere.
    void Begin(int width, int height);
    /// Adds the next thing that is drawn, and returns its number. Its look must tell everything that decides its
    /// pixels.
    size_t See(const Fingerprint& look, const PixelBox& place);
    /// The next thing fills this box and is opaque: nothing of what was seen before shows there.
    void Cover(const PixelBox& box);
    /// The whole picture has changed.
    void ChangeAll() { _isAllNew = true; }
    /// Compares this picture with the last one.
    void Compare();

    /// Adds a box that must be drawn again although nothing there has changed.
    void Include(const PixelBox& box);
    /// Returns which share of the picture must be drawn again.
    double Share() const;

    PixelBox Whole() const { return {0, 0, _width, _height}; }
    /// Returns the pixels that the corners of something enclose, or the whole picture if a corner is behind the camera.
    PixelBox BoxAround(const Matrix& viewProjection, std::span<const Vec3> corners) const;
    /// Returns pixels that a rectangle fills wholly, none if it is turned. Its corners are in the order bottom left,
    /// top left, top right, bottom right.
    PixelBox BoxWithin(const Matrix& viewProjection, const std::array<Vec3, 4>& corners) const;

    bool IsEmpty() const { return _boxes.empty(); }
    bool IsWhole() const { return _isWhole; }
    /// Whether any of this place must be drawn for the thing with this number, which lies there.
    bool Shows(const PixelBox& place, size_t number) const { return !PartOf(place, number).IsEmpty(); }
    /// Returns the box around everything in this place that must be drawn for the thing with this number.
    PixelBox PartOf(const PixelBox& place, size_t number) const;
    /// The area, as boxes that don't overlap.
    const std::vector<PixelBox>& Boxes() const { return _boxes; }

private:
    struct Seen {
        Fingerprint look;
        PixelBox place;
        size_t number;      // in drawing order
        size_t before = 0;  // its number in the last picture
    };
    struct Squares {
        int left, bottom, right, top;
    };
    using Covers = std::vector<size_t>;  // for each square, the first thing that shows there
    Squares SquaresIn(const PixelBox& place) const;
    void Mark(const Seen& one, const Covers& covers);
    void MarkDifferences();
    void MarkExchanged(std::vector<Seen>& kept);
    void CollectBoxes();

    int _width = 0, _height = 0;
    int _columns = 0, _rows = 0;
    std::vector<Seen> _seen, _before;  // sorted by look after Compare
    Covers _covers, _coversBefore;
    size_t _next = 0;
    std::vector<char> _squares;  // row by row, whether each square of the picture has changed
    std::vector<PixelBox> _boxes;
    bool _isAllNew = true;
    bool _isWhole = true;
};

}  // namespace engine
