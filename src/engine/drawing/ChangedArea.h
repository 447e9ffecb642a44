#pragma once
#include "base/vectors.h"
#include "engine/drawing/Fingerprint.h"
#include <vector>

namespace engine {

/// A rectangle of pixels. The right column and the top row lie just outside.
struct PixelBox {
    int left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const PixelBox&) const = default;
};

std::array<Vec3, 8> CornersOf(const Bounds& bounds);

/// The part of a picture that differs from the last one, so that only this part is drawn again. It is found by
/// comparing what is seen where: whatever is new, gone, moved, in another order or looks different has changed the
/// place where it is or was.
class ChangedArea {
public:
    /// Begins the next picture. One of another size has changed everywhere.
    void Begin(int width, int height);
    /// Adds the next thing that is drawn. Its look must tell everything that decides its pixels.
    void See(const Fingerprint& look, const PixelBox& place);
    /// The whole picture has changed.
    void ChangeAll() { _isAllNew = true; }
    /// Compares this picture with the last one.
    void Compare();

    PixelBox Whole() const { return {0, 0, _width, _height}; }
    /// Returns the pixels that the corners of something enclose, or the whole picture if a corner is behind the camera.
    PixelBox BoxAround(const Matrix& viewProjection, std::span<const Vec3> corners) const;

    bool IsEmpty() const { return _boxes.empty(); }
    bool IsWhole() const { return _isWhole; }
    bool Touches(const PixelBox& place) const;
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
    Squares SquaresIn(const PixelBox& place) const;
    void Mark(const PixelBox& place);
    void MarkDifferences();
    void MarkExchanged(std::vector<Seen>& kept);
    void CollectBoxes();

    int _width = 0, _height = 0;
    int _columns = 0, _rows = 0;
    std::vector<Seen> _seen, _before;  // sorted by look after Compare
    std::vector<char> _squares;        // row by row, whether each square of the picture has changed
    std::vector<PixelBox> _boxes;
    bool _isAllNew = true;
    bool _isWhole = true;
};

}  // namespace engine
