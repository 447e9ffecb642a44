#include "services/settings/CreditsScreenPopupWidget.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UIWidget.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

Held<IPopup> CreditsScreenPopupWidget::Open(const CreditsPopupRequest& request) {
    const auto popup = UiUtils::ResourcesManager().CreateInstanceFromPath<CreditsScreenPopupWidget>(
        UiUtils::Templates().CREDITS_PANEL);
    popup->Show(request.close);
    return popup;
}

void CreditsScreenPopupWidget::HandleClose() {
    if (_onClose) _onClose();
}

void CreditAnimationController::PlayNext() {
    if (NextToPlay < std::ssize(CreditGroupList)) StartRoutine(PlayCredit(At(CreditGroupList, NextToPlay)));
}

void CreditAnimationController::SetWidgetAlpahToZero(const engine::SceneObject& object) {
    if (auto* widget = object.Get<engine::UIWidget>()) widget->SetAlpha(0);
}

engine::Routine CreditAnimationController::PlayCredit(CreditGroup group) {
    const auto forEachObject = [&group](const auto& action) {
        for (const Ref<engine::SceneObject>& object : group.CreditGroups)
            if (object) action(*object);
    };

    co_yield engine::Seconds{group.delay};
    forEachObject([](engine::SceneObject& object) {
        SetWidgetAlpahToZero(object);
        object.SetActive(true);
    });
    if (group.CreditIllustration) group.CreditIllustration->SetActive(true);
    co_yield engine::Seconds{group.animationTime};

    if (group.ExitPosition) {
        co_yield engine::Seconds{group.centerDelay};
        forEachObject([&group](engine::SceneObject& object) {
            auto* tween = object.Get<engine::TransformTween>();
            if (!tween) return;
            tween->from = std::exchange(tween->to, group.ExitPosition);
            tween->ResetToBeginning();
            tween->PlayForward();
        });
        co_yield engine::Seconds{group.animationTime};
    }

    forEachObject([](engine::SceneObject& object) { object.SetActive(false); });
    if (group.CreditIllustration) group.CreditIllustration->SetActive(false);
    ++NextToPlay;
    PlayNext();
}

}  // namespace Diza
