#pragma once
#include "base/Object.h"
#include "engine/layout/LayoutBox.h"

namespace engine {

/// Measures and places layout boxes: widths first, then the heights that follow from them. A part of the player.
class Arranger : public base::Object {
public:
    static Arranger& Current();
    Arranger();

    /// Both take the whole tree of boxes that this one stands in.
    void ArrangeNow(LayoutBox& box);
    void ArrangeLater(LayoutBox& box);
    /// At once, if anything has changed since this grid or table was last measured.
    void FollowCells(LayoutBox& cells);
    /// A root is arranged again when it gets another parent, other children or another screen.
    void Watch(LayoutBox& root);
    bool IsArranging() const { return _isArranging; }

private:
    using Boxes = std::vector<LayoutBox*>;
    struct Cells {
        std::vector<SceneObject*> objects;
        std::vector<Vec2> sizes;
        int columns = 0;
        Vec2 pitch;  // of a grid
        Vec2 size;   // of all
    };

    void Update();
    static LayoutBox& TopOf(LayoutBox& box);
    static bool IsPlacedByParent(const LayoutBox& box);
    static Boxes InFlow(const LayoutBox& box);
    static Vec2 FixedSize(const LayoutBox& box);
    static Vec2 TextSize(LayoutBox& box);
    void BeginMeasuring(LayoutBox& box) const;

    // Sizes are in the parent's units: a box's own scale is part of them.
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
    Vec2 _screen;  // in pixels, at the last update
    uint32_t _pass = 0;
    bool _isArranging = false;
};

}  // namespace engine
