#include "ui/utils/UIElementsHelper.h"
#include "engine/Player.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIWidget.h"
#include "foundation/logging/faults.h"

namespace Diza {

void UIElementsHelper::ChangeWidgetColorWithHex(engine::UIWidget* widget, std::string_view hexColor) {
    if (!widget) return RecordFault("[UIElementsHelper]", " Can't change the color of widget because its null");
    Color color;
    Color::TryParseHtml(hexColor, color);
    widget->SetColor(color);
}

engine::Routine UIElementsHelper::AnimateProgressBar(Ref<engine::UIProgressBar> progress, float from, float to,
                                                     float duration) {
    for (float elapsed = 0; elapsed < duration && progress;) {
        elapsed += static_cast<float>(engine::Player::Clock().DeltaTime());
        progress->SetValue(Lerp(from, to, elapsed / duration));
        co_yield engine::NextFrame{};
    }
}

void UITweenerExtensions::ResetToForwardBeginning(engine::Tween& tweener) {
    tweener.PlayForward();
    tweener.ResetToBeginning();
}

void TransformExtension::ResetLocal(engine::Transform& transform) { transform.SetLocal({}, {}, Vec3::One); }

}  // namespace Diza
