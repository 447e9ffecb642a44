#pragma once
#include "assets/references/AssetReference.h"
#include "engine/scene/SceneObject.h"
#include "features/army/abilities/AbilityWidget.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

/// A row of slots for abilities.
class RegimentAbilitiesScreenView final : public DizaUIWidget, public IWidgetClickObserver<AbilityWidget> {
public:
    std::vector<Ref<engine::SceneObject>> Slots;
    std::function<void(size_t index, Vec3 worldPosition)> OnAbilityClicked;

    /// Creates a widget in each slot, from this template or, when it is empty, from the default one.
    void Init(const PrefabAssetReference& widgetTemplate);
    void ShowAbility(size_t index, const std::string& icon, std::string title, bool locked);
    // These three ignore an index without a slot.
    void SetAbilityLockedState(size_t index, bool locked);
    void SetHighlight(size_t index, bool on);
    void HideSlotsOver(size_t startIndex);

    void HandleOnClicked(AbilityWidget& widget) override;

    FIELDS_OF(DizaUIWidget, Slots)

private:
    AbilityWidget* WidgetAt(size_t index) const { return index < _widgets.size() ? _widgets[index].Get() : nullptr; }

    std::vector<Ref<AbilityWidget>> _widgets;
};

}  // namespace Diza
