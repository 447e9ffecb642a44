#pragma once
#include "base/vectors.h"

namespace engine {
class UIScrollView;
}  // namespace engine

namespace Diza {

/// Brings a point of a scroll view's content, given in the world, to a place of its window: at once, or gliding.
struct UIScrollViewExtensions {
    static void ScrollToCenter(engine::UIScrollView& scrollView, const Vec3& alignPos, bool teleport);
    static void ScrollToPosition(engine::UIScrollView& scrollView, const Vec3& alignPos, bool teleport) {
        ScrollToCenter(scrollView, alignPos, teleport);
    }
    static void ScrollToTop(engine::UIScrollView& scrollView, const Vec3& alignPos, bool teleport);

    static Vec3 GetCenterPosition(const engine::UIScrollView& scrollView);
    /// The top left corner.
    static Vec3 GetTopPosition(const engine::UIScrollView& scrollView);
    /// In the scroll view's own space.
    static Vec3 CalculateScrollOffset(engine::UIScrollView& scrollView, const Vec3& targetScrollPos,
                                      const Vec3& alignPos);
    static void ScrollTo(engine::UIScrollView& scrollView, const Vec3& scrollOffset, bool teleport);
};

}  // namespace Diza
