#pragma once
#include "engine/ui/UISprite.h"

namespace Diza {

class IAudioService;
class MasterAssetSettings;

/// The ship with the rewards. It is visible from the first tier on.
class AllianceQuestShipPanelView final : public engine::Component {
public:
    void UpdateShipAlpha(int currentTier);
    void AnimationEventShipTouchesWater();
    void AnimationEventShipLanded() {}

    FIELDS(_shipPanel, _shipShadow)
    ACTIONS(AnimationEventShipTouchesWater, AnimationEventShipLanded)

private:
    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<IAudioService> _audio{this};
    Ref<engine::UIWidget> _shipPanel;
    Ref<engine::UISprite> _shipShadow;
};

}  // namespace Diza
