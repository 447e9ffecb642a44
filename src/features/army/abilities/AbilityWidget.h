#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

/// The icon of one ability, with a lock and a highlight. Any of its parts may be missing in a layout.
class AbilityWidget final : public UIWidget<AbilityWidget> {
public:
    Ref<engine::UISprite> Icon, IconDark, Border;
    Ref<engine::UILabel> Title;
    Ref<engine::SceneObject> Locked, Highlight;

    void ShowAbility(const std::string& icon, std::string title) {
        SetSpriteOf(Icon, icon);
        SetSpriteOf(IconDark, icon);
        SetTextOf(Title, std::move(title));
        ShowLocked(false);
    }
    void ShowLocked(bool locked) {
        SetActiveOf(Locked, locked);
        Enable();
    }
    void ShowHighlight(bool show) { SetActiveOf(Highlight, show); }

    FIELDS_OF(DizaUIWidget, Icon, IconDark, Border, Title, Locked, Highlight)
    ACTIONS(HandleOnClicked)
};

}  // namespace Diza
