#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include <functional>

namespace Diza {

/// The screen for an error that the game can't recover from: the player can reload or contact the support.
class ExceptionScreenHandler final : public engine::Component {
public:
    void Init(std::function<void()> onCloseCallback);

    void OnReload();
    void HandleOnHelpshiftButtonClicked();

    std::function<void()> OnHelpshiftButtonClicked;

    Ref<engine::SceneObject> HelpshiftButton;
    Ref<engine::UIGrid> ButtonGrid;
    Ref<engine::UILabel> TextLabel;
    Ref<engine::UILabel> TitleLabel;
    Ref<engine::UILabel> UUIDLabel;

    FIELDS(HelpshiftButton, ButtonGrid, TextLabel, TitleLabel, UUIDLabel)
    ACTIONS(OnReload, HandleOnHelpshiftButtonClicked)

private:
    std::function<void()> _onCloseCallback;
};

}  // namespace Diza
