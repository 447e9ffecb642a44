#include "ui/table/UIScrollTableView.h"
#include "engine/Player.h"
#include "engine/animation/springs.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"

namespace Diza {

namespace {

/// Rows up to this distance beyond the end of the window have cells already.
constexpr float LookAhead = 379;
/// The content receives the drags between the cells, so it must lie behind all of them.
constexpr int ContentDepth = -1000;

}  // namespace

engine::UIWidget* UIScrollTableView::ContentView() {
    if (_contentView || !Panel() || Object().IsTemplate()) return _contentView.Get();
    _contentView = engine::UIKit::AddChild<engine::UIWidget>(Object(), "ScrollTableViewContent");
    _contentView->Object().SetSiblingIndex(0);
    _contentView->SetDepth(ContentDepth);
    _contentView->SetPivot(engine::UIPivot::TopLeft);
    _contentView->SetSize(1, 1);
    engine::UIKit::AddCollider(_contentView.Get());
    _contentView->Object().AddComponent<engine::UIDragScrollView>().SetScrollView(this);
    FitContentToWindow();
    return _contentView.Get();
}

void UIScrollTableView::FitContentToWindow() {
    const Vec2 size = Panel()->ViewSize(), center = Panel()->BaseCenter();
    _lastSize = size;
    _contentView->Transform().SetLocalPosition({center.x - size.x / 2, center.y + size.y / 2, 0});
    isHorizontal() ? _contentView->SetHeight(Truncate(size.y)) : _contentView->SetWidth(Truncate(size.x));
}

void UIScrollTableView::OnEnabled() { Reload(false); }

void UIScrollTableView::OnFrame() {
    UIScrollView::OnFrame();
    if (!_contentView || Panel()->ViewSize() == _lastSize) return;
    FitContentToWindow();
    Reload(true);
}

void UIScrollTableView::UpdateScrollbars(bool recalculateBounds) {
    UIScrollView::UpdateScrollbars(recalculateBounds);
    UpdateVisibleIndexSet(false);
}

// Rows

void UIScrollTableView::Reload(bool keepPosition) {
    if (!cellSourceDelegate) return;
    Clear();
    const std::vector<Row> before = std::exchange(_rows, {});
    ReloadData();
    keepPosition ? FollowRows(before) : ResetPosition();
    UpdateVisibleIndexSet(false);
    if (!keepPosition || IsDragging() || CenterOnChild()) return;
    UpdateBounds();  // there may be fewer rows now
    RestrictWithinBounds(true);
}

void UIScrollTableView::FollowRows(const std::vector<Row>& before) {
    const float top = RelativeScrollPosition();
    if (top <= paddingTop) return;
    for (const Row& row : before) {
        if (row.End() <= top || row.id.empty()) continue;
        if (std::ranges::count(_rows, row.id, &Row::id) != 1) continue;  // it has gone, or can't be told from another
        const auto same = std::ranges::find(_rows, row.id, &Row::id);
        const float distance = same->start - row.start;
        return MoveRelative(isHorizontal() ? Vec3(-distance, 0, 0) : Vec3(0, distance, 0));
    }
}

void UIScrollTableView::ReloadData() {
    _rows.assign(static_cast<size_t>(std::max(cellSourceDelegate->GetNumCells(), 0)), {});
    if (_rows.empty()) return;
    for (int i = 0; i < RowCount(); ++i) {
        _rows[i].id = cellSourceDelegate->GetIdForCellAtIndex(i);
        _rows[i].size = isPaged ? ViewLength() : cellSourceDelegate->GetHeightForCellAtIndex(i);
    }
    RecalculateCellPositionsAndResizeContainer(0);
    if (disableDragIfFits && Panel()) SetDragEnabled(_rows.back().End() + paddingBottom > ViewLength());
}

void UIScrollTableView::RecalculateCellPositionsAndResizeContainer(int startIndex) {
    for (int i = startIndex; i < RowCount(); ++i) _rows[i].start = i == 0 ? paddingTop : _rows[i - 1].End();
    engine::UIWidget* content = ContentView();
    if (!content) return;
    const int total = Truncate(_rows.back().End() + paddingBottom);
    isHorizontal() ? content->SetWidth(total) : content->SetHeight(total);
    UpdateBounds();
}

void UIScrollTableView::AnimateCellSizeChanged(int index, float newSize, float animationDuration) {
    if (Object().IsActiveInHierarchy() && animationDuration > 0)
        StartRoutine(StartAnimateCellSizeChanged(index, newSize, animationDuration));
    else
        SetCellSize(index, newSize);
}

engine::Routine UIScrollTableView::StartAnimateCellSizeChanged(int cellIndex, float newSize, float animationDuration) {
    const float oldSize = _rows.at(cellIndex).size;
    // A reload may remove the row meanwhile.
    for (float elapsed = 0; elapsed < animationDuration && cellIndex < RowCount();) {
        elapsed += static_cast<float>(engine::Player::Clock().DeltaTime());
        SetCellSize(cellIndex,
                    elapsed < animationDuration ? Lerp(oldSize, newSize, elapsed / animationDuration) : newSize);
        co_yield engine::EndOfFrame{};
    }
}

void UIScrollTableView::SetCellSize(int index, float size) {
    _rows.at(index).size = size;
    RecalculateCellPositionsAndResizeContainer(index);
    UpdateVisibleIndexSet(true);
}

// Cells

IUITableViewCell* UIScrollTableView::GetCellAtIndex(int index) const {
    return index >= 0 && index < RowCount() ? _rows[index].cell.Get() : nullptr;
}

int UIScrollTableView::LastVisibleCellIndex() const {
    if (_lastWithCell < 0) return -1;
    const float end = RelativeScrollPosition() + ViewLength();
    const auto hidden =
        std::ranges::partition_point(_rows, [end](const Row& row) { return row.start + row.size / 2 <= end; });
    return static_cast<int>(hidden - _rows.begin()) - 1;
}

void UIScrollTableView::Clear() {
    for (int i = std::max(_firstWithCell, 0); i <= _lastWithCell; ++i) Park(_rows.at(i));
    _firstWithCell = _lastWithCell = -1;
}

void UIScrollTableView::Park(Row& row) {
    IUITableViewCell* cell = std::exchange(row.cell, nullptr).Get();
    EnqueueReusableCell(cell);
    if (cell && cell->Widget()) cell->Widget()->Object().SetActive(false);
}

void UIScrollTableView::EnqueueReusableCell(IUITableViewCell* cell) {
    if (!cell) return;
    auto& parked = _reusableCells[cell->ReuseIdentifier()];
    if (std::find(parked.begin(), parked.end(), cell) == parked.end()) parked.emplace_back(cell);
}

IUITableViewCell* UIScrollTableView::DequeueCellWithReuseIdentifier(const std::string& rId) {
    auto& parked = _reusableCells[rId];
    std::erase(parked, nullptr);
    if (parked.empty()) return nullptr;
    IUITableViewCell* cell = parked.front().Get();
    parked.erase(parked.begin());
    Ref(cell->Widget())->Object().SetActive(true);
    return cell;
}

void UIScrollTableView::UpdateVisibleIndexSet(bool repositionExisting) {
    if (_isUpdatingCells || _rows.empty() || !cellSourceDelegate) return;
    _isUpdatingCells = true;
    const Scope done([this] { _isUpdatingCells = false; });

    const float from = RelativeScrollPosition(), to = from + ViewLength() + LookAhead;
    const auto count = [this](auto isBefore) {
        return static_cast<int>(std::ranges::partition_point(_rows, isBefore) - _rows.begin());
    };
    const int firstSeen = std::min(count([from](const Row& row) { return row.End() < from; }), RowCount() - 1);
    const int first = std::max(firstSeen - 1, 0);
    const int last = std::max(count([to](const Row& row) { return row.start <= to; }) - 1, 0);

    for (int i = std::max(_firstWithCell, 0); i <= _lastWithCell; ++i)
        if (i < first || i > last) Park(_rows[i]);
    _firstWithCell = first;
    _lastWithCell = last;

    for (int i = first; i <= _lastWithCell; ++i) {
        const bool isNew = !_rows[i].cell;
        if (isNew) {
            IUITableViewCell* cell = cellSourceDelegate->GetCellAtIndex(*this, i);
            if (!cell) return;        // The next pass asks the source again.
            if (i > _lastWithCell) {  // The source has reloaded the table.
                Row stray{.cell = cell};
                return Park(stray);
            }
            _rows[i].cell = cell;
        }
        if (isNew || repositionExisting) PositionNewCell(i);
    }
}

void UIScrollTableView::PositionNewCell(int cellIndex) {
    const Row row = _rows[cellIndex];
    engine::UIWidget* content = ContentView();
    if (!row.cell || !content) return;
    const Ref<engine::UIWidget> widget = row.cell->Widget();
    widget->Object().SetActive(true);
    if (widget->Object().Parent() != &content->Object()) {
        widget->Object().SetParent(&content->Object(), engine::Keep::Local);
        // Panels would notice the new parent at the next drawing, but a tap may come before that.
        for (engine::UIRect* rect : widget->Object().GetAllInChildren<engine::UIRect>()) rect->ParentChanged();
    }
    widget->Transform().SetLocalScale(Vec3::One);
    const auto width = static_cast<float>(content->Width() - paddingLeft - paddingRight);
    const auto height = static_cast<float>(content->Height());
    const std::pair sizeBefore(widget->Width(), widget->Height());
    if (isHorizontal())
        widget->SetRect(row.start, paddingTop - height, row.size, height - paddingBottom - paddingTop);
    else
        widget->SetRect(static_cast<float>(paddingLeft), -row.End(), width, row.size);
    // Parts that still stand at the cell's old edges would be counted as content to scroll to.
    if (sizeBefore != std::pair(widget->Width(), widget->Height())) engine::LayoutBox::Refresh(widget->Object());
}

// Scrolling

float UIScrollTableView::ViewLength() const {
    if (!Panel()) return 0;
    return isHorizontal() ? Panel()->Width() : Panel()->Height();
}

float UIScrollTableView::RelativeScrollPosition() const {
    if (!Panel() || !_contentView) return 0;
    const Vec3 corner = Panel()->LocalCorners()[1] - _contentView->Transform().LocalPosition();
    return isHorizontal() ? corner.x : -corner.y;
}

void UIScrollTableView::Halt() {
    StopSpring();
    SetCurrentMomentum({});
    SetWaitingScroll(0);
}

void UIScrollTableView::ScrollToTop(bool) {
    Halt();
    ResetPosition();
}

void UIScrollTableView::ScrollToIndex(int index, bool animated) {
    if (_rows.empty()) return;
    const float furthest = _rows.back().End() + paddingBottom - ViewLength();
    if (furthest < 0) return;
    Halt();

    const Row& row = _rows[std::clamp(index, 0, RowCount() - 1)];
    const float distance =
        std::clamp(row.start + (row.size - ViewLength()) / 2, 0.0f, furthest) - RelativeScrollPosition();
    const Vec3 move = isHorizontal() ? Vec3(-distance, 0, 0) : Vec3(0, distance, 0);
    if (!animated) return MoveRelative(move);
    _destination = index;
    _destinationPlace = Transform().LocalPosition() + move;
    engine::PanelSpring::Begin(Object(), _destinationPlace, 3);
}

int UIScrollTableView::Destination() const {
    const auto* spring = Object().Get<engine::PanelSpring>();
    return spring && spring->IsEnabled() && spring->target == _destinationPlace ? _destination : -1;
}

}  // namespace Diza
