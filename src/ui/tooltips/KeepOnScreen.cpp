#include "ui/tooltips/KeepOnScreen.h"
#include "assets/templates/UiUtils.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIPanel.h"

namespace Diza {

void KeepOnScreen::OnLateFrame() {
    constexpr float Margin = 6;
    const engine::UIPanel& screen = UiUtils::RootPanel();
    engine::LayoutBox::Refresh(Object());
    const auto box = engine::UIKit::BoundsOf(Object(), screen.Object());
    const auto corners = screen.LocalCorners();
    const auto inside = [](float low, float high, float first, float last) {
        return std::max(first + Margin - low, 0.0f) + std::min(last - Margin - high, 0.0f);
    };
    const Vec3 shift(inside(box.Min().x, box.Max().x, corners[0].x, corners[2].x),
                     inside(box.Min().y, box.Max().y, corners[0].y, corners[2].y), 0);
    if (shift != Vec3()) Transform().SetLocalPosition(Transform().LocalPosition() + shift);
}

}  // namespace Diza
