#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// Explains an ability, a tile or a unit of the environment, and fades out by itself.
class BattleTooltip final : public engine::Component {
public:
    Ref<engine::UILabel> TitleLabel, InfoLabel;
    Ref<engine::UISprite> TooltipIcon;

    /// The name of the sprite may be empty.
    void Show(std::string titleText, std::string infoText, std::string tooltipSprite = {}) {
        TitleLabel->SetText(std::move(titleText));
        InfoLabel->SetText(std::move(infoText));
        TooltipIcon->Object().SetActive(!tooltipSprite.empty());
        TooltipIcon->SetSpriteName(std::move(tooltipSprite));
        Show();
    }
    /// Its time begins anew. If it can be seen already, it doesn't fade in again.
    void Show() {
        constexpr float FadedIn = 0.05f;  // a share of the animation
        if (Object().IsActiveInHierarchy())
            Get<engine::Animator>()->Play("Shown", engine::Animator::AllLayers, FadedIn);
        else
            Object().SetActive(true);
    }
    void SetPosition(const Vec3& position) { Transform().SetPosition(position); }
    void Hide() { Object().SetActive(false); }
    void HandleOnFadeOutTweenFinished() { Hide(); }

    FIELDS(TitleLabel, InfoLabel, TooltipIcon)
    ACTIONS(HandleOnFadeOutTweenFinished)
};

}  // namespace Diza
