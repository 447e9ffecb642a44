#include "ui/utils/UIScrollViewExtensions.h"
#include "engine/animation/springs.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIScrollView.h"

namespace Diza {

void UIScrollViewExtensions::ScrollToCenter(engine::UIScrollView& scrollView, const Vec3& alignPos, bool teleport) {
    ScrollTo(scrollView, CalculateScrollOffset(scrollView, GetCenterPosition(scrollView), alignPos), teleport);
}

void UIScrollViewExtensions::ScrollToTop(engine::UIScrollView& scrollView, const Vec3& alignPos, bool teleport) {
    ScrollTo(scrollView, CalculateScrollOffset(scrollView, GetTopPosition(scrollView), alignPos), teleport);
}

void UIScrollViewExtensions::ScrollIntoWindow(engine::UIScrollView& scrollView, const engine::SceneObject& part) {
    const Bounds box = engine::UIKit::BoundsOf(part, scrollView.Object());
    const Vec3 way = Ref(scrollView.Panel())->ConstrainOffset(box.Min().XY(), box.Max().XY());
    ScrollTo(scrollView, scrollView.Allowed(way), false);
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
    const engine::Transform& place = scrollView.Transform();
    const Vec3 offset = scrollView.Allowed(place.PointToLocal(targetScrollPos) - place.PointToLocal(alignPos));
    return offset + scrollView.WayBack(offset);
}

void UIScrollViewExtensions::ScrollTo(engine::UIScrollView& scrollView, const Vec3& scrollOffset, bool teleport) {
    if (teleport)
        scrollView.MoveRelative(scrollOffset);
    else
        engine::PanelSpring::Begin(scrollView.Object(), scrollView.Transform().LocalPosition() + scrollOffset, 6);
}

}  // namespace Diza
