#pragma once
#include "engine/ui/UISprite.h"

namespace Diza {

/// The ship with the rewards. It is visible from the first tier on.
class AllianceQuestShipPanelView final : public engine::Component {
public:
    void UpdateShipAlpha(int currentTier);
    void AnimationEventShipTouchesWater();
    void AnimationEventShipLanded() {}

    FIELDS(_shipPanel, _shipShadow)
    ACTIONS(AnimationEventShipTouchesWater, AnimationEventShipLanded)

private:
    Ref<engine::UIWidget> _shipPanel;
    Ref<engine::UISprite> _shipShadow;
};

}  // namespace Diza
