#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UIWidget.h"
#include "frame/Callback.h"

namespace Diza {

/// The row of a chest's rewards. Its slots appear one after the other, and the buttons appear with the last slot.
class GatchaRewardAnimation final : public engine::Component {
public:
    Callback OnButtonsShown;

    /// Shows this number of slots, and hides the others.
    void PrepareSlots(size_t used);
    void HideBackground();
    /// Shows the row and starts its intro.
    void AlphaAnimation();
    void ResetTweens();
    void PlayAlphaOff();
    void Skip();

    Ref<engine::Tween> AlphaOffTween;
    // These have one element for each slot. The alpha tween is a component of the slot's own object.
    std::vector<Ref<engine::AlphaTween>> AlphaTweensToRest;
    std::vector<Ref<engine::Tween>> TransormTweensToReset;
    Ref<engine::UIWidget> MainWidget;
    Ref<engine::SceneObject> Buttons;
    Ref<engine::UIGrid> Grid;
    float SecondsPerSlot = 0.25f;

    FIELDS(_backgroundSprite, AlphaOffTween, AlphaTweensToRest, TransormTweensToReset, MainWidget, Buttons, Grid,
           SecondsPerSlot)

private:
    void ShowButtons();

    Ref<engine::UIWidget> _backgroundSprite;
    size_t _usedSlots = 0;
    bool _isSkipped = false;
};

}  // namespace Diza
