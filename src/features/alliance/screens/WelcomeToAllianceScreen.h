#pragma once
#include "engine/ui/UILabel.h"

namespace Diza {

struct WelcomeToAllianceScreenViewData {
    std::string AllianceName, AllianceTag;
    bool IsNewlyCreatedAlliance = false;
    Ref<engine::SceneObject> CrestPrefab;
};

/// Greets a player who has founded or joined an alliance.
class WelcomeToAllianceScreen final : public engine::Component {
public:
    Event<> OnClose;

    void Initialize(const WelcomeToAllianceScreenViewData& viewData);
    void OnCloseClick() { OnClose.Raise(); }

    FIELDS(allianceName, allianceTag, greetingsLabel, allianceCrestTransform)
    ACTIONS(OnCloseClick)

private:
    Ref<engine::UILabel> allianceName, allianceTag, greetingsLabel;
    Ref<engine::SceneObject> allianceCrestTransform;
};

}  // namespace Diza
