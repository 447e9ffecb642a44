#pragma once
#include "app/modules/GameLoader.h"
#include "engine/ui/UIButton.h"

namespace Diza {

/// Of the module in which the game stays when the server demands a newer client. It is ready at once.
class ForceUpdateGameLoader final : public GameLoader {
public:
    void OnStart() { StartRoutine(WaitForLoadingScreen()); }

    ACTIONS(OnStart)

private:
    engine::Routine WaitForLoadingScreen();
};

/// Sends the player to the game's page in the store.
class ForceUpdateScreenView final : public engine::Component {
public:
    void OnStarted() override { _storeButton->clicks.Add(this, &ForceUpdateScreenView::OnGoToStoreButtonClicked); }

    FIELDS(_storeButton)

private:
    void OnGoToStoreButtonClicked();

    Ref<engine::UIButton> _storeButton;
};

}  // namespace Diza
