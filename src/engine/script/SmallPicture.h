#pragma once
#include "engine/drawing/UIGeometry.h"
#include <array>

namespace engine {

/// The screen seen from afar: a grid of cells with the mean colour of all that is really drawn there. So it also shows
/// what no widget tells: figures, the map, and what lies half behind something else. It needs a display.
class SmallPicture {
public:
    static constexpr int Width = 64, Height = 48;

    struct Cell {
        std::array<uint8_t, 3> color{};
        bool isMoving = false;  // an animation, a running time, or a player's id
        bool isSpared = false;  // differences don't count

        bool operator==(const Cell&) const = default;
    };

    /// The last frame. Throws if nothing is drawn.
    static SmallPicture Now();

    /// The bottom row comes first.
    const Cell& At(int x, int y) const { return _cells[y * Width + x]; }
    Cell& At(int x, int y) { return _cells[y * Width + x]; }
    /// Spares the area of a bar, which also shines through the shades of popups. So another button in it changes no
    /// picture.
    void Spare(const SceneObject& bar);
    /// Marks what moves by itself: where it differs from a picture that was taken a moment before.
    void MarkMoving(const SmallPicture& before);
    /// The areas of the screen in which players see a difference. Where something moves, only a large one counts. What
    /// this picture spares doesn't.
    std::vector<Rect> DifferencesTo(const SmallPicture& other) const;

    /// Names the thing on the screen that fills this area best.
    static std::string ThingIn(const Rect& area);

private:
    /// Calls the function for each cell that the box touches.
    void InBox(const Rect& box, const std::function<void(Cell&)>& change);
    bool DiffersAt(int x, int y, const SmallPicture& other) const;
    std::array<int, 3> MeanAround(int x, int y) const;

    std::array<Cell, Width * Height> _cells;
};

}  // namespace engine
