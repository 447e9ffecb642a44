#include "features/briefing/expeditions/ExpeditionsTabsWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "foundation/StringUtils.h"
#include "frame/Callback.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

void ExpeditionButton::Show(Ptr<IExpeditionPresenter> expedition) {
    Expedition = std::move(expedition);
    Description->SetText(Localized("Expedition_Button_" + Expedition->Id()));
    const std::string duration = StringUtils::TransformSecondsIntoTimeString(Expedition->Duration());
    DurationOnButton->SetText(duration);
    SetTextOf(DurationWithoutButton, duration);
}

void ExpeditionButton::Select(bool isSelected) {
    SelectedState->SetActive(isSelected);
    UnselectedState->SetActive(!isSelected);
}

void ExpeditionsTabsWidget::Init(Ptr<IExpeditionDataPresenter> expeditions) {
    _expeditions = std::move(expeditions);
    DisposeAll(_buttons);
    for (const auto& expedition : _expeditions->Expeditions()) {
        const auto tab = UiUtils::ResourcesManager().GetInstance<ExpeditionButton>(Grid->Object());
        tab->Enable();
        tab->Show(expedition);
        tab->Button->clicks.Add(this, [this, tab] { HandleTappedButton(*tab); });
        tab->Object().SetName("Button_" + expedition->Id());
        _buttons.push_back(tab);
    }
    Grid->Reposition();
    if (!_buttons.empty()) HandleTappedButton(*_buttons.front());
}

void ExpeditionsTabsWidget::HandleTappedButton(ExpeditionButton& tapped) {
    _selectedTab = tapped;
    CallIfSet(OnTabActivated, tapped);
    for (const auto& tab : _buttons) tab->Select(tab == _selectedTab);
}

void ExpeditionsTabsWidget::SelectExpedition(const std::string& expeditionId) {
    for (const auto& tab : _buttons)
        if (tab->Expedition->Id() == expeditionId) HandleTappedButton(*tab);
}

void ExpeditionsTabsWidget::ShowOnlyExpedition(const IExpeditionPresenter& expedition) {
    for (const auto& tab : _buttons) {
        tab->HideButton();
        SetActiveOf(tab, tab->Expedition->Id() == expedition.Id());
    }
    Grid->Reposition();
}

void ExpeditionsTabsWidget::ShowAllExpeditions() {
    for (const auto& tab : _buttons) {
        tab->Enable();
        tab->ShowButton();
    }
    Grid->Reposition();
}

void ExpeditionsTabsWidget::RefreshButtons() {
    const auto expeditions = _expeditions->Expeditions();
    for (size_t i = 0; i < std::min(expeditions.size(), _buttons.size()); ++i) _buttons[i]->Expedition = expeditions[i];
}

}  // namespace Diza
