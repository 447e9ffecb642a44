#pragma once
#include "engine/ui/UISprite.h"
#include "ui/Callback.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// The icon of one ability, with a lock while the regiment hasn't learnt it.
class AbilityWidget final : public DizaUIWidget {
public:
    Callback OnTapped;

    void ShowAbility(const IAbilityPresenter& ability, bool isLocked) {
        Icon->SetSpriteName(ability.Icon());
        SetActiveOf(Locked, isLocked);
    }
    void OnClicked() { CallIfSet(OnTapped); }

    FIELDS_OF(DizaUIWidget, Icon, Locked)
    ACTIONS(OnClicked)

private:
    Ref<engine::UISprite> Icon, Locked;
};

}  // namespace Diza
