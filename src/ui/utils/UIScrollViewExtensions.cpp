#include "ui/utils/UIScrollViewExtensions.h"
#include "engine/animation/springs.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIScrollView.h"

namespace Diza {

void UIScrollViewExtensions::ScrollToCenter(engine::UIScrollView& scrollView, const Vec3& alignPos, bool teleport) {
    ScrollTo(scrollView, CalculateScrollOffset(scrollView, GetCenterPosition(scrollView), alignPos), teleport);
}

void UIScrollViewExtensions::ScrollToTop(engine::UIScrollView& scrollView, const Vec3& alignPos, bool teleport) {
    ScrollTo(scrollView, CalculateScrollOffset(scrollView, GetTopPosition(scrollView), alignPos), teleport);
}

Vec3 UIScrollViewExtensions::GetCenterPosition(const engine::UIScrollView& scrollView) {
    const engine::Corners corners = Ref(scrollView.Panel())->WorldCorners();
    return (corners[0] + corners[2]) / 2;
}

Vec3 UIScrollViewExtensions::GetTopPosition(const engine::UIScrollView& scrollView) {
    return Ref(scrollView.Panel())->WorldCorners()[1];
}

Vec3 UIScrollViewExtensions::CalculateScrollOffset(engine::UIScrollView& scrollView, const Vec3& targetScrollPos,
                                                   const Vec3& alignPos) {
    const bool movesInX = scrollView.CanMoveHorizontally(), movesInY = scrollView.CanMoveVertically();
    const bool overflows =
        (movesInX && scrollView.ShouldMoveHorizontally()) || (movesInY && scrollView.ShouldMoveVertically());
    if (scrollView.disableDragIfFits && !overflows) return {};

    const engine::Transform& place = scrollView.Transform();
    Vec3 offset = place.PointToLocal(targetScrollPos) - place.PointToLocal(alignPos);
    const auto alongAxes = [&](const Vec3& move) { return Vec3(movesInX ? move.x : 0, movesInY ? move.y : 0, 0); };
    offset = alongAxes(offset);
    if (!scrollView.restrictWithinPanel) return offset;

    const Bounds& content = scrollView.Bounds();
    return offset +
           alongAxes(
               Ref(scrollView.Panel())->ConstrainOffset((content.Min() + offset).XY(), (content.Max() + offset).XY()));
}

void UIScrollViewExtensions::ScrollTo(engine::UIScrollView& scrollView, const Vec3& scrollOffset, bool teleport) {
    if (teleport)
        scrollView.MoveRelative(scrollOffset);
    else
        engine::PanelSpring::Begin(scrollView.Object(), scrollView.Transform().LocalPosition() + scrollOffset, 6);
}

}  // namespace Diza
