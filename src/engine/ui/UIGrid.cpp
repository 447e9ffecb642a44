#include "engine/ui/UIGrid.h"
#include "base/numbers.h"
#include "base/text.h"
#include "engine/animation/springs.h"
#include "engine/ui/LayoutStep.h"
#include "engine/ui/UIScrollView.h"

namespace engine {

DESCRIBE(UILayout)

void UILayout::SetCompare(std::function<int(const SceneObject&, const SceneObject&)> compare) {
    _compare = std::move(compare);
    order = LayoutOrder::ByFunction;
}

std::vector<SceneObject*> UILayout::Children() const {
    std::vector<SceneObject*> children;
    for (SceneObject* child : Object().Children())
        if (!hideInactive || child->IsActive()) children.push_back(child);
    if (order == LayoutOrder::ByName)
        std::ranges::stable_sort(children, [](const SceneObject* a, const SceneObject* b) {
            return CompareOrdinal(a->Name(), b->Name()) < 0;
        });
    else if (order == LayoutOrder::ByFunction && _compare)
        StableSort(children, [this](const SceneObject* a, const SceneObject* b) { return _compare(*a, *b) < 0; });
    return children;
}

void UILayout::RepositionLater() {
    if (!std::exchange(_isWaiting, true)) LayoutStep::Current().Await(*this);
}

void UILayout::Repositioned() {
    _isWaiting = false;
    if (auto* view = Object().GetInParents<UIScrollView>(Search::All)) view->UpdateBounds();
    repositioned.Raise();
}

void UILayout::OnStarted() { Reposition(); }

DESCRIBE(UIGrid)

void UIGrid::Reposition() {
    ResetPosition(Children());
    Repositioned();
}

void UIGrid::ResetPosition(const std::vector<SceneObject*>& children) {
    const int count = static_cast<int>(children.size());
    const int line = maxPerLine > 0 ? maxPerLine : std::max(count, 1);
    const bool isVertical = arrangement == GridArrangement::Vertical;
    // The pivot refers to the rectangle around the positions of all cells.
    const float longest = static_cast<float>(std::min(line, count) - 1), lines = static_cast<float>((count - 1) / line);
    const Vec2 pivotAt = PlaceOf(pivot);
    const Vec2 shift(cellWidth * (isVertical ? lines : longest) * pivotAt.x,
                     -cellHeight * (isVertical ? longest : lines) * (1 - pivotAt.y));

    for (int i = 0; i < count; ++i) {
        engine::Transform& place = children[static_cast<size_t>(i)]->Transform();
        const float along = static_cast<float>(i % line), across = static_cast<float>(i / line);
        Vec3 to = place.LocalPosition();
        if (arrangement == GridArrangement::CellSnap) {
            if (cellWidth > 0) to.x = static_cast<float>(RoundHalfEven(to.x / cellWidth)) * cellWidth;
            if (cellHeight > 0) to.y = static_cast<float>(RoundHalfEven(to.y / cellHeight)) * cellHeight;
        } else {
            to.x = cellWidth * (isVertical ? across : along) - shift.x;
            to.y = -cellHeight * (isVertical ? along : across) - shift.y;
        }
        if (isSmooth && _hasStarted) {
            PositionSpring& spring = PositionSpring::Begin(place.Object(), to, 15);
            spring.ignoreTimeScale = true;
            spring.updateScrollView = true;
        } else if (to != place.LocalPosition()) {
            place.SetLocalPosition(to);
        }
    }
}

void UIGrid::OnStarted() {
    UILayout::OnStarted();
    _hasStarted = true;
}

}  // namespace engine
