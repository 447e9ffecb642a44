#include "features/army/abilities/RegimentAbilitiesScreenView.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UISprite.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/Callback.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void RegimentAbilitiesScreenView::Init(const PrefabAssetReference& widgetTemplate) {
    IResourcesManager& resources = UiUtils::ResourcesManager();
    for (const Ref<engine::SceneObject>& slot : Slots) {
        const auto widget = widgetTemplate
                                ? resources.CreateInstanceFromPath<AbilityWidget>(widgetTemplate, slot, Vec3())
                                : resources.GetInstance<AbilityWidget>(slot, Vec3());
        if (auto* placeholder = slot->Get<engine::UISprite>()) placeholder->SetEnabled(false);
        widget->RegisterClickObserver(*this);
        _widgets.push_back(widget);
    }
}

void RegimentAbilitiesScreenView::ShowAbility(size_t index, const std::string& icon, std::string title, bool locked) {
    AbilityWidget* widget = WidgetAt(index);
    if (!widget)
        return CoreLogger::ErrorFormat(
            LoggerDavorudad::Davorudad_Debug, nullptr,
            "Trying to show an unspecified ability slot. Assign a ability slot widget. Slot: {0}",
            {static_cast<int>(index)});
    widget->ShowAbility(icon, std::move(title));
    widget->ShowLocked(locked);
}

void RegimentAbilitiesScreenView::SetAbilityLockedState(size_t index, bool locked) {
    if (AbilityWidget* widget = WidgetAt(index)) widget->ShowLocked(locked);
}

void RegimentAbilitiesScreenView::SetHighlight(size_t index, bool on) {
    if (AbilityWidget* widget = WidgetAt(index)) widget->ShowHighlight(on);
}

void RegimentAbilitiesScreenView::HideSlotsOver(size_t startIndex) {
    for (size_t i = startIndex; i < _widgets.size(); ++i) {
        SetHighlight(i, false);
        SetActiveOf(_widgets[i], false);
    }
}

void RegimentAbilitiesScreenView::HandleOnClicked(AbilityWidget& widget) {
    const size_t index = std::find(_widgets.begin(), _widgets.end(), &widget) - _widgets.begin();
    CallIfSet(OnAbilityClicked, index, widget.Transform().Position());
}

}  // namespace Diza
