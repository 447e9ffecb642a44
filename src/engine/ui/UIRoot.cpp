/*
 * Scales the UI so that its height in units spans 2 world units on a screen of any size. The
 * height follows from the screen's shape, and the width, the pixel size and the scale follow from
 * the height.
 */
#include "engine/ui/UIRoot.h"
#include "base/numbers.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Stage.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"

namespace engine {

DESCRIBE(UIRoot)

UIRoot* UIRoot::First() {
    const auto& roots = Stage::Current().roots;
    return roots.empty() ? nullptr : roots.front();
}

int UIRoot::Height() const {
    const int width = Graphics::ScreenWidth(), height = Graphics::ScreenHeight();
    // A screen of 1920 x 1080 needs 576 and gets 768; one of 768 x 1024 needs 1365.3 and gets
    // 1366. Rounding up keeps the full minimum width visible.
    return std::max(MinimumHeight, CeilToInt(static_cast<double>(MinimumWidth) * height / width));
}

int UIRoot::Width() const {
    return RoundToInt(static_cast<double>(Height()) * Graphics::ScreenWidth() / Graphics::ScreenHeight());
}

float UIRoot::PixelSizeAdjustment() const {
    return static_cast<float>(Height()) / static_cast<float>(Graphics::ScreenHeight());
}

UIPanel& UIRoot::Panel() const {
    if (auto* panel = Get<UIPanel>()) return *panel;
    return Object().AddComponent<UIPanel>();
}

void UIRoot::UpdateScale() {
    const float scale = 2.0f / static_cast<float>(Height());
    if (Transform().LocalScale().x != scale) Transform().SetLocalScale({scale, scale, scale});
    const float pixelSize = PixelSizeAdjustment();
    // The stored size begins at 0, so the first call marks the labels too.
    if (std::exchange(_pixelSize, pixelSize) == pixelSize) return;
    for (UILabel* label : Object().GetAllInChildren<UILabel>(Search::All))
        label->MarkChanged();  // labels are drawn for their exact size in pixels, to stay sharp
}

void UIRoot::OnCreated() {
    UpdateScale();
    Panel();
}

void UIRoot::OnEnabled() { Stage::Enter(Stage::Current().roots, this); }

void UIRoot::OnDisabled() { Stage::Leave(Stage::Current().roots, this); }

}  // namespace engine
