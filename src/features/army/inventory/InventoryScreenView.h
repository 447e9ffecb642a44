#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIScrollView.h"
#include "features/rewards/widgets/DetailedRewardInformationWidget.h"
#include "features/shop/pages/PageView.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/presenters/resources/ICostPresenter.h"
#include "ui/presenters/traits.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class TrainingCardPortraitWidget;

enum class InventoryTab { Upgrades, Consumables, Shards, Materials };

/// The tabs of the inventory with their entries, the details of the selected one, and the mass selection.
class InventoryScreenView final : public PageView {
public:
    using Entries = std::vector<Ptr<IMatchable>>;

    std::function<void(InventoryTab)> OnTabSelected;
    std::function<void(Ptr<IMatchable>)> OnSellUpgrade, OnConvertItem;
    std::function<void(Entries, MassInventoryAction, int copies, int preview)> OnMassAction;

    /// Leaves the mass selection. The selected entry stays selected while it is listed.
    void ShowTab(InventoryTab tab, Entries entries);
    InventoryTab CurrentTab() const { return _tab; }
    /// None in a mass selection.
    Ptr<IMatchable> Selection() const { return _isMassSelectMode || _selected.empty() ? nullptr : _selected.front(); }

    void OnUpgradesTab() { CallIfSet(OnTabSelected, InventoryTab::Upgrades); }
    void OnConsumablesTab() { CallIfSet(OnTabSelected, InventoryTab::Consumables); }
    void OnShardsTab() { CallIfSet(OnTabSelected, InventoryTab::Shards); }
    void OnMaterialsTab() { CallIfSet(OnTabSelected, InventoryTab::Materials); }
    void OnMassSelectClick() { SetMassSelectMode(true); }
    void OnCancelMassSelectClick() { SetMassSelectMode(false); }

    FIELDS_OF(PageView, _tabs, _grid, _scrollView, _emptyLabel, _selectElementLabel, _details, _sellButton,
              _convertButton, _massSelectButton, _cancelMassSelectButton)
    ACTIONS(OnBackClicked, OnUpgradesTab, OnConsumablesTab, OnShardsTab, OnMaterialsTab, OnMassSelectClick,
            OnCancelMassSelectClick)

private:
    /// What the selection would bring in one currency.
    struct Yield {
        Ptr<ICostPresenter> price;  // none when nothing selected brings any
        int copies = 0, total = 0;
    };
    struct Cell {
        Ptr<IMatchable> entry;
        Ref<DizaUIWidget> widget;
    };

    Ref<DizaUIWidget> CreateWidget(const Ptr<IMatchable>& entry);
    void OnCardClicked(TrainingCardPortraitWidget& card);
    void SelectItem(const Ptr<IMatchable>& entry);
    void SetMassSelectMode(bool isOn);
    void ShowSelection();
    Yield YieldOf(MassInventoryAction action) const;
    void Act(MassInventoryAction action);
    void OnSellItemClick() { Act(MassInventoryAction::SellForGold); }
    void OnConvertItemClick() { Act(MassInventoryAction::ConvertForDust); }

    std::vector<Ref<engine::UIButton>> _tabs;
    Ref<engine::UIGrid> _grid;
    Ref<engine::UIScrollView> _scrollView;
    Ref<engine::UILabel> _emptyLabel, _selectElementLabel;
    Ref<DetailedRewardInformationWidget> _details;
    Ref<ButtonWithCostWidget> _sellButton, _convertButton;
    Ref<engine::UIButton> _massSelectButton, _cancelMassSelectButton;

    InventoryTab _tab = InventoryTab::Upgrades;
    std::vector<Cell> _cells;
    Entries _selected;
    bool _isMassSelectMode = false;
};

}  // namespace Diza
