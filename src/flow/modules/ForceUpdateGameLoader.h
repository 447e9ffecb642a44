#pragma once
#include "engine/ui/UIButton.h"
#include "flow/modules/GameLoader.h"

namespace Diza {

class MetaData;

/// The loader of the module that asks the player to update the game. It has nothing to load.
class ForceUpdateGameLoader final : public GameLoader {
public:
    void OnStart() { StartRoutine(WaitForLoadingScreen()); }

    ACTIONS(OnStart)

private:
    engine::Routine WaitForLoadingScreen();
};

/// The screen whose button opens the game's page in the store.
class ForceUpdateScreenView final : public engine::Component {
public:
    void OnStarted() override { _storeButton->clicks.Add(this, &ForceUpdateScreenView::OnGoToStoreButtonClicked); }

    FIELDS(_storeButton)

private:
    void OnGoToStoreButtonClicked();

    engine::Service<MetaData> _metaData{this};
    Ref<engine::UIButton> _storeButton;
};

}  // namespace Diza
