#pragma once
#include "engine/ui/UIWidget.h"

namespace engine {

/// How a box places its children. Cells: the grid or table beside it does. Scroll: the window of a scrolling list.
enum class LayoutFlow { None, Row, Column, Stack, Cells, Scroll };
ENUM_NAMES(LayoutFlow, None, Row, Column, Stack, Cells, Scroll)
enum class LayoutAlign { Start, Center, End, Spread };
ENUM_NAMES(LayoutAlign, Start, Center, End, Spread)
/// Where a box without a fixed size takes the room that its parent has. Usual: across a column, and over a stack.
/// Always: across a row, too.
enum class LayoutStretch { Never, Usual, Always };
ENUM_NAMES(LayoutStretch, Never, Usual, Always)

/// What a layout leaves on each of its objects: the size it wants and how it places its children. Boxes are arranged
/// again before drawing when a text, a size or the set of shown children has changed. What code has moved, sized or
/// anchored stays as code left it.
class LayoutBox final : public Component {
public:
    LayoutFlow flow = LayoutFlow::None;
    Vec2 size;  // 0: as the content needs
    Vec2 minSize;
    Vec2 maxSize;  // 0: no limit. A floating box with a width below 0 stays so much narrower than its parent
    Vec2 padTopLeft, padBottomRight;
    float gap = 0;
    float grow = 0;  // its share of what a row or a column has left
    float scale = 1;
    int lines = 1;                             // that a label has room for
    LayoutAlign align = LayoutAlign::Center;   // across a row or a column
    LayoutAlign justify = LayoutAlign::Start;  // along it
    LayoutStretch stretch = LayoutStretch::Never;
    std::optional<UIPivot> at;  // it takes no room and stands at this point of its parent
    Vec2 offset;
    bool keepsPlace = false;  // while hidden
    bool fillsScreen = false;
    bool isRoot = false;         // of a layout
    bool measuresCells = false;  // a grid's cells are as large as its largest child
    bool wrapsCells = false;     // as many in a line as fit
    std::string textKey;         // of the fixed text of the label beside it

    /// Arranges the layout that this object belongs to now, for code that reads a size right after setting a text.
    static void Refresh(const SceneObject& object);
    /// Arranges it before the next drawing.
    void Invalidate();
    /// For who writes the label of a template, which tells nobody.
    void ForgetText() { _textSize.reset(); }

    /// The one beside it; a grid or a table may have none.
    UIWidget* Widget() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(flow, size, minSize, maxSize, padTopLeft, padBottomRight, gap, grow, scale, lines, align, justify, stretch,
           at, offset, keepsPlace, fillsScreen, isRoot, measuresCells, wrapsCells, textKey, _givenSize, _givenPlace)

private:
    friend class Arranger;

    void OnWidgetResized();
    void OnRepositioned();

    Vec2 _givenSize;                  // by the last arrangement: a widget of another size was sized by code
    std::optional<Vec2> _givenPlace;  // the same for its position
    mutable Ref<UIWidget> _widget;    // once found: an arrangement asks for it many times
    bool _isWaiting = false;
    bool _isWatched = false;

    // Of a root, when it was last looked at
    const SceneObject* _parent = nullptr;
    uint32_t _orderBelow = 0;

    // Measurements
    uint32_t _pass = 0;  // in which the two below were taken
    std::optional<float> _width;
    std::optional<Vec2> _heightAtWidth;
    std::optional<Vec2> _textSize;  // without line breaks of its own
    std::vector<Vec2> _cellSizes;   // as the grid or table last placed them, and then the number of columns
};
DESCRIBED_ONCE(LayoutBox)

}  // namespace engine
