#pragma once
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIScrollView.h"
#include "ui/table/IUITableViewCell.h"

namespace Diza {

/// A list that has cells only for the rows that can be seen, and uses those that scroll out for the rows that come in.
class UIScrollTableView : public engine::UIScrollView {
public:
    int paddingLeft = 8;
    int paddingRight = 0;
    float paddingTop = 6;  // before the first row
    float paddingBottom = 0;
    bool isPaged = false;  // every row is one window long

    AUITableViewCellSource* CellSourceDelegate() const { return cellSourceDelegate.Get(); }
    void SetCellSourceDelegate(Ref<AUITableViewCellSource> source) { cellSourceDelegate = std::move(source); }
    /// -1 without cells.
    int LastVisibleCellIndex() const { return _lastVisible; }
    /// The parent of the cells; null without a panel.
    engine::UIWidget* ContentView();
    bool isHorizontal() const { return Movement() == engine::ScrollMovement::Horizontal; }

    /// Reads the source anew.
    void Reload(bool keepPosition);
    /// Parks every cell.
    void Clear();
    /// A parked cell, active again; null when there is none.
    IUITableViewCell* DequeueCellWithReuseIdentifier(const std::string& rId);
    void EnqueueReusableCell(IUITableViewCell* cell);
    /// Null for a row that has no cell now.
    IUITableViewCell* GetCellAtIndex(int index) const;

    void ScrollToTop(bool animated = false);
    /// Brings the row as near to the middle as the ends of the list allow.
    void ScrollToIndex(int index, bool animated);
    /// The row that an animated ScrollToIndex is on its way to; -1 once it has arrived or a touch has stopped it.
    int Destination() const;
    void AnimateCellSizeChanged(int index, float newSize, float animationDuration);

    void UpdateScrollbars(bool recalculateBounds) override;
    void OnEnabled() override;
    void OnFrame() override;

    FIELDS_OF(engine::UIScrollView, cellSourceDelegate, paddingLeft, paddingRight, paddingTop, paddingBottom, isPaged)

private:
    struct Row {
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
    void RecalculateCellPositionsAndResizeContainer(int startIndex);
    void UpdateVisibleIndexSet(bool repositionExisting);
    void PositionNewCell(int cellIndex);
    void Park(Row& row);
    void SetCellSize(int index, float size);
    engine::Routine StartAnimateCellSizeChanged(int cellIndex, float newSize, float animationDuration);

    Ref<AUITableViewCellSource> cellSourceDelegate;
    std::vector<Row> _rows;
    std::map<std::string, std::vector<Ref<IUITableViewCell>>> _reusableCells;  // parked, by reuse identifier
    int _firstVisible = -1;
    int _lastVisible = -1;
    Ref<engine::UIWidget> _contentView;
    Vec2 _lastSize;  // of the window
    int _destination = -1;
    Vec3 _destinationPlace;  // where the table's object stands then
    bool _isUpdatingCells = false;
};

}  // namespace Diza
