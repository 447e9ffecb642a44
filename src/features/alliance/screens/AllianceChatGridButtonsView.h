#pragma once
#include "engine/ui/UIGrid.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// A floating bar with the buttons for the writer of a chat line. Whoever shows it binds them.
class AllianceChatGridButtonsView final : public engine::Component {
public:
    static constexpr int Offset = 50;

    /// At a point of the world. Once shown without the report button, the bar has lost it for good.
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
