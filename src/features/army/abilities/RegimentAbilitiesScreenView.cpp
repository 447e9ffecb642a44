#include "features/army/abilities/RegimentAbilitiesScreenView.h"
#include "features/shop/pages/PageScreen.h"

namespace Diza {

void RegimentAbilitiesScreenView::LoadAbilities(const IRegimentPresenter& regiment, bool showsLocks) {
    AbilityPresenters abilities = regiment.Abilities();
    if (const auto first = regiment.DefaultAbility()) abilities.insert(abilities.begin(), first);

    ResizeCells(_widgets, abilities.size(), Slots->Object());
    for (size_t i = 0; i < abilities.size(); ++i) {
        _widgets[i]->ShowAbility(*abilities[i], showsLocks && abilities[i]->IsLocked());
        _widgets[i]->OnTapped = [this, i, ability = abilities[i]] {
            CallIfSet(OnAbilityClicked, ability, _widgets[i]->Transform().Position());
        };
    }
    Slots->Reposition();
}

}  // namespace Diza
