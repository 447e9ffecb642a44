#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/kit/Held.h"
#include "ui/pages/PopupView.h"
#include "ui/popups/IPopup.h"

namespace engine {
class SignalBus;
}

namespace Diza {

struct VorgauntLevelUpPopupRequest;

/// Celebrates a new level of the player. Its button is enabled after a moment, so that an accidental tap doesn't close
/// the popup.
class VorgauntLevelUpPopupWidget final : public PopupView {
public:
    static Held<IPopup> Open(const VorgauntLevelUpPopupRequest& request);
    bool EndsWithScreen() const override { return false; }

    void Show(int rewardAmount);

    FIELDS_OF(PopupView, SetVorgauntLevelLabel, VorgauntLevelLabel, SetVorgauntLevelDescriptionLabel,
              SetRewardAmountLabel, SetContinueLabel, CloseButton, Anim, VorgauntLevelBackground, DelayAnimation,
              CloseDelay)

private:
    void LoadBackground();

    engine::Service<engine::SignalBus> _signals{this};
    Ref<engine::UILabel> SetVorgauntLevelLabel, VorgauntLevelLabel, SetVorgauntLevelDescriptionLabel,
        SetRewardAmountLabel, SetContinueLabel;
    Ref<engine::UIButton> CloseButton;
    Ref<engine::Animator> Anim;
    Ref<engine::UISprite> VorgauntLevelBackground;
    float DelayAnimation = 0;  // in seconds
    float CloseDelay = 0;
};

}  // namespace Diza
