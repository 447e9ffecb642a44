#pragma once
#include "base/vectors.h"

namespace engine {
class SceneObject;
class UIScrollView;
}  // namespace engine

namespace Diza {

/// Scrolls a point of the content, given in world space, to a place in the window, at once or with an animation.
struct UIScrollViewExtensions {
    static void ScrollToCenter(engine::UIScrollView& scrollView, const Vec3& alignPos, bool teleport);
    static void ScrollToPosition(engine::UIScrollView& scrollView, const Vec3& alignPos, bool teleport) {
        ScrollToCenter(scrollView, alignPos, teleport);
    }
    static void ScrollToTop(engine::UIScrollView& scrollView, const Vec3& alignPos, bool teleport);
    /// Glides only as far as this part of the content needs to lie within the window.
    static void ScrollIntoWindow(engine::UIScrollView& scrollView, const engine::SceneObject& part);

    static Vec3 GetCenterPosition(const engine::UIScrollView& scrollView);
    /// The top left corner.
    static Vec3 GetTopPosition(const engine::UIScrollView& scrollView);
    /// The offset in the scroll view's own space.
    static Vec3 CalculateScrollOffset(engine::UIScrollView& scrollView, const Vec3& targetScrollPos,
                                      const Vec3& alignPos);
    static void ScrollTo(engine::UIScrollView& scrollView, const Vec3& scrollOffset, bool teleport);
};

}  // namespace Diza
