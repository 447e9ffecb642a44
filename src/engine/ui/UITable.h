#pragma once
#include "engine/ui/UIGrid.h"

namespace engine {

enum class TableDirection { Down, Up };
ENUM_NAMES(TableDirection, Down, Up)

/// Arranges children of any size in columns. Each column is as wide and each row as high as its largest child.
class UITable : public UILayout {
public:
    /// With 0 columns all children stand in one row.
    int Columns() const { return columns; }
    void SetColumns(int count) { columns = count; }
    TableDirection Direction() const { return direction; }
    void SetDirection(TableDirection value) { direction = value; }
    /// The space around each child.
    Vec2 Padding() const { return padding; }
    void SetPadding(Vec2 value) { padding = value; }
    /// The position of the children within their cells.
    void SetCellAlignment(UIPivot value) { cellAlignment = value; }
    UIPivot Pivot() const { return pivot; }
    void SetPivot(UIPivot value) { pivot = value; }

    void Reposition() override;

    FIELDS_OF(UILayout, columns, direction, padding, cellAlignment, pivot)

protected:
    /// Moves each child to its place.
    virtual void RepositionVariableSize(const std::vector<SceneObject*>& children);

private:
    int columns = 0;
    TableDirection direction = TableDirection::Down;
    Vec2 padding;
    UIPivot cellAlignment = UIPivot::TopLeft;
    UIPivot pivot = UIPivot::TopLeft;
};
DESCRIBED_ONCE(UITable)

}  // namespace engine
