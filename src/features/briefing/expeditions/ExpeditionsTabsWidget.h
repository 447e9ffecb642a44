#pragma once

#include "foundation/Pair.h"
#include "ui/widgets/DizaUIWidget.h"

namespace engine {
class UIButton;
class UIGrid;
}  // namespace engine

namespace Diza {

class IExpeditionDataPresenter;
class IExpeditionPresenter;

/// The tab of one expedition.
class ExpeditionButton final : public DizaUIWidget {
public:
    Ptr<IExpeditionPresenter> Expedition;

    void Show(Ptr<IExpeditionPresenter> expedition);
    void ShowButton() { ButtonContainer->SetActive(true); }
    void HideButton() { ButtonContainer->SetActive(false); }
    void Select(bool isSelected);

    Ref<engine::SceneObject> SelectedState, UnselectedState, ButtonContainer;
    Ref<engine::UILabel> DurationOnButton, DurationWithoutButton, Description;
    Ref<engine::UIButton> Button;

    FIELDS_OF(DizaUIWidget, SelectedState, UnselectedState, ButtonContainer, DurationOnButton, DurationWithoutButton,
              Description, Button)
};

/// The tabs of all expeditions.
class ExpeditionsTabsWidget final : public DizaUIWidget {
public:
    std::function<void(ExpeditionButton&)> OnTabActivated;

    /// Selects the first tab.
    void Init(Ptr<IExpeditionDataPresenter> expeditions);
    const Ref<ExpeditionButton>& SelectedTab() const { return _selectedTab; }
    void SelectExpedition(const std::string& expeditionId);
    void ShowOnlyExpedition(const IExpeditionPresenter& expedition);
    void ShowAllExpeditions();
    /// Gives the tabs the current presenters, which are replaced whenever the model is reloaded.
    void RefreshButtons();

    Ref<engine::UIGrid> Grid;

    FIELDS_OF(DizaUIWidget, Grid)

private:
    void HandleTappedButton(ExpeditionButton& tapped);

    Ptr<IExpeditionDataPresenter> _expeditions;
    std::vector<Ref<ExpeditionButton>> _buttons;
    Ref<ExpeditionButton> _selectedTab;
};

}  // namespace Diza
