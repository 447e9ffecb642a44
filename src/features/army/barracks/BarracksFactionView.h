#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UISprite.h"
#include "frame/Callback.h"
#include "model/config/FactionId.h"

namespace Diza {

class MasterAssetSettings;

/// The badge of the faction that a regiment belongs to.
class BarracksFactionView final : public engine::Component {
public:
    Callback OnFactionButtonClicked;

    void SetFaction(FactionId factionId);
    void OnButtonClicked() { CallIfSet(OnFactionButtonClicked); }

    FIELDS(_factionIcon, _factionBackground, _factionShadow, _factionButton)
    ACTIONS(OnButtonClicked)

private:
    engine::Service<MasterAssetSettings> _settings{this};
    Ref<engine::UISprite> _factionIcon, _factionBackground, _factionShadow;
    Ref<engine::UIButton> _factionButton;
};

}  // namespace Diza
