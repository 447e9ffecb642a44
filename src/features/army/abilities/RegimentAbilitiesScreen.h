#pragma once
#include "assets/references/AssetReference.h"
#include "features/army/abilities/RegimentAbilitiesScreenView.h"
#include "ui/presenters/stats/IAbilityPresenter.h"

namespace Diza {

class IAbilityPresenter;

/// Fills a row of slots with abilities, and reports taps on them.
class RegimentAbilitiesScreen final : public base::Object {
public:
    RegimentAbilitiesScreen(Ref<RegimentAbilitiesScreenView> view, const PrefabAssetReference& widgetTemplate);

    /// The ability is null for an empty slot.
    std::function<void(Ptr<IAbilityPresenter> ability, Vec3 worldPosition)> OnAbilityClicked;

    void LoadAbilities(AbilityPresenters abilities);
    void RemoveAllAbilityHighlights();
    // Both ignore an ability that isn't in a slot.
    void HighlightAbility(const Ptr<IAbilityPresenter>& ability);
    void VisuallyUnlockAbility(const Ptr<IAbilityPresenter>& ability);

private:
    std::optional<size_t> SlotOf(const Ptr<IAbilityPresenter>& ability) const;

    Ref<RegimentAbilitiesScreenView> _view;
    AbilityPresenters _abilities;  // by slot
};

}  // namespace Diza
