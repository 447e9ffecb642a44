#include "features/army/inventory/InventoryScreenView.h"
#include "app/composition/MainGameInstaller.h"
#include "app/composition/MetaGameInstaller.h"
#include "features/army/widgets/ConsumableWidget.h"
#include "features/army/widgets/TrainingCardPortraitWidget.h"
#include "features/forge/paragon/IUltraProgressionMediator.h"
#include "features/forge/paragon/IUltraProgressionService.h"
#include "features/rewards/widgets/MaterialWidget.h"
#include "features/rewards/widgets/RewardResourceWidget.h"
#include "features/shop/pages/PageScreen.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/items/MaterialPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/ISelectable.h"

namespace Diza {

namespace {

constexpr const char* EmptyTabKeys[] = {"Inventory_Empty_Upgrades", "Inventory_Empty_Consumables",
                                        "Inventory_Empty_Shards", "Inventory_Empty_Materials"};

bool DustIsInUse() { return MetaGameInstaller::Resolve<IUltraProgressionService>().IsActiveForPlayer(); }

/// What one piece brings, and how many the player has.
std::pair<Ptr<ICostPresenter>, int> WorthOf(const Ptr<IMatchable>& entry, MassInventoryAction action) {
    if (action == MassInventoryAction::SellForGold) {
        if (const auto card = entry.As<IUpgradePresenter>())
            for (const auto& reward : card->SellRewards())
                if (reward->Type() == "gold") return {reward, card->Amount()};
        return {};
    }
    const auto* dustable = dynamic_cast<const IDustable*>(entry.Get());
    const Ptr<ICostPresenter> dust = dustable && DustIsInUse() ? dustable->Dust() : nullptr;
    if (!dust || dust->CostsZero()) return {};
    const auto data = MetaGameInstaller::Resolve<IUltraProgressionMediator>().GetConvertItemPopupViewData(entry);
    return {dust, data ? data->AmountOwned : 0};
}

}  // namespace

void InventoryScreenView::ShowTab(InventoryTab tab, Entries entries) {
    const Ptr<IMatchable> selection = Selection();
    const bool isOtherTab = std::exchange(_tab, tab) != tab;
    _isMassSelectMode = false;
    _selected.clear();
    SelectTab(_tabs, static_cast<size_t>(tab));

    for (const Cell& cell : std::exchange(_cells, {})) {
        cell.widget->Object().SetActive(false);
        cell.widget->Dispose();
    }
    for (const auto& entry : entries) {
        _cells.push_back({entry, CreateWidget(entry)});
        if (entry->IsMatched(selection)) _selected = {entry};
    }
    _grid->Reposition();
    if (isOtherTab) _scrollView->ResetPosition();
    _emptyLabel->SetText(Localized(EmptyTabKeys[static_cast<size_t>(tab)]));
    SetActiveOf(_emptyLabel, entries.empty());

    _sellButton->Label->SetText(Localized("inventory_sell"));
    _sellButton->Button->clicks.Replace(this, &InventoryScreenView::OnSellItemClick);
    _convertButton->Label->SetText(Localized("inventory_convert"));
    _convertButton->Button->clicks.Replace(this, &InventoryScreenView::OnConvertItemClick);
    ShowSelection();
}

Ref<DizaUIWidget> InventoryScreenView::CreateWidget(const Ptr<IMatchable>& entry) {
    engine::SceneObject* parent = &_grid->Object();
    const auto select = [this, entry](auto&&...) { SelectItem(entry); };
    if (const auto card = entry.As<IUpgradePresenter>()) {
        const auto widget = CreateView<TrainingCardPortraitWidget>(parent);
        widget->Show(card, {.ShowCounter = true, .NewCard = NewCardEffect::NoEffect});
        widget->SetSmallUpgradeIndicatorStatus(
            MainGameInstaller::Resolve<RegimentUpgradesController>().CanUpgradeBeUsedByAnyRegiment(card->Id()));
        widget->OnClick.Add(this, &InventoryScreenView::OnCardClicked);
        return widget;
    }
    if (const auto consumable = entry.As<IConsumablePresenter>()) {
        const auto widget = CreateView<ConsumableWidget>(parent);
        widget->Init(consumable, {}, select);
        return widget;
    }
    if (const auto material = entry.As<IMaterialPresenter>()) {
        const auto widget = CreateView<MaterialWidget>(parent);
        widget->Init(material, select);
        return widget;
    }
    const auto shards = entry.As<IResourcePresenter>();
    const auto widget = CreateView<RewardResourceWidget>(parent);
    widget->Show(nullptr, shards, "");
    widget->Sprite->SetSpriteName("Reward_Icon_" + shards->Type());
    widget->OnClick = select;
    return widget;
}

void InventoryScreenView::OnCardClicked(TrainingCardPortraitWidget& card) { SelectItem(card.Presenter()); }

void InventoryScreenView::SelectItem(const Ptr<IMatchable>& entry) {
    if (std::erase(_selected, entry) == 0) {
        if (!_isMassSelectMode) _selected.clear();
        _selected.push_back(entry);
    }
    ShowSelection();
}

void InventoryScreenView::SetMassSelectMode(bool isOn) {
    _isMassSelectMode = isOn;
    _selected.clear();
    ShowSelection();
}

void InventoryScreenView::ShowSelection() {
    for (const Cell& cell : _cells) {
        auto& widget = dynamic_cast<ISelectable&>(*cell.widget);
        std::ranges::count(_selected, cell.entry) > 0 ? widget.Select() : widget.Deselect();
    }
    const Ptr<IMatchable> selection = Selection();
    SetActiveOf(_details, static_cast<bool>(selection));
    if (selection) _details->ShowGeneric(selection);
    _selectElementLabel->SetText(
        Localized(_isMassSelectMode ? "inventory_mass_select_element" : "Inventory_Select_Element"));
    SetActiveOf(_selectElementLabel, !selection);
    SetActiveOf(_massSelectButton, !_isMassSelectMode && (_tab == InventoryTab::Upgrades || DustIsInUse()));
    SetActiveOf(_cancelMassSelectButton, _isMassSelectMode);

    for (const auto& [button, action] : {std::pair(_sellButton, MassInventoryAction::SellForGold),
                                         {_convertButton, MassInventoryAction::ConvertForDust}}) {
        const Yield yield = YieldOf(action);
        if (yield.price) button->SetCostPresenter(yield.price, false);
        if (_isMassSelectMode) button->SetCost(std::to_string(yield.total));
        SetActiveOf(button, static_cast<bool>(yield.price));
    }
}

InventoryScreenView::Yield InventoryScreenView::YieldOf(MassInventoryAction action) const {
    Yield yield;
    for (const auto& entry : _selected) {
        const auto [price, copies] = WorthOf(entry, action);
        if (price) yield = {price, yield.copies + copies, yield.total + copies * Truncate(price->Amount())};
    }
    return yield;
}

void InventoryScreenView::Act(MassInventoryAction action) {
    if (const auto selection = Selection())
        return CallIfSet(action == MassInventoryAction::SellForGold ? OnSellUpgrade : OnConvertItem, selection);
    Entries entries = _selected;
    std::erase_if(entries, [action](const auto& entry) { return !WorthOf(entry, action).first; });
    if (const Yield yield = YieldOf(action); yield.total > 0)
        CallIfSet(OnMassAction, entries, action, yield.copies, yield.total);
}

}  // namespace Diza
