#include "features/briefing/expeditions/ExpeditionsSlotsGrid.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIGrid.h"
#include "features/briefing/expeditions/ExpeditionService.h"
#include "features/briefing/expeditions/ExpeditionSlotWidget.h"
#include "frame/Callback.h"
#include "frame/Follow.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "ui/cards/displayOptions.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/teardown.h"

namespace Diza {

void ExpeditionsSlotsGrid::Init(Slots slots) {
    Hide();
    DisposeAll(_slotWidgets);
    UpdateSlots(std::move(slots));
}

void ExpeditionsSlotsGrid::UpdateSlots(Slots slots) {
    _slots = std::move(slots);
    std::vector<Ref<ExpeditionSlotWidget>> widgets;
    for (const auto& slot : _slots) {
        const Ref<ExpeditionSlotWidget> kept = WidgetOf(*slot);
        if (kept) kept->Show(slot);
        std::erase(_slotWidgets, kept);
        widgets.push_back(kept ? kept : CreateSlotWidget(slot));
    }
    DisposeAll(_slotWidgets);
    _slotWidgets = std::move(widgets);
    SortSlotWidgets();
    Grid->Reposition();
}

Ref<ExpeditionSlotWidget> ExpeditionsSlotsGrid::WidgetOf(const IExpeditionSlotPresenter& slot) const {
    for (const auto& widget : _slotWidgets)
        if (widget->Slot()->Id() == slot.Id()) return widget;
    return nullptr;
}

Ref<ExpeditionSlotWidget> ExpeditionsSlotsGrid::CreateSlotWidget(const Ptr<IExpeditionSlotPresenter>& slot) {
    const auto onTap = Guard(this, [this](Ptr<IExpeditionSlotPresenter> tapped) { HandleOnTappedSlot(tapped); });
    const auto widget = _widgets->CreateSlotWidget(slot, onTap);
    UiUtils::ResourcesManager().SetParent(*widget, Grid->Object());
    return widget;
}

void ExpeditionsSlotsGrid::SortSlotWidgets() {
    std::ranges::sort(_slotWidgets, {}, [](const auto& widget) {
        return std::pair(!widget->IsUnlocked(), widget->Slot()->ConfigIndex());
    });
    int place = 0;
    for (const auto& widget : _slotWidgets) widget->Object().SetSiblingIndex(place++);
}

void ExpeditionsSlotsGrid::HandleOnTappedSlot(const Ptr<IExpeditionSlotPresenter>& slot) {
    if (slot->State() == ExpeditonSlotState::Unlocked)
        PickRegiment(slot);
    else if (slot->CanUnlock())
        CallIfSet(OnBuySlot, slot);
}

std::vector<std::string> ExpeditionsSlotsGrid::Candidates() const {
    std::vector<std::string> candidates;
    for (const auto& regiment : _presenter->GetUnlockedPlayerRegiments())
        if (!regiment->IsRecovering()) candidates.push_back(regiment->Id());
    for (const auto& taken : GetSelectedRegiments()) std::erase(candidates, taken->Id());
    return candidates;
}

void ExpeditionsSlotsGrid::PickRegiment(const Ptr<IExpeditionSlotPresenter>& slot) {
    if (_presenter->GetExpeditions()->RunningExpedition()) return;
    _picker = nullptr;
    _candidates = Follow(this, &ExpeditionsSlotsGrid::Candidates, [this, slot](const std::vector<std::string>& ids) {
        if (_picker && !_picker->IsShown()) return;  // the player has closed it
        if (_picker) _picker->Close();
        OpenPicker(slot, ids);
    });
}

void ExpeditionsSlotsGrid::OpenPicker(const Ptr<IExpeditionSlotPresenter>& slot,
                                      const std::vector<std::string>& candidates) {
    const auto onPicked = Guard(this, [this, slot](Ptr<IRegimentPresenter> regiment) {
        _candidates.End();
        PutRegimentInSlot(slot, regiment);
        _picker = nullptr;
    });
    _picker = _popups->ShowPickRegimentsPopup(candidates, onPicked, RegimentDisplayOptions{});
}

void ExpeditionsSlotsGrid::PutRegimentInSlot(const Ptr<IExpeditionSlotPresenter>& slot,
                                             const Ptr<IRegimentPresenter>& regiment) {
    if (const auto widget = WidgetOf(*slot)) widget->SelectRegiment(regiment);
    CallIfSet(OnRegimentPutIntoSlot, slot->ConfigIndex(), regiment);
}

std::vector<Ptr<IRegimentPresenter>> ExpeditionsSlotsGrid::GetSelectedRegiments() const {
    std::vector<Ptr<IRegimentPresenter>> regiments;
    for (const auto& widget : _slotWidgets)
        if (widget->Regiment()) regiments.push_back(widget->Regiment());
    return regiments;
}

void ExpeditionsSlotsGrid::ClearAllSelectedRegiments() {
    for (const auto& widget : _slotWidgets) widget->SelectRegiment(nullptr);
}

void ExpeditionsSlotsGrid::ShowAllSlots() {
    for (const auto& widget : _slotWidgets) widget->Enable();
    Grid->Reposition();
}

void ExpeditionsSlotsGrid::ShowOnExpedition() {
    for (const Ptr<ParsedStatefulRegiment>& away : _expeditions->GetAllRegimentsOnExpedition()) {
        const auto free = std::ranges::find_if(
            _slotWidgets, [](const auto& widget) { return widget->IsUnlocked() && !widget->Regiment(); });
        if (free != _slotWidgets.end()) (*free)->SelectRegiment(_presenter->GetRegiment(away->name));
    }
    for (const auto& widget : _slotWidgets)
        if (!widget->Regiment()) widget->Hide();
    Grid->Reposition();
}

void ExpeditionsSlotsGrid::Hide() {
    _candidates.End();
    if (_picker && _picker->IsShown()) _picker->Close();
}

}  // namespace Diza
