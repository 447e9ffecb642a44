#include "features/army/abilities/RegimentAbilitiesScreen.h"
#include "frame/Callback.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

RegimentAbilitiesScreen::RegimentAbilitiesScreen(Ref<RegimentAbilitiesScreenView> view,
                                                 const PrefabAssetReference& widgetTemplate)
    : _view(std::move(view)) {
    _view->Init(widgetTemplate);
    _view->OnAbilityClicked = Guard(this, [this](size_t index, Vec3 position) {
        const Ptr<IAbilityPresenter> ability = index < _abilities.size() ? _abilities[index] : nullptr;
        CallIfSet(OnAbilityClicked, ability, position);
    });
}

void RegimentAbilitiesScreen::LoadAbilities(AbilityPresenters abilities) {
    _abilities = std::move(abilities);
    _view->HideSlotsOver(_abilities.size());
    for (size_t i = 0; i < _abilities.size(); ++i)
        _view->ShowAbility(i, _abilities[i]->Icon(), Localized(_abilities[i]->Name()), _abilities[i]->IsLocked());
}

void RegimentAbilitiesScreen::RemoveAllAbilityHighlights() {
    for (size_t i = 0; i < _abilities.size(); ++i) _view->SetHighlight(i, false);
}

void RegimentAbilitiesScreen::HighlightAbility(const Ptr<IAbilityPresenter>& ability) {
    if (const auto slot = SlotOf(ability)) _view->SetHighlight(*slot, true);
}

void RegimentAbilitiesScreen::VisuallyUnlockAbility(const Ptr<IAbilityPresenter>& ability) {
    if (const auto slot = SlotOf(ability)) _view->SetAbilityLockedState(*slot, false);
}

std::optional<size_t> RegimentAbilitiesScreen::SlotOf(const Ptr<IAbilityPresenter>& ability) const {
    const auto found = std::find(_abilities.begin(), _abilities.end(), ability);
    if (found == _abilities.end()) return std::nullopt;
    return found - _abilities.begin();
}

}  // namespace Diza
