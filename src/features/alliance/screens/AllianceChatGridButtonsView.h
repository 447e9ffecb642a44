#pragma once
#include "engine/ui/UIGrid.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// A floating bar with buttons that concern the writer of a chat line. The code that shows it must bind them.
class AllianceChatGridButtonsView final : public engine::Component {
public:
    static constexpr int Offset = 50;

    /// The position is in world space. Hiding the report button destroys it, so it can't be shown again.
    void Show(const Vec3& pos, bool showReport);
    void HideButtons();
    void Hide();

    FIELDS(reportButton, viewProfileButton, grid, bg)

private:
    Ref<engine::SceneObject> reportButton, viewProfileButton;
    Ref<engine::UIGrid> grid;
    Ref<engine::UISprite> bg;
};

}  // namespace Diza
