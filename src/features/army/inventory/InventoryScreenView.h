#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UITable.h"
#include "features/army/inventory/InventoryTab.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/rewards/widgets/DetailedRewardInformationWidget.h"
#include "ui/views/ScreenViewCustomTransition.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class ITutorialService;
class IUltraProgressionMediator;
class IUltraProgressionService;
class MasterAssetSettings;

/// The tabs of the inventory, the details of the selected entry, and the mass selection. It only raises events; the
/// screen sends the requests.
class InventoryScreenView final : public AUITableViewCellSource,
                                  public IInventoryTabManager,
                                  public IWidgetClickObserver<TrainingCardPortraitWidget>,
                                  public IWidgetClickObserver<ConsumableWidget>,
                                  public IWidgetClickObserver<RewardResourceWidget>,
                                  public IWidgetClickObserver<MaterialWidget>,
                                  public IWidgetClickObserver<ItemSlotWidget> {
public:
    Event<const Ptr<IUpgradePresenter>&> OnSellUpgrade;
    Event<const Ptr<IMatchable>&> OnConvertItem;
    /// The last two arguments are the number of copies and their value.
    Event<const InventoryEntries&, MassInventoryAction, int, int> OnMassAction;
    Event<> OnClose, OnUpgradesTabSelected, OnConsumablesTabSelected, OnShardsTabSelected, OnMaterialsTabSelected,
        OnItemsTabSelected;

    Ref<ScreenViewCustomTransition> ScreenViewHook;
    Ref<engine::Tween> BuildUpTween, BuildDownTween;
    Ref<engine::Animator> BurnAnimator;
    Ref<engine::SceneObject> DustSource;

    void Init();
    /// Updates the sizes of the tabs.
    void Reset();

    // Each of these switches to its tab and ends the mass selection.
    void ShowUpgrades(UpgradePresenters entries, bool keepPosition, const Ptr<IMatchable>& selected = {});
    void ShowConsumables(ConsumablePresenters entries, bool keepPosition, const Ptr<IMatchable>& selected = {});
    void ShowResources(std::vector<Ptr<IResourcePresenter>> entries, bool keepPosition,
                       const Ptr<IMatchable>& selected = {});
    void ShowMaterials(std::vector<Ptr<IMaterialPresenter>> entries, bool keepPosition,
                       const Ptr<IMatchable>& selected = {});
    void ShowItems(ItemPresenters entries, bool keepPosition, const Ptr<IMatchable>& selected = {});

    const Ptr<IMatchable>& Selection() const { return _selection; }
    void SelectItem(const Ptr<IMatchable>& entry) override;
    void Deselect() { _curTab->Deselect(); }
    void SetButtonVisibility(bool hasGoldCost, bool hasDustCost);

    UIScrollTableView& ScrollTableView() const override { return *_scrollTableView; }
    const InventoryEntries& MassSelection() const override { return _massSelection; }
    void ShowNoItemSelected() override;
    void ShowComingSoon(std::string_view textKey) override;

    int GetNumCells() override;
    float GetHeightForCellAtIndex(int) override { return static_cast<float>(_rowHeight); }
    IUITableViewCell* GetCellAtIndex(UIScrollTableView&, int row) override { return _curTab->GetCellAtIndex(row); }

    void HandleOnClicked(TrainingCardPortraitWidget& card) override {
        _upgrades.HandleOnClicked(card, _isMassSelectMode);
    }
    void HandleOnClicked(ConsumableWidget& widget) override { _consumables.HandleOnClicked(widget, _isMassSelectMode); }
    void HandleOnClicked(RewardResourceWidget& widget) override { _shards.HandleOnClicked(widget, _isMassSelectMode); }
    void HandleOnClicked(MaterialWidget& widget) override { _materials.HandleOnClicked(widget, _isMassSelectMode); }
    void HandleOnClicked(ItemSlotWidget& widget) override { _items.HandleOnClicked(widget, _isMassSelectMode); }

    void OnClosePressed() { OnClose.Raise(); }
    void OnUpgradesTabClick() { OnUpgradesTabSelected.Raise(); }
    void OnConsumablesTabClick() { OnConsumablesTabSelected.Raise(); }
    void OnShardsTabClick() { OnShardsTabSelected.Raise(); }
    void OnMaterialsTabClick() { OnMaterialsTabSelected.Raise(); }
    void OnItemsTabClick() { OnItemsTabSelected.Raise(); }
    void OnMassSelectClick() { SetMassSelectMode(CanMassSelect()); }
    void OnCancelMassSelectClick() { SetMassSelectMode(false); }
    void OnSellItemClick();
    void OnConvertItemClick();

    FIELDS_OF(AUITableViewCellSource, ScreenViewHook, BuildUpTween, BuildDownTween, BurnAnimator, DustSource,
              _detailedInfoWidget, _scrollTableView, _buttonTable, _smallSellButton, _largeSellButton,
              _smallConvertButton, _largeConvertButton, _sellingOptionsTitle, _detailScrollView, _selectElementLabel,
              _itemSelectedState, _noItemSelectedState, _comingSoonState, _comingSoonLabel, _tabBackground, _tabButtons,
              _massSelectButton, _cancelMassSelectButton, _kindIcon, _kindTitle, _kindLabel)
    ACTIONS(OnClosePressed, OnUpgradesTabClick, OnConsumablesTabClick, OnShardsTabClick, OnMaterialsTabClick,
            OnItemsTabClick, OnMassSelectClick, OnCancelMassSelectClick)

private:
    void SwitchTo(IInventoryTab& tab);
    bool CanMassSelect() const;
    void SetMassSelectMode(bool isOn);
    void SelectSingle(const Ptr<IMatchable>& entry);
    bool DustIsInUse() const;
    /// Null if the entry is worth no dust, or dust isn't in use yet.
    Ptr<ICostPresenter> DustValueOf(const Ptr<IMatchable>& entry) const;
    void ToggleInMassSelection(const Ptr<IMatchable>& entry);
    void RaiseMassAction(MassInventoryAction action, int preview);

    engine::Service<IUltraProgressionService> _paragon{this};
    engine::Service<IUltraProgressionMediator> _paragonViews{this};
    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<ITutorialService> _tutorials{this};
    Ref<DetailedRewardInformationWidget> _detailedInfoWidget;
    Ref<UIScrollTableView> _scrollTableView;
    Ref<engine::UITable> _buttonTable;
    Ref<ButtonWithCostWidget> _smallSellButton, _largeSellButton, _smallConvertButton, _largeConvertButton;
    Ref<engine::UILabel> _sellingOptionsTitle, _selectElementLabel, _comingSoonLabel;
    Ref<engine::UIScrollView> _detailScrollView;
    Ref<engine::SceneObject> _itemSelectedState, _noItemSelectedState, _comingSoonState;
    Ref<engine::UISprite> _tabBackground;
    std::vector<Ref<engine::UIButton>> _tabButtons;  // in the order of the tabs below
    Ref<engine::UIButton> _massSelectButton, _cancelMassSelectButton;
    Ref<engine::UISprite> _kindIcon;
    Ref<engine::UILabel> _kindTitle, _kindLabel;

    UpgradeInventoryTab _upgrades{*this, *this};
    ConsumableInventoryTab _consumables{*this, *this};
    ShardInventoryTab _shards{*this, *this};
    MaterialInventoryTab _materials{*this, *this};
    ItemInventoryTab _items{*this, *this};
    IInventoryTab* _curTab = &_upgrades;
    int _rowHeight = 0;

    Ptr<IMatchable> _selection;
    InventoryEntries _massSelection;
    bool _isMassSelectMode = false;
    int _massGoldPreview = 0, _massDustPreview = 0;
    int _massItemAmountPreview = 0;  // the number of selected copies
};

}  // namespace Diza
