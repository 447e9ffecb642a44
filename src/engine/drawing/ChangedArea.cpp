#include "engine/drawing/ChangedArea.h"
#include <ranges>

namespace engine {
namespace {

constexpr int SquareSize = 16;  // in pixels

}  // namespace

std::array<Vec3, 8> CornersOf(const Bounds& bounds) {
    const Vec3 min = bounds.Min(), max = bounds.Max();
    std::array<Vec3, 8> corners;
    for (size_t i = 0; i < corners.size(); ++i)
        corners[i] = {i & 1 ? max.x : min.x, i & 2 ? max.y : min.y, i & 4 ? max.z : min.z};
    return corners;
}

void ChangedArea::Begin(int width, int height) {
    if (width != _width || height != _height) ChangeAll();
    _width = width, _height = height;
    _columns = (width + SquareSize - 1) / SquareSize;
    _rows = (height + SquareSize - 1) / SquareSize;
    std::swap(_seen, _before);
    _seen.clear();
    std::swap(_covers, _coversBefore);
    _covers.assign(static_cast<size_t>(_columns) * static_cast<size_t>(_rows), 0);
    _next = 0;
}

size_t ChangedArea::See(const Fingerprint& look, const PixelBox& place) {
    if (!place.IsEmpty()) _seen.push_back({look, place, _next});
    return _next++;
}

void ChangedArea::Cover(const PixelBox& box) {
    // The last squares of the picture may be narrower.
    const auto end = [](int place, int size, int squares) { return place == size ? squares : place / SquareSize; };
    const int left = (box.left + SquareSize - 1) / SquareSize, right = end(box.right, _width, _columns);
    for (int row = (box.bottom + SquareSize - 1) / SquareSize; row < end(box.top, _height, _rows); ++row)
        if (left < right) std::fill_n(_covers.begin() + row * _columns + left, right - left, _next);
}

void ChangedArea::Compare() {
    _squares.assign(static_cast<size_t>(_columns) * static_cast<size_t>(_rows), 0);
    std::ranges::sort(_seen, {}, [](const Seen& one) { return std::pair(one.look, one.number); });
    if (std::exchange(_isAllNew, false))
        std::ranges::fill(_squares, 1);
    else
        MarkDifferences();
    constexpr double NearlyAll = 0.75;  // then a mask takes longer than the few squares that it saves
    if (Share() > NearlyAll) std::ranges::fill(_squares, 1);
    CollectBoxes();
}

void ChangedArea::Include(const PixelBox& box) {
    const Squares squares = SquaresIn(box);
    for (int row = squares.bottom; row < squares.top; ++row)
        std::fill_n(_squares.begin() + row * _columns + squares.left, squares.right - squares.left, 1);
    CollectBoxes();
}

double ChangedArea::Share() const {
    return static_cast<double>(std::ranges::count(_squares, 1)) / static_cast<double>(_squares.size());
}

void ChangedArea::MarkDifferences() {
    std::vector<Seen> kept;
    auto now = _seen.begin(), before = _before.begin();
    while (now != _seen.end() || before != _before.end())
        if (before == _before.end() || (now != _seen.end() && now->look < before->look)) {
            Mark(*now++, _covers);
        } else if (now == _seen.end() || before->look < now->look) {
            Mark(*before++, _coversBefore);
        } else {
            kept.push_back(*now++);
            kept.back().before = (before++)->number;
        }
    MarkExchanged(kept);
}

/// Marks whatever lay above something else in the last picture and lies below it now, or the other way round.
void ChangedArea::MarkExchanged(std::vector<Seen>& kept) {
    std::ranges::sort(kept, {}, &Seen::number);
    size_t highest = 0;
    for (const Seen& one : kept)
        if (one.before < highest)
            Mark(one, _covers);
        else
            highest = one.before;
    size_t lowest = std::numeric_limits<size_t>::max();
    for (const Seen& one : std::views::reverse(kept))
        if (one.before > lowest)
            Mark(one, _covers);
        else
            lowest = one.before;
}

PixelBox ChangedArea::BoxAround(const Matrix& viewProjection, std::span<const Vec3> corners) const {
    constexpr float Nearest = 1e-3f;
    const Matrix& m = viewProjection;
    float left = 2, bottom = 2, right = -2, top = -2;  // the picture's sides are at -1 and 1
    for (const Vec3& p : corners) {
        const auto row = [&](int r) { return m(r, 0) * p.x + m(r, 1) * p.y + m(r, 2) * p.z + m(r, 3); };
        const float depth = row(3), x = row(0) / depth, y = row(1) / depth;
        if (!(depth > Nearest) || !std::isfinite(x) || !std::isfinite(y)) return Whole();
        left = std::min(left, x), right = std::max(right, x);
        bottom = std::min(bottom, y), top = std::max(top, y);
    }
    // One more pixel on each side has a part of the edge.
    const auto pixel = [](float place, int size, int more) {
        return static_cast<int>(std::floor((std::clamp(place, -1.0f, 1.0f) + 1) * 0.5f * static_cast<float>(size))) +
               more;
    };
    return {std::max(pixel(left, _width, -1), 0), std::max(pixel(bottom, _height, -1), 0),
            left > 1 || right < -1 ? 0 : std::min(pixel(right, _width, 2), _width),
            bottom > 1 || top < -1 ? 0 : std::min(pixel(top, _height, 2), _height)};
}

PixelBox ChangedArea::BoxWithin(const Matrix& viewProjection, const std::array<Vec3, 4>& corners) const {
    std::array<Vec3, 4> at;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vec3 place = viewProjection.Project(corners[i]);
        at[i] = {(place.x + 1) / 2 * static_cast<float>(_width), (place.y + 1) / 2 * static_cast<float>(_height),
                 place.z};
        if (!(std::abs(place.z) <= 1)) return {};
    }
    const auto pixel = [](float place, int size) {
        return static_cast<int>(std::clamp(place, 0.0f, static_cast<float>(size)));
    };
    constexpr float Rounding = 0.02f;
    return {pixel(std::ceil(std::max(at[0].x, at[1].x) - Rounding), _width),
            pixel(std::ceil(std::max(at[0].y, at[3].y) - Rounding), _height),
            pixel(std::floor(std::min(at[2].x, at[3].x) + Rounding), _width),
            pixel(std::floor(std::min(at[1].y, at[2].y) + Rounding), _height)};
}

