#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/army/barracks/BarracksDialog.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

class AbilityInformationScreenView final : public BarracksDialogView {
public:
    void ShowAbility(const IAbilityPresenter& ability) {
        Title->SetText(Localized(ability.Name()));
        Description->SetText(ability.Description());
        Icon->SetSpriteName(ability.Icon());
        SetActiveOf(LockedMessage, ability.IsLocked());
    }

    FIELDS_OF(BarracksDialogView, Title, Description, LockedMessage, Icon)

private:
    Ref<engine::UILabel> Title, Description, LockedMessage;
    Ref<engine::UISprite> Icon;
};

/// Explains one ability of a regiment.
class AbilityInformationScreen final : public BarracksDialog<AbilityInformationScreenView>,
                                       public IUIStateHandler<Ptr<IRegimentPresenter>, Ptr<IAbilityPresenter>> {
public:
    void OnEntryWithArguments(Ptr<IRegimentPresenter>, Ptr<IAbilityPresenter> ability) override {
        ShowView().ShowAbility(*ability);
    }
};

}  // namespace Diza
