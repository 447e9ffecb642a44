#pragma once
#include "engine/ui/UIWidget.h"

namespace engine {

/// How a box places its children. Cells: by the grid or table on the same object. Scroll: as the content of a scrolling
/// list.
enum class LayoutFlow { None, Row, Column, Stack, Cells, Scroll };
ENUM_NAMES(LayoutFlow, None, Row, Column, Stack, Cells, Scroll)
enum class LayoutAlign { Start, Center, End, Spread };
ENUM_NAMES(LayoutAlign, Start, Center, End, Spread)
/// When a box without a fixed size fills the room in its parent. Usual: across a column, and in a stack. Always: also
/// across a row.
enum class LayoutStretch { Never, Usual, Always };
ENUM_NAMES(LayoutStretch, Never, Usual, Always)

/// Describes one object of a layout: its size and how it places its children. Boxes are arranged again before drawing
/// when a text, a size or the set of visible children has changed. Objects that code has moved, resized or anchored
/// stay as they are.
class LayoutBox final : public Component {
public:
    LayoutFlow flow = LayoutFlow::None;
    Vec2 size;  // 0 to fit the content
    Vec2 minSize;
    Vec2 maxSize;  // 0 for no limit; a width below 0 makes a floating box that much narrower than its parent
    Vec2 padTopLeft, padBottomRight;
    float gap = 0;
    float grow = 0;  // its share of the room that remains in a row or a column
    float scale = 1;
    int lines = 1;                             // number of lines for which a label has room
    LayoutAlign align = LayoutAlign::Center;   // alignment across a row or a column
    LayoutAlign justify = LayoutAlign::Start;  // alignment along a row or a column
    LayoutStretch stretch = LayoutStretch::Never;
    std::optional<UIPivot> at;  // if set, the box floats at this point of its parent and takes no room
    Vec2 offset;
    bool keepsPlace = false;  // keeps its room while it is hidden
    bool fillsScreen = false;
    bool isRoot = false;         // it is the root of a layout
    bool measuresCells = false;  // the cells of the grid are as large as its largest child
    bool wrapsCells = false;     // each line has as many cells as fit
    std::string textKey;         // key of the text that the label on this object shows

    /// Arranges the whole layout of this object now, for code that reads a size right after setting a text.
    static void Refresh(const SceneObject& object);
    /// Arranges the whole layout before the next drawing.
    void Invalidate();
    /// Shows the box with its content larger or smaller, and gives it room accordingly.
    void SetScale(float newScale);
    /// Call this after setting the text of a label in a template, where no event reports the change.
    void ForgetText() { _textSize.reset(); }

    /// Remembers the widget's colour and picture as those of the layout, so that what code changes can be told apart.
    void NoteLook();
    /// The colour that the layout has given; nothing for an object that no layout describes.
    std::optional<base::Color> GivenColor() const { return _givenColor; }
    bool HasGivenPicture() const { return !_givenPicture || *_givenPicture == Picture(); }
    /// The widget's size as a share of the one that the layout has given.
    Vec2 ShareOfGivenSize() const;

    /// The widget on the same object. Grids and tables may have none.
    UIWidget* Widget() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(flow, size, minSize, maxSize, padTopLeft, padBottomRight, gap, grow, scale, lines, align, justify, stretch,
           at, offset, keepsPlace, fillsScreen, isRoot, measuresCells, wrapsCells, textKey, _givenSize, _givenPlace,
           _givenColor, _givenPicture)

private:
    friend class Arranger;

    int Picture() const;
    void OnWidgetResized();
    void OnRepositioned();

    Vec2 _givenSize;                  // size at the last arrangement; differs from the widget's if code has set that
    std::optional<Vec2> _givenPlace;  // the same for the position
    std::optional<base::Color> _givenColor;
    std::optional<int> _givenPicture;
    mutable Ref<UIWidget> _widget;  // cached, because each arrangement needs it many times
    bool _isWaiting = false;
    bool _isWatched = false;

    // For a root: its state when Arranger last checked it
    const SceneObject* _parent = nullptr;
    uint32_t _orderBelow = 0;

    // Measurements
    uint32_t _pass = 0;  // number of the arrangement in which the next two were measured
    std::optional<float> _width;
    std::optional<Vec2> _heightAtWidth;
    std::optional<Vec2> _textSize;  // size of the text without wrapping
    std::vector<Vec2> _cellSizes;   // sizes of the cells when they were last placed, followed by the number of columns
};
DESCRIBED_ONCE(LayoutBox)

}  // namespace engine
