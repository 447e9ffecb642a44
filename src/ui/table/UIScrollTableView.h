#pragma once
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIScrollView.h"
#include "ui/table/IUITableViewCell.h"

namespace Diza {

/// A list that has cells only for the visible rows. Cells that scroll out are reused for the rows that come in.
class UIScrollTableView : public engine::UIScrollView {
public:
    int paddingLeft = 8;
    int paddingRight = 0;
    float paddingTop = 6;  // in front of the first row
    float paddingBottom = 0;
    bool isPaged = false;  // whether every row is as long as the window

    AUITableViewCellSource* CellSourceDelegate() const { return cellSourceDelegate.Get(); }
    void SetCellSourceDelegate(Ref<AUITableViewCellSource> source) { cellSourceDelegate = std::move(source); }
    /// The last row of which at least half is in the window; -1 when there are no cells.
    int LastVisibleCellIndex() const;
    /// The parent of the cells; null without a panel.
    engine::UIWidget* ContentView();
    bool isHorizontal() const { return Movement() == engine::ScrollMovement::Horizontal; }

    /// Rebuilds the table from its source. With `keepPosition`, the rows that the player reads stay where they are,
    /// while a list that stands at its start shows what is new there.
    void Reload(bool keepPosition);
    /// Parks every cell for reuse.
    void Clear();
    /// Returns a parked cell, active again, or null when there is none.
    IUITableViewCell* DequeueCellWithReuseIdentifier(const std::string& rId);
    void EnqueueReusableCell(IUITableViewCell* cell);
    /// Returns null for a row that has no cell now.
    IUITableViewCell* GetCellAtIndex(int index) const;

    void ScrollToTop(bool animated = false);
    /// Scrolls the row as near to the middle as the ends of the list allow.
    void ScrollToIndex(int index, bool animated);
    /// The target row of an animated ScrollToIndex; -1 once it has arrived or a touch has stopped it.
    int Destination() const;
    void AnimateCellSizeChanged(int index, float newSize, float animationDuration);

    void UpdateScrollbars(bool recalculateBounds) override;
    void OnEnabled() override;
    void OnFrame() override;

    FIELDS_OF(engine::UIScrollView, cellSourceDelegate, paddingLeft, paddingRight, paddingTop, paddingBottom, isPaged)

private:
    struct Row {
        std::string id;
        float size = 0;
        float start = 0;  // from the content's top or left edge
        Ref<IUITableViewCell> cell;

        float End() const { return start + size; }
    };

    int RowCount() const { return static_cast<int>(_rows.size()); }
    float ViewLength() const;
    float RelativeScrollPosition() const;
    void FitContentToWindow();
    void Halt();

    void ReloadData();
    /// Moves the content by as much as the first visible row that is still listed has moved in it.
    void FollowRows(const std::vector<Row>& before);
    void RecalculateCellPositionsAndResizeContainer(int startIndex);
    void UpdateVisibleIndexSet(bool repositionExisting);
    void PositionNewCell(int cellIndex);
    void Park(Row& row);
    void SetCellSize(int index, float size);
    engine::Routine StartAnimateCellSizeChanged(int cellIndex, float newSize, float animationDuration);

    Ref<AUITableViewCellSource> cellSourceDelegate;
    std::vector<Row> _rows;
    std::map<std::string, std::vector<Ref<IUITableViewCell>>> _reusableCells;  // parked, by reuse identifier
    int _firstWithCell = -1;
    int _lastWithCell = -1;
    Ref<engine::UIWidget> _contentView;
    Vec2 _lastSize;  // the size of the window
    int _destination = -1;
    Vec3 _destinationPlace;  // the position of the table's object at the destination
    bool _isUpdatingCells = false;
};

}  // namespace Diza
