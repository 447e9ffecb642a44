#include "features/army/inventory/InventoryScreenView.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/screenSettings.h"
#include "engine/ui/UIPanel.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/forge/IUltraProgressionMediator.h"
#include "meta/forge/IUltraProgressionService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/SceneScriptExtensions.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/tabs.h"

namespace Diza {

namespace {

/// What a tab says about its entries while none of them is selected.
struct Kind {
    const char* icon;
    const char* titleKey;
    const char* textKey;
};

constexpr Kind Kinds[] = {
    {"Inventory_Cards", "inventory_tab_cards", "inventory_about_cards"},
    {"Inventory_Potions", "inventory_tab_consumables", "inventory_about_consumables"},
    {"Inventory_Shards", "inventory_tab_shards", "inventory_about_shards"},
    {"Inventory_Materials", "inventory_tab_materials", "inventory_about_materials"},
    {"Inventory_Items", "inventory_tab_items", "inventory_about_items"},
};

/// Only cards are sold here.
Ptr<ICostPresenter> GoldValueOf(const Ptr<IMatchable>& entry) {
    if (const auto card = entry.As<IUpgradePresenter>())
        for (const Ptr<ICostPresenter>& reward : card->SellRewards())
            if (reward->Type() == "gold") return reward;
    return nullptr;
}

/// Shows a value on the small and the large button of one currency. `total`, if given, replaces the value of one piece.
void ShowValue(ButtonWithCostWidget& small, ButtonWithCostWidget& large, const Ptr<ICostPresenter>& value,
               std::optional<int> total = {}) {
    if (!value) return;
    for (ButtonWithCostWidget* button : {&small, &large}) {
        button->SetCostPresenter(value, false);
        if (total) button->SetCost(std::to_string(*total));
    }
}

}  // namespace

void InventoryScreenView::Init() {
    const auto& cellTemplate = _settings->InventoryAssetSettings->ITEMSCELL;
    _rowHeight = UiUtils::ResourcesManager().Get<engine::UIWidget>(cellTemplate)->Height();
    for (const auto& button : {_smallSellButton, _largeSellButton}) {
        button->Label->SetText(Localized("inventory_sell"));
        button->Button->clicks.Replace(this, &InventoryScreenView::OnSellItemClick);
    }
    for (const auto& button : {_smallConvertButton, _largeConvertButton}) {
        button->Label->SetText(Localized("inventory_convert"));
        button->Button->clicks.Replace(this, &InventoryScreenView::OnConvertItemClick);
    }
    SetMassSelectMode(false);
}

void InventoryScreenView::Reset() {
    constexpr int Overlap = 5;
    const int height = _tabBackground->Height() / static_cast<int>(_tabButtons.size()) + Overlap;
    for (const auto& button : _tabButtons) button->Get<engine::UIWidget>()->SetHeight(height);
}

// Tabs

void InventoryScreenView::SwitchTo(IInventoryTab& tab) {
    Deselect();
    _curTab = &tab;
    const IInventoryTab* tabs[] = {&_upgrades, &_consumables, &_shards, &_materials, &_items};
    const auto place = std::ranges::find(tabs, _curTab) - tabs;
    ShowChosen(_tabButtons, place, OptionLook);
    _kindIcon->SetSpriteName(Kinds[place].icon);
    _kindTitle->SetText(Localized(Kinds[place].titleKey));
    _kindLabel->SetText(Localized(Kinds[place].textKey));
    SetMassSelectMode(false);
}

void InventoryScreenView::ShowUpgrades(UpgradePresenters entries, bool keepPosition, const Ptr<IMatchable>& selected) {
    SwitchTo(_upgrades);
    _upgrades.Show(std::move(entries), keepPosition, selected);
}

void InventoryScreenView::ShowConsumables(ConsumablePresenters entries, bool keepPosition,
                                          const Ptr<IMatchable>& selected) {
    SwitchTo(_consumables);
    _consumables.Show(std::move(entries), keepPosition, selected);
}

void InventoryScreenView::ShowResources(std::vector<Ptr<IResourcePresenter>> entries, bool keepPosition,
                                        const Ptr<IMatchable>& selected) {
    SwitchTo(_shards);
    _shards.Show(std::move(entries), keepPosition, selected);
}

void InventoryScreenView::ShowMaterials(std::vector<Ptr<IMaterialPresenter>> entries, bool keepPosition,
                                        const Ptr<IMatchable>& selected) {
    SwitchTo(_materials);
    _materials.Show(std::move(entries), keepPosition, selected);
}

void InventoryScreenView::ShowItems(ItemPresenters entries, bool keepPosition, const Ptr<IMatchable>& selected) {
    SwitchTo(_items);
    _items.Show(std::move(entries), keepPosition, selected);
}

void InventoryScreenView::ShowComingSoon(std::string_view textKey) {
    _comingSoonState->SetActive(!textKey.empty());
    if (!textKey.empty()) _comingSoonLabel->SetText(Localized(textKey));
}

int InventoryScreenView::GetNumCells() {
    // Empty rows fill the window.
    const int rows = _curTab->GetNumCells();
    const int rowsInSight = Truncate(_scrollTableView->Panel()->ViewSize().y / static_cast<float>(_rowHeight));
    return rows == 0 ? 0 : std::max(rows, rowsInSight);
}

// Selecting

bool InventoryScreenView::DustIsInUse() const { return _paragon->IsActiveForPlayer(); }

Ptr<ICostPresenter> InventoryScreenView::DustValueOf(const Ptr<IMatchable>& entry) const {
    const auto* dustable = dynamic_cast<const IDustable*>(entry.Get());
    const Ptr<ICostPresenter> dust = dustable && DustIsInUse() ? dustable->Dust() : nullptr;
    return dust && !dust->CostsZero() ? dust : nullptr;
}

bool InventoryScreenView::CanMassSelect() const {
    return _curTab == &_upgrades || (_curTab != &_items && DustIsInUse());
}

void InventoryScreenView::SetMassSelectMode(bool isOn) {
    _isMassSelectMode = isOn;
    _massSelection.clear();
    _massGoldPreview = _massDustPreview = _massItemAmountPreview = 0;
    Deselect();  // A highlighted card would look as if it were part of the mass selection.
    SetActiveOf(_massSelectButton, !isOn && CanMassSelect());
    SetActiveOf(_cancelMassSelectButton, isOn);
    _selectElementLabel->SetText(Localized(isOn ? "inventory_mass_select_element" : "Inventory_Select_Element"));
}

void InventoryScreenView::ShowNoItemSelected() {
    _selection = nullptr;
    _noItemSelectedState->SetActive(true);
    _itemSelectedState->SetActive(false);
    SetButtonVisibility(false, false);
}

void InventoryScreenView::SelectItem(const Ptr<IMatchable>& entry) {
    _isMassSelectMode ? ToggleInMassSelection(entry) : SelectSingle(entry);
}

void InventoryScreenView::SelectSingle(const Ptr<IMatchable>& entry) {
    _selection = entry;
    _noItemSelectedState->SetActive(false);
    _itemSelectedState->SetActive(true);
    _detailedInfoWidget->ShowGeneric(entry);

    const Ptr<ICostPresenter> gold = GoldValueOf(entry), dust = DustValueOf(entry);
    ShowValue(*_smallSellButton, *_largeSellButton, gold);
    ShowValue(*_smallConvertButton, *_largeConvertButton, dust);
    SetButtonVisibility(static_cast<bool>(gold), static_cast<bool>(dust));

    const std::string batch = "UltraProgression_Trade2";
    if (!_tutorials->GetProgressForBatch(batch) || _tutorials->IsTutorialFinished(batch))
        _tutorials->TryStartingTutorial(TutorialEntryPoint::Any);
}

void InventoryScreenView::ToggleInMassSelection(const Ptr<IMatchable>& entry) {
    const bool wasSelected = std::erase_if(_massSelection, [&](const auto& other) { return other->IsMatched(entry); });
    if (!wasSelected) _massSelection.push_back(entry);
    const int sign = wasSelected ? -1 : 1;

    const Ptr<ICostPresenter> gold = GoldValueOf(entry), dust = DustValueOf(entry);
    int copies = 0;
    if (gold) {
        copies = entry.As<IUpgradePresenter>()->Amount();
        _massGoldPreview += sign * copies * Truncate(gold->Amount());
        ShowValue(*_smallSellButton, *_largeSellButton, gold, _massGoldPreview);
    }
    if (dust) {
        const auto data = _paragonViews->GetConvertItemPopupViewData(entry);
        copies = data ? data->AmountOwned : 0;
        _massDustPreview += sign * copies * Truncate(dust->Amount());
        ShowValue(*_smallConvertButton, *_largeConvertButton, dust, _massDustPreview);
    }
    _massItemAmountPreview += sign * copies;
    SetButtonVisibility(gold && !_massSelection.empty(), dust && !_massSelection.empty());
}

// Selling and converting

void InventoryScreenView::SetButtonVisibility(bool hasGoldCost, bool hasDustCost) {
    SetActiveOf(_sellingOptionsTitle, hasGoldCost || hasDustCost);
    SetActiveOf(_smallSellButton, hasGoldCost && hasDustCost);
    SetActiveOf(_smallConvertButton, hasGoldCost && hasDustCost);
    SetActiveOf(_largeSellButton, hasGoldCost && !hasDustCost);
    SetActiveOf(_largeConvertButton, hasDustCost && !hasGoldCost);
    _buttonTable->Reposition();
    SceneScriptExtensions::InvokeAtEndOfFrame(*this, [this] { _detailScrollView->ResetPosition(); });
}

void InventoryScreenView::OnSellItemClick() {
    if (!_massSelection.empty()) return RaiseMassAction(MassInventoryAction::SellForGold, _massGoldPreview);
    if (const auto card = _upgrades.CurrentSelection()) OnSellUpgrade.Raise(card);
}

void InventoryScreenView::OnConvertItemClick() {
    if (!_massSelection.empty()) return RaiseMassAction(MassInventoryAction::ConvertForDust, _massDustPreview);
    if (const auto entry = _selection) OnConvertItem.Raise(entry);
}

void InventoryScreenView::RaiseMassAction(MassInventoryAction action, int preview) {
    if (preview <= 0 || !CanMassSelect()) return;
    _selection = _massSelection.front();
    OnMassAction.Raise(_massSelection, action, _massItemAmountPreview, preview);
}

}  // namespace Diza
