#include "engine/layout/Arranger.h"
#include "base/Guard.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/drawing/Graphics.h"
#include "engine/ui/LayoutStep.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UITable.h"

namespace engine {
namespace {

constexpr float ParagraphWidth = 440;  // greatest width of wrapped text, unless something else determines it

// Sizes are rounded to even numbers. Centres and edges are then whole units, which keeps letters sharp.
float EvenUp(float length) { return std::ceil(length / 2 - 0.001f) * 2; }
float EvenDown(float length) { return std::floor(length / 2 + 0.001f) * 2; }

float Sum(const std::vector<float>& lengths) { return std::accumulate(lengths.begin(), lengths.end(), 0.0f); }
float Gaps(const LayoutBox& box, size_t count) { return count > 1 ? box.gap * static_cast<float>(count - 1) : 0; }
Vec2 Padding(const LayoutBox& box) { return box.padTopLeft + box.padBottomRight; }
float Limited(float length, float min, float max) { return std::max(max > 0 ? std::min(length, max) : length, min); }
float ShareOf(LayoutAlign align) { return align == LayoutAlign::Start ? 0 : align == LayoutAlign::End ? 1 : 0.5f; }
Vec2 SizeOf(const UIWidget& widget) {
    return {static_cast<float>(widget.Width()), static_cast<float>(widget.Height())};
}
Rect RectAt(float left, float top, Vec2 size) { return {left, top - size.y, left + size.x, top}; }

UILabel* ParagraphOf(const LayoutBox& box) {
    auto* label = dynamic_cast<UILabel*>(box.Widget());
    return label && label->Overflow() == LabelOverflow::GrowHeight ? label : nullptr;
}

/// The axes on which the widget is anchored. The layout doesn't change its position and size on those.
struct AnchoredAxes {
    bool x = false;
    bool y = false;

