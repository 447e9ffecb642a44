#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/UIGrid.h"
#include "features/army/abilities/AbilityWidget.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// The row of a regiment's abilities, the default one first.
class RegimentAbilitiesScreenView final : public DizaUIWidget {
public:
    std::function<void(Ptr<IAbilityPresenter>, Vec3 worldPosition)> OnAbilityClicked;

    void LoadAbilities(const IRegimentPresenter& regiment, bool showsLocks);

    FIELDS_OF(DizaUIWidget, Slots)

private:
    Ref<engine::UIGrid> Slots;
    std::vector<Ref<AbilityWidget>> _widgets;
};

}  // namespace Diza
