#pragma once
#include "base/Object.h"
#include "engine/layout/LayoutBox.h"

namespace engine {

/// Measures and places layout boxes: first the widths, then the heights, which depend on them. A part of the player.
class Arranger : public base::Object {
public:
    static Arranger& Current();
    Arranger();

    /// Both arrange the whole tree of boxes to which this one belongs.
    void ArrangeNow(LayoutBox& box);
    void ArrangeLater(LayoutBox& box);
    /// Arranges at once if this grid or table has changed since it was last measured.
    void FollowCells(LayoutBox& cells);
    /// Arranges the root again whenever its parent, its descendants or the size of the screen has changed.
    void Watch(LayoutBox& root);
    bool IsArranging() const { return _isArranging; }

private:
    using Boxes = std::vector<LayoutBox*>;
    struct Cells {
        std::vector<SceneObject*> objects;
        std::vector<Vec2> sizes;
        int columns = 0;
        Vec2 pitch;  // distance between the cells of a grid
        Vec2 size;   // size of all cells together
    };

    void Update();
    static LayoutBox& TopOf(LayoutBox& box);
    static bool IsPlacedByParent(const LayoutBox& box);
    static Boxes InFlow(const LayoutBox& box);
    static Vec2 FixedSize(const LayoutBox& box);
    static Vec2 TextSize(LayoutBox& box);
    void BeginMeasuring(LayoutBox& box) const;

    // These sizes are in the parent's units, so they include the box's own scale.
    float Width(LayoutBox& box);
    float WidthIn(LayoutBox& box, float room);
    float Height(LayoutBox& box, float width);
    float ContentWidth(LayoutBox& box);
    float ContentHeight(LayoutBox& box, float width);
    std::vector<float> RowWidths(const LayoutBox& row, const Boxes& children, float room);
    std::vector<float> ColumnHeights(const LayoutBox& column, const Boxes& children, Vec2 room);
    Cells MeasureCells(LayoutBox& box, float room);

    void Place(LayoutBox& box, const Rect& rect);
    void Resize(LayoutBox& box, Vec2 size);
    void PlaceLine(LayoutBox& box, const Rect& room);
    void PlaceOver(LayoutBox& child, const Rect& room);
    void PlaceCells(LayoutBox& box, Vec2 size);
    void PlaceWindow(LayoutBox& window, Vec2 size);

    std::vector<Ref<LayoutBox>> _waiting;
    std::vector<Ref<LayoutBox>> _roots;
    Vec2 _screen;  // size of the screen at the last update, in pixels
    uint32_t _pass = 0;
    bool _isArranging = false;
};

}  // namespace engine