ChangedArea::Squares ChangedArea::SquaresIn(const PixelBox& place) const {
    return {std::max(place.left, 0) / SquareSize, std::max(place.bottom, 0) / SquareSize,
            std::min((place.right + SquareSize - 1) / SquareSize, _columns),
            std::min((place.top + SquareSize - 1) / SquareSize, _rows)};
}

void ChangedArea::Mark(const Seen& one, const Covers& covers) {
    const Squares squares = SquaresIn(one.place);
    for (int row = squares.bottom; row < squares.top; ++row)
        for (int square = row * _columns + squares.left; square < row * _columns + squares.right; ++square)
            if (covers[square] <= one.number) _squares[square] = 1;
}

PixelBox ChangedArea::PartOf(const PixelBox& place, size_t number) const {
    const Squares squares = SquaresIn(place);
    Squares part{_columns, _rows, 0, 0};
    for (int row = squares.bottom; row < squares.top; ++row)
        for (int column = squares.left; column < squares.right; ++column) {
            const int square = row * _columns + column;
            if (!_squares[square] || _covers[square] > number) continue;
            part = {std::min(part.left, column), std::min(part.bottom, row), std::max(part.right, column + 1), row + 1};
        }
    return {std::max(part.left * SquareSize, place.left), std::max(part.bottom * SquareSize, place.bottom),
            std::min(part.right * SquareSize, place.right), std::min(part.top * SquareSize, place.top)};
}

/// Joins the changed squares of a row to boxes, and boxes of the same width that lie upon each other to one.
void ChangedArea::CollectBoxes() {
    _boxes.clear();
    for (int row = 0; row < _rows; ++row)
        for (int column = 0; column < _columns; ++column) {
            const auto isMarked = [&] { return column < _columns && _squares[row * _columns + column]; };
            if (!isMarked()) continue;
            PixelBox box{column * SquareSize, row * SquareSize, 0, std::min((row + 1) * SquareSize, _height)};
            while (isMarked()) ++column;
            box.right = std::min(column * SquareSize, _width);
            const auto below = std::ranges::find_if(_boxes, [&](const PixelBox& other) {
                return other.top == box.bottom && other.left == box.left && other.right == box.right;
            });
            if (below == _boxes.end())
                _boxes.push_back(box);
            else
                below->top = box.top;
        }
    _isWhole = _boxes.size() == 1 && _boxes[0] == Whole();
}

}  // namespace engine
