#include "engine/ui/BackKeyTarget.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"

namespace engine {

DESCRIBE(BackKeyTarget)

bool BackKeyTarget::Press() {
    std::vector<BackKeyTarget*> targets = FindComponents<BackKeyTarget>();
    std::erase_if(targets, [](const BackKeyTarget* target) {
        return !target->Get<UIButton>() || !SeenScreen::PointToTap(target->Object());
    });
    if (targets.empty()) return false;
    const auto depth = [](const BackKeyTarget* target) {
        const auto* widget = target->Get<UIWidget>();
        return widget && widget->Panel() ? widget->Panel()->Depth() : 0;
    };
    (*std::ranges::max_element(targets, {}, depth))->Get<UIButton>()->OnClick();
    return true;
}

}  // namespace engine
