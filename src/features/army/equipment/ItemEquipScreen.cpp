#include "features/army/equipment/ItemEquipScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "foundation/logging/DebugLog.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/metaGameSignals.h"
#include "model/items/ItemsController.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"

namespace Diza {

void ItemEquipScreen::OnEntry() {
    DebugLog::Info("Entering the Item Equip Screen");
    const bool isFirstTime = !_view;
    if (isFirstTime) _loadingTimes.StartTrackingFor(TrackingLoadingTarget::ItemEquipWindow);
    if (CreateViewIfNull(UiUtils::Templates().BARRACKS_UNITITEMS_PANEL)) {
        _view->Init(_featureController);
        _view->OnEquip = Guard(this, [this](Ptr<IItemPresenter> item) { Equip(item); });
        _view->OnClose = Guard(this, [this] { _executor.BackToBarracks(false); });
    }
    if (!_reloads.IsActive())
        _reloads = _signalBus.Subscribe<ControllersReloadedSignal>(this, &ItemEquipScreen::OnControllersReloaded);
    _view->Show();
    if (isFirstTime) _loadingTimes.StopTrackingFor(TrackingLoadingTarget::ItemEquipWindow);
}

void ItemEquipScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment, Ptr<ISlotPresenter> slot,
                                           ItemCallback onItemSelected) {
    DebugLog::Info("Entering the ItemEquipScreen With 2 Arguments(regiment,item)");
    ShowSlot(std::move(regiment), slot->Slot(), std::move(onItemSelected));
}

void ItemEquipScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment, ItemCallback onItemSelected) {
    DebugLog::Info("Entering the ItemEquipScreen With 1 Argument (regiment).");
    OnEntryWithArguments(std::move(regiment), Ptr<ISlotPresenter>(Make<SlotPresenter>(_lastSlot)),
                         std::move(onItemSelected));
}

void ItemEquipScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment, Ptr<IItemPresenter> item,
                                           ItemCallback onItemSelected) {
    ShowSlot(std::move(regiment), item->Slots()->Slot(), std::move(onItemSelected));
    if (_item) _view->SelectUnequippedItem(item);
}

void ItemEquipScreen::OnExit(bool isReentry) {
    DebugLog::Info("Exiting the ItemEquipScreen");
    if (!_view) return;
    if (isReentry) return _view->Clear();
    _reloads.End();
    _view->Hide();
}

void ItemEquipScreen::ShowSlot(Ptr<IRegimentPresenter> regiment, Slot slot, ItemCallback onItemSelected) {
    OnEntry();
    _view->OnSelect = std::move(onItemSelected);
    _regiment = std::move(regiment);
    _lastSlot = slot;
    ShowItems(false);
}

void ItemEquipScreen::ShowItems(bool keepPosition) {
    const ItemPresenters worn = _regiment->Items();
    const auto found = std::ranges::find(worn, _lastSlot, [](const auto& item) { return item->Slots()->Slot(); });
    _item = found == worn.end() ? nullptr : *found;

    const ItemPresenters candidates = Candidates();
    if (_item)
        _view->ShowEquippedItem(_item, _regiment->State() == RegimentState::Locked, _regiment->Level());
    else
        _view->ShowEmptySlot(_lastSlot, !candidates.empty());
    _view->ShowUnequippedItems(candidates, *_regiment, keepPosition);
}

ItemPresenters ItemEquipScreen::Candidates() const {
    const auto rank = [level = _regiment->Level()](const Ptr<IItemPresenter>& item) {
        return std::tuple(item->GetRequiredRegimentLevel() <= level, item->RarityLevel(), item->Level());
    };
    ItemPresenters items = _viewPresenter.GetItemsForRegimentOnSlot(_regiment, _lastSlot);
    StableSort(items, [&](const auto& a, const auto& b) { return rank(a) > rank(b); });
    return items;
}

void ItemEquipScreen::Equip(const Ptr<IItemPresenter>& item) {
    if (!_executor.IsInState(State::UnitItems)) return;
    const Ptr<IStatsPresenter> prevComparedStats = _regiment->CompareStatsWithItem(item);
    TrackEquipData(*item, *_regiment).send();
    _itemsController.EquipItem(_regiment->Id(), item->Id());
    _executor.BackToBarracksAfterEquip(_regiment, item, prevComparedStats);
}

void ItemEquipScreen::OnControllersReloaded(const ControllersReloadedSignal&) {
    const Ptr<IRegimentPresenter> regiment = _regiment ? _viewPresenter.GetRegiment(_regiment->Id()) : nullptr;
    if (!regiment || !_view) return;
    _regiment = regiment;
    _view->ClearSelection();
    ShowItems(true);
}

}  // namespace Diza
