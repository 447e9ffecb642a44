#pragma once
#include "base/Event.h"
#include "engine/ui/UIWidget.h"
#include <functional>

namespace engine {

enum class GridArrangement { Horizontal, Vertical, CellSnap };
ENUM_NAMES(GridArrangement, Horizontal, Vertical, CellSnap)
/// ByName sorts by the children's names, ByFunction by the function set with SetCompare.
enum class LayoutOrder { BySibling, ByName, ByFunction };
ENUM_NAMES(LayoutOrder, BySibling, ByName, ByFunction)

/// The base of grids and tables. It decides which children they arrange, in which order, and when.
class UILayout : public Component {
public:
    /// Sorts the children ByFunction. `compare` returns a number below 0 when its first argument comes first.
    void SetCompare(std::function<int(const SceneObject&, const SceneObject&)> compare);
    LayoutOrder Order() const { return order; }
    void SetOrder(LayoutOrder value) { order = value; }
    bool HidesInactive() const { return hideInactive; }

    /// The children that are arranged, in their order.
    std::vector<SceneObject*> Children() const;
    virtual void Reposition() = 0;
    /// Arranges the children once, before the next drawing.
    void RepositionLater();

    /// Raised after each arrangement.
    Event<> repositioned;

    void OnStarted() override;

    FIELDS(order, hideInactive)

protected:
    /// Subclasses call this at the end of each Reposition.
    void Repositioned();

private:
    friend class LayoutStep;

    LayoutOrder order = LayoutOrder::BySibling;
    bool hideInactive = true;
    std::function<int(const SceneObject&, const SceneObject&)> _compare;
    bool _isWaiting = false;
};
DESCRIBED_ONCE(UILayout)

/// Arranges its children in cells of equal size.
class UIGrid : public UILayout {
public:
    GridArrangement Arrangement() const { return arrangement; }
    void SetArrangement(GridArrangement value) { arrangement = value; }
    float CellWidth() const { return cellWidth; }
    void SetCellWidth(float width) { cellWidth = width; }
    float CellHeight() const { return cellHeight; }
    void SetCellHeight(float height) { cellHeight = height; }
    /// The most cells in a line; with 0 all cells are in one line.
    int MaxPerLine() const { return maxPerLine; }
    void SetMaxPerLine(int count) { maxPerLine = count; }
    UIPivot Pivot() const { return pivot; }
    void SetPivot(UIPivot value) { pivot = value; }
    /// In a smooth grid the children glide to their cells instead of jumping.
    bool IsSmooth() const { return isSmooth; }
    void SetSmooth(bool smooth) { isSmooth = smooth; }

    void Reposition() override;
    void OnStarted() override;

    FIELDS_OF(UILayout, arrangement, cellWidth, cellHeight, maxPerLine, pivot, isSmooth)

protected:
    /// Moves each child to its cell.
    virtual void ResetPosition(const std::vector<SceneObject*>& children);

private:
    GridArrangement arrangement = GridArrangement::Horizontal;
    float cellWidth = 200;
    float cellHeight = 200;
    int maxPerLine = 0;
    UIPivot pivot = UIPivot::TopLeft;
    bool isSmooth = false;
    bool _hasStarted = false;  // before the start, children jump even in a smooth grid
};
DESCRIBED_ONCE(UIGrid)

}  // namespace engine