    explicit AnchoredAxes(const LayoutBox& box) {
        if (const auto* widget = box.Widget()) {
            x = widget->leftAnchor.target || widget->rightAnchor.target;
            y = widget->bottomAnchor.target || widget->topAnchor.target;
        }
    }
    /// Returns `anchored` on the anchored axes and `free` on the others.
    Vec2 Pick(Vec2 anchored, Vec2 free) const { return {x ? anchored.x : free.x, y ? anchored.y : free.y}; }
    bool Leaves(LayoutFlow flow) const { return flow == LayoutFlow::Row ? x : flow == LayoutFlow::Column ? y : x && y; }
};

bool ScrollsDown(const LayoutBox& window) { return window.Get<UIScrollView>()->CanMoveVertically(); }

}  // namespace

Arranger& Arranger::Current() { return Player::Current().Part<Arranger>(); }

Arranger::Arranger() { LayoutStep::Current().arranging.Add(this, &Arranger::Update); }

void Arranger::Watch(LayoutBox& root) {
    if (!std::exchange(root._isWatched, true)) _roots.emplace_back(root);
}

void Arranger::ArrangeLater(LayoutBox& box) {
    if (_isArranging) return;
    LayoutBox& top = TopOf(box);
    if (!std::exchange(top._isWaiting, true)) _waiting.emplace_back(top);
}

/// Arranges at once, because code that repositions a grid usually reads the positions of the cells next.
void Arranger::FollowCells(LayoutBox& cells) {
    if (_isArranging) return;
    const size_t known = cells._cellSizes.empty() ? 0 : cells._cellSizes.size() - 1;
    if (TopOf(cells)._isWaiting || cells.Get<UILayout>()->Children().size() != known) ArrangeNow(cells);
}

void Arranger::Update() {
    const Vec2 screen(static_cast<float>(Graphics::ScreenWidth()), static_cast<float>(Graphics::ScreenHeight()));
    const bool isNewScreen = std::exchange(_screen, screen) != screen;
    std::erase_if(_roots, [&](const Ref<LayoutBox>& known) {
        LayoutBox* root = known.Get();
        if (!root) return true;
        if (!root->IsActiveAndEnabled()) return std::exchange(root->_isWatched, false);
        const SceneObject* parent = root->Object().Parent();
        const uint32_t order = root->Transform().OrderBelow();
        if (isNewScreen)
            for (LayoutBox* box : root->Object().GetAllInChildren<LayoutBox>(Search::All)) box->_textSize.reset();
        if (isNewScreen || parent != root->_parent || order != root->_orderBelow) ArrangeLater(*root);
        root->_parent = parent;
        root->_orderBelow = order;
        return false;
    });
    // Since they were added, many of these boxes may have been moved below a common parent, which is then arranged
    // once.
    std::vector<Ref<LayoutBox>> tops;
    for (const Ref<LayoutBox>& box : std::exchange(_waiting, {}))
        if (box && std::exchange(box->_isWaiting, false) && box->IsActiveAndEnabled())
            if (const Ref<LayoutBox> top(TopOf(*box)); std::ranges::find(tops, top) == tops.end()) tops.push_back(top);
    for (const Ref<LayoutBox>& top : tops)
        if (top) Errors::Try(top.Get(), [&] { ArrangeNow(*top); });
}

void Arranger::ArrangeNow(LayoutBox& box) {
    if (std::exchange(_isArranging, true)) return;
    const Scope end([this] { _isArranging = false; });
    ++_pass;
    LayoutBox& top = TopOf(box);
    top._isWaiting = false;
    const float width = Width(top);
    Resize(top, {width, Height(top, width)});
}

// Which boxes are placed by their parent

LayoutBox& Arranger::TopOf(LayoutBox& box) {
    LayoutBox* top = &box;
    while (IsPlacedByParent(*top)) top = top->Object().Parent()->Get<LayoutBox>();
    return *top;
}

/// True for a view that code has added to a row or another box, unless code has also given it a position.
bool Arranger::IsPlacedByParent(const LayoutBox& box) {
    const SceneObject* parent = box.Object().Parent();
    const auto* above = parent ? parent->Get<LayoutBox>() : nullptr;
    if (!above || above->flow == LayoutFlow::None) return false;
    return above->flow == LayoutFlow::Cells || box.flow == LayoutFlow::Scroll || box._givenPlace ||
           box.Transform().LocalPosition().XY() == Vec2();
}

Arranger::Boxes Arranger::InFlow(const LayoutBox& box) {
    Boxes children;
    for (const SceneObject* object : box.Object().Children()) {
        auto* child = object->Get<LayoutBox>();
        if (child && (object->IsActive() || child->keepsPlace) && !child->at && !child->fillsScreen &&
            IsPlacedByParent(*child) && !AnchoredAxes(*child).Leaves(box.flow))
            children.push_back(child);
    }
    return children;
}

// Measuring

/// Returns the size in the box's own units, with 0 on an axis without a fixed size.
Vec2 Arranger::FixedSize(const LayoutBox& box) {
    if (box.fillsScreen) {
        const UIRoot* root = box.Object().GetInParents<UIRoot>(Search::All);
        if (!root) root = UIRoot::First();
        if (root) {  // rounded up, since a part of the outermost pixels would otherwise stay uncovered
            const float pixel = root->PixelSizeAdjustment();
            return {EvenUp(static_cast<float>(Graphics::ScreenWidth()) * pixel - 0.1f),
                    EvenUp(static_cast<float>(Graphics::ScreenHeight()) * pixel - 0.1f)};
        }
        return {UIRoot::MinimumWidth, UIRoot::MinimumHeight};
    }
    const auto* widget = box.Widget();
    if (!widget || box._givenSize == Vec2()) return box.size;
    const Vec2 now = AnchoredAxes(box).Pick(box._givenSize, SizeOf(*widget));
    return {now.x != box._givenSize.x ? now.x : box.size.x,
            now.y != box._givenSize.y && !ParagraphOf(box) ? now.y : box.size.y};
}

Vec2 Arranger::TextSize(LayoutBox& box) {
    if (!box._textSize) {
        const TextLayout text = box.Get<UILabel>()->Measure(0);
        box._textSize = Vec2(std::ceil(text.Width() * 1.02f) + 2,
                             std::ceil(text.LineHeight() * static_cast<float>(std::max(text.Lines(), box.lines))) + 2);
    }
    return *box._textSize;
}

void Arranger::BeginMeasuring(LayoutBox& box) const {
    if (std::exchange(box._pass, _pass) == _pass) return;
    box._width.reset();
    box._heightAtWidth.reset();
}

float Arranger::Width(LayoutBox& box) {
    BeginMeasuring(box);
    if (!box._width) {
        const float fixed = FixedSize(box).x;
        box._width =
            box.scale *
            (fixed > 0 ? fixed : Limited(EvenUp(ContentWidth(box) + Padding(box).x), box.minSize.x, box.maxSize.x));
    }
    return *box._width;
}

/// Returns the width of a child in a column or a stack.
float Arranger::WidthIn(LayoutBox& box, float room) {
    if (FixedSize(box).x > 0) return Width(box);
    const bool stretches = box.stretch != LayoutStretch::Never && !box.at;
    return Limited(stretches ? room : std::min(Width(box), room), box.minSize.x * box.scale, box.maxSize.x * box.scale);
}

float Arranger::Height(LayoutBox& box, float width) {
    BeginMeasuring(box);
    if (!box._heightAtWidth || box._heightAtWidth->y != width) {
        float height = FixedSize(box).y;
        if (height <= 0)
            height = Limited(EvenUp(ContentHeight(box, width / box.scale - Padding(box).x) + Padding(box).y),
                             box.minSize.y, box.maxSize.y);
        box._heightAtWidth = Vec2(height * box.scale, width);
    }
    return box._heightAtWidth->x;
}

float Arranger::ContentWidth(LayoutBox& box) {
    if (box.Get<UILabel>()) return ParagraphOf(box) ? std::min(TextSize(box).x, ParagraphWidth) : TextSize(box).x;
    if (box.flow == LayoutFlow::None || (box.flow == LayoutFlow::Scroll && !ScrollsDown(box))) return 0;
    if (box.flow == LayoutFlow::Cells) return MeasureCells(box, 0).size.x;
    const Boxes children = InFlow(box);
    float width = 0;
    for (LayoutBox* child : children)
        width = box.flow == LayoutFlow::Row ? width + Width(*child) : std::max(width, Width(*child));
    return box.flow == LayoutFlow::Row ? width + Gaps(box, children.size()) : width;
}

float Arranger::ContentHeight(LayoutBox& box, float width) {
    if (const UILabel* paragraph = ParagraphOf(box))
        return std::ceil(std::round(width) == SizeOf(*paragraph).x ? paragraph->PrintedSize().y
                                                                   : paragraph->Measure(std::round(width)).Height());
    if (box.Get<UILabel>()) return TextSize(box).y;
    if (box.flow == LayoutFlow::None) return 0;
    if (box.flow == LayoutFlow::Cells) return MeasureCells(box, width).size.y;
    // A list that scrolls down takes the height of its content only if it has a maximum height.
    if (box.flow == LayoutFlow::Scroll && ScrollsDown(box) && box.Object().Parent()->Get<LayoutBox>()->maxSize.y == 0)
        return 0;
    const Boxes children = InFlow(box);
    const std::vector<float> widths =
        box.flow == LayoutFlow::Row ? RowWidths(box, children, width) : std::vector<float>();
    float height = 0;
    for (size_t i = 0; i < children.size(); ++i) {
        LayoutBox& child = *children[i];
        const bool isEndless = box.flow == LayoutFlow::Scroll && !ScrollsDown(box);
        const float own = Height(child, !widths.empty() ? widths[i] : isEndless ? Width(child) : WidthIn(child, width));
        height = box.flow == LayoutFlow::Column ? height + own : std::max(height, own);
    }
    return box.flow == LayoutFlow::Column ? height + Gaps(box, children.size()) : height;
}

/// Children with `grow` share the remaining width. If there is too little room, texts and containers shrink.
std::vector<float> Arranger::RowWidths(const LayoutBox& row, const Boxes& children, float room) {
    const auto grows = [](const LayoutBox& child) { return child.grow > 0 && FixedSize(child).x <= 0; };
    const auto yields = [&](const LayoutBox& child) {
        return !grows(child) && child.stretch != LayoutStretch::Never && FixedSize(child).x <= 0;
    };
    std::vector<float> widths;
    float shares = 0, yielding = 0;
    for (LayoutBox* child : children) {
        widths.push_back(grows(*child) ? 0 : Width(*child));
        if (grows(*child)) shares += child->grow;
        if (yields(*child)) yielding += widths.back();
    }
    const float left = room - Sum(widths) - Gaps(row, children.size());
    for (size_t i = 0; i < children.size(); ++i) {
        const LayoutBox& child = *children[i];
        if (grows(child))
            widths[i] = Limited(EvenDown(left * child.grow / shares), child.minSize.x, child.maxSize.x);
        else if (left < 0 && yielding > 0 && yields(child))
            widths[i] = std::max(EvenDown(widths[i] + left * widths[i] / yielding), child.minSize.x);
    }
    return widths;
}

/// Children with `grow` share the remaining height, in addition to their own.
std::vector<float> Arranger::ColumnHeights(const LayoutBox& column, const Boxes& children, Vec2 room) {
    const auto share = [](const LayoutBox& child) { return FixedSize(child).y > 0 ? 0 : child.grow; };
    std::vector<float> heights;
    float shares = 0;
    for (LayoutBox* child : children) {
        heights.push_back(Height(*child, WidthIn(*child, room.x)));
        shares += share(*child);
    }
    const float left = room.y - Sum(heights) - Gaps(column, children.size());
    for (size_t i = 0; i < children.size(); ++i)
        if (const LayoutBox& child = *children[i]; share(child) > 0)
            heights[i] = Limited(EvenDown(heights[i] + left * child.grow / shares), child.minSize.y, child.maxSize.y);
    return heights;
}

/// A `room` of 0 means that the width isn't known yet. Children then keep their own width, and cells that wrap form one
/// column.
Arranger::Cells Arranger::MeasureCells(LayoutBox& box, float room) {
    const auto* grid = box.Get<UIGrid>();
    const auto* table = box.Get<UITable>();
    Cells cells{.objects = box.Get<UILayout>()->Children()};
    const int count = static_cast<int>(cells.objects.size());
    if (count == 0) return cells;
    cells.columns = grid ? grid->MaxPerLine() : table->Columns();
    if (grid && grid->Arrangement() == GridArrangement::Vertical)
        cells.columns = cells.columns > 0 ? (count + cells.columns - 1) / cells.columns : 1;
    const Vec2 gap = grid ? Vec2(box.gap, box.gap) : table->Padding() * 2;

    const bool isList = cells.columns == 1 && !box.wrapsCells && room > 0;
    Vec2 largest;
    for (SceneObject* object : cells.objects) {
        Vec2 size;
        if (auto* child = object->Get<LayoutBox>()) {
            size.x = isList ? WidthIn(*child, room - (grid ? 0 : gap.x)) : Width(*child);
            size.y = Height(*child, size.x);
        } else {
            size = Scale(UIKit::BoundsOf(*object, *object).Size(), object->Transform().LocalScale()).XY();
        }
        cells.sizes.push_back(size);
        largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
    }
    cells.pitch = grid && !box.measuresCells ? Vec2(grid->CellWidth(), grid->CellHeight()) : largest + gap;
    if (box.wrapsCells) cells.columns = std::max(1, static_cast<int>((room + gap.x) / std::max(cells.pitch.x, 1.0f)));
    const int columns = cells.columns > 0 ? std::min(cells.columns, count) : count, rows = (count - 1) / columns + 1;

    std::vector<float> widths(columns), heights(rows);
    for (int i = 0; i < count; ++i) {
        const Vec2 size = grid ? cells.pitch : cells.sizes[i] + gap;
        widths[i % columns] = std::max(widths[i % columns], size.x);
        heights[i / columns] = std::max(heights[i / columns], size.y);
    }
    cells.size = Vec2(Sum(widths), Sum(heights)) - (box.measuresCells ? gap : Vec2());
    return cells;
}

// Placing

/// `rect` is in the parent's space.
void Arranger::Place(LayoutBox& box, const Rect& rect) {
    const Vec2 size(rect.Width(), rect.Height());
    if (box.flow == LayoutFlow::Scroll) return PlaceWindow(box, size);
    Resize(box, size);
    const auto* widget = box.Widget();
    const auto* grid = widget ? nullptr : box.Get<UIGrid>();
    const Vec2 pivot = PlaceOf(widget ? widget->Pivot() : grid ? grid->Pivot() : box.Get<UITable>()->Pivot());
    Vec2 place(std::round(rect.left) + std::round(size.x) * pivot.x + box.offset.x,
               std::round(rect.top) - std::round(size.y) * (1 - pivot.y) + box.offset.y);
    if (!widget)  // the origin of a grid or a table is inside its padding
        place += Vec2(box.padTopLeft.x - Padding(box).x * pivot.x, box.padBottomRight.y - Padding(box).y * pivot.y) *
                 box.scale;
    if (grid) {  // the pivot of a grid refers to the centres of the outer cells
        const float gap = box.measuresCells ? box.gap : 0;
        place += Vec2((grid->CellWidth() - gap) * (0.5f - pivot.x), (grid->CellHeight() - gap) * (0.5f - pivot.y));
    }
    const Vec3 now = box.Transform().LocalPosition();
    const bool isHandedOver = box.isRoot && now.XY() == Vec2();  // code adds views at the origin of their new parent
    const AnchoredAxes anchored(box);
    const Vec2 given = box._givenPlace.value_or(Vec2());
    if (anchored.Pick(given, now.XY()) != given && !isHandedOver) return;
    place = anchored.Pick(now.XY(), place);
    box._givenPlace = place;
    if (now.XY() != place) box.Transform().SetLocalPosition({place.x, place.y, now.z});
}

/// Sets the size of the box, and arranges its children.
void Arranger::Resize(LayoutBox& box, Vec2 size) {
    size = size * (1 / box.scale);
    if (box.flow == LayoutFlow::Cells) return PlaceCells(box, size - Padding(box));
    auto* widget = box.Widget();
    if (!widget) return;
    const Vec2 before = SizeOf(*widget), given = box._givenSize;
    const bool isNew = given == Vec2() || box.fillsScreen;
    size = AnchoredAxes(box).Pick(before, size);
    widget->SetSize(RoundToInt(size.x), RoundToInt(size.y));
    box._givenSize = {isNew || before.x == given.x ? SizeOf(*widget).x : given.x,
                      isNew || before.y == given.y ? SizeOf(*widget).y : given.y};
    if (box.flow == LayoutFlow::None) return;

    const Corners corners = widget->LocalCorners();
    const Rect whole{corners[0].x, corners[0].y, corners[2].x, corners[2].y};
    const Rect room{whole.left + box.padTopLeft.x, whole.bottom + box.padBottomRight.y,
                    whole.right - box.padBottomRight.x, whole.top - box.padTopLeft.y};
    if (box.flow != LayoutFlow::Stack) PlaceLine(box, room);
    for (const SceneObject* object : box.Object().Children()) {
        auto* child = object->Get<LayoutBox>();
        if (!child || !IsPlacedByParent(*child)) continue;
        const bool isShown = object->IsActive() || child->keepsPlace;
        if (!isShown && !object->IsTemplate()) continue;  // hidden children keep the size from their template
        if (box.flow == LayoutFlow::Stack)
            PlaceOver(*child, room);
        else if (child->at || child->fillsScreen || !isShown || AnchoredAxes(*child).Leaves(box.flow))
            PlaceOver(*child, whole);
    }
}

void Arranger::PlaceLine(LayoutBox& box, const Rect& room) {
    const Boxes children = InFlow(box);
    const bool isRow = box.flow == LayoutFlow::Row;
    const std::vector<float> lengths =
        isRow ? RowWidths(box, children, room.Width()) : ColumnHeights(box, children, {room.Width(), room.Height()});
    const float left = (isRow ? room.Width() : room.Height()) - Sum(lengths) - Gaps(box, children.size());
    const bool spreads = box.justify == LayoutAlign::Spread && children.size() > 1 && left > 0;
    const float gap = box.gap + (spreads ? left / static_cast<float>(children.size() - 1) : 0);
    float along = spreads ? 0 : left * ShareOf(box.justify);
    for (size_t i = 0; i < children.size(); ++i) {
        LayoutBox& child = *children[i];
        if (isRow) {
            const bool fills = child.stretch == LayoutStretch::Always && FixedSize(child).y <= 0;
            const Vec2 size(lengths[i], fills ? room.Height() : Height(child, lengths[i]));
            Place(child, RectAt(room.left + along, room.top - (room.Height() - size.y) * ShareOf(box.align), size));
        } else {
            const Vec2 size(WidthIn(child, room.Width()), lengths[i]);
            Place(child, RectAt(room.left + (room.Width() - size.x) * ShareOf(box.align), room.top - along, size));
        }
        along += lengths[i] + gap;
    }
}

void Arranger::PlaceOver(LayoutBox& child, const Rect& room) {
    float width = child.at ? Width(child) : WidthIn(child, room.Width());
    if (child.maxSize.x < 0) width = std::min(width, room.Width() + child.maxSize.x);
    const bool fills = child.stretch != LayoutStretch::Never && !child.at && FixedSize(child).y <= 0;
    const Vec2 size(width, fills ? Limited(room.Height(), 0, child.maxSize.y) : Height(child, width));
    const Vec2 point = PlaceOf(child.at.value_or(UIPivot::Center));
    Place(child, RectAt(room.left + (room.Width() - size.x) * point.x,
                        room.top - (room.Height() - size.y) * (1 - point.y), size));
}

/// The grid or table places its children itself. It is called only when their sizes have changed, because code may be
/// moving them.
void Arranger::PlaceCells(LayoutBox& box, Vec2 size) {
    Cells cells = MeasureCells(box, size.x);
    for (size_t i = 0; i < cells.objects.size(); ++i)
        if (auto* child = cells.objects[i]->Get<LayoutBox>()) Resize(*child, cells.sizes[i]);
    if (cells.objects.empty()) return box._cellSizes.clear();
    cells.sizes.emplace_back(static_cast<float>(cells.columns), 0);
    if (std::exchange(box._cellSizes, cells.sizes) == cells.sizes) return;
    if (auto* grid = box.Get<UIGrid>()) {
        grid->SetCellWidth(cells.pitch.x);
        grid->SetCellHeight(cells.pitch.y);
        if (box.wrapsCells) grid->SetMaxPerLine(cells.columns);
    } else if (box.wrapsCells) {
        box.Get<UITable>()->SetColumns(cells.columns);
    }
    box.Get<UILayout>()->Reposition();
}

/// The position of the window is the scroll offset. Its origin is the top left corner of the content.
void Arranger::PlaceWindow(LayoutBox& window, Vec2 size) {
    auto& view = *window.Get<UIScrollView>();
    window.Get<UIPanel>()->SetBaseRegion({size.x / 2, -size.y / 2}, size);
    for (LayoutBox* content : InFlow(window)) {
        const Vec2 before = content->_givenSize;
        const float width = ScrollsDown(window) ? size.x : std::max(size.x, Width(*content));
        const float least = static_cast<float>(content->Widget()->MinHeight());
        Place(*content, RectAt(0, 0, {width, ScrollsDown(window) ? std::max(Height(*content, width), least) : size.y}));
        if (content->_givenSize == before) continue;
        view.UpdateBounds();
        const bool hasShrunk = content->_givenSize.x < before.x || content->_givenSize.y < before.y;
        if (hasShrunk && view.Transform().LocalPosition().XY() != Vec2() && !view.IsDragging())
            view.RestrictWithinBounds(true);
    }
}

}  // namespace engine
