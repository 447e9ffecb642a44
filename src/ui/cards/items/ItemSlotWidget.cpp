#include "ui/cards/items/ItemSlotWidget.h"
#include "engine/storage/KeyValueStore.h"
#include "frame/naming/Assets.h"
#include "model/items/itemSignals.h"
#include "ui/cards/cardLooks.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

std::string SeenKeyOf(const IItemPresenter& item) { return "SeenItem_" + item.Id(); }

}  // namespace

void ItemSlotWidget::ShowItem(Ptr<IItemPresenter> item, ItemDisplayOptions options) {
    Object().SetName(Format("ItemSlotWidget_{0}_Level_{1}", {item->BaseId(), item->Level()}));
    SetupItem(std::move(item), options);
    ShowImprovement(!options.KeepImprovementHidden && _item->IsImprovement());
    if (NewIndicator) NewIndicator->SetLoop(options.NewItem == NewItemEffect::ShineLoop);
    SetActiveOf(NewIndicator,
                options.NewItem != NewItemEffect::NoEffect && !engine::KeyValueStore::Has(SeenKeyOf(*_item)));
    CountFrame->SetActive(options.ShowCounter);
}

void ItemSlotWidget::ShowGroup(Ptr<IItemPresenter> groupedItem, ItemDisplayOptions options) {
    UpdateCount(groupedItem->Amount());
    ShowItem(std::move(groupedItem), options);
}

void ItemSlotWidget::ShowItemSlot(Ptr<IItemPresenter> item, const Ptr<IRegimentPresenter>& regiment,
                                  ItemDisplayOptions options) {
    SetupItem(std::move(item), options);
    ShowImprovement(regiment->IsItemImprovementAvailable(_item->Slots()->Slot()));
}

void ItemSlotWidget::ShowEmpty(Slot slot, const Ptr<IRegimentPresenter>& regiment, ItemDisplayOptions options) {
    _displayOptions = options;
    Empty->SetSpriteName(Format("Empty_{0}_Icon", {slot}));
    SetActiveOf(LevelUpIcon, false);
    SetActiveOf(LevelUpCantAffordIcon, false);
    SetActiveOf(LightningFX, false);
    Object().SetName(Format("ItemSlotWidget_{0}", {slot}));

    const bool canEquip = regiment && regiment->State() != RegimentState::Locked;
    ShowImprovement(canEquip && regiment->IsItemImprovementAvailable(slot));
    Collider->SetEnabled(canEquip);
    ShowFilled(false);
}

void ItemSlotWidget::SetupItem(Ptr<IItemPresenter> item, ItemDisplayOptions options) {
    StopListening();
    _item = std::move(item);
    _displayOptions = options;
    Icon->SetSpriteName(_item->IconName());
    Icon->SetEnabled(true);
    Rarity->SetColor(RarityColor(_item->Rarity()));
    Rarity->SetEnabled(true);
    SetActiveOf(LightningFX, _item->HasLightning());

    if (options.ReactToFusion) _item->ListenForgingValidity(*this);
    UpdateLevelUpVisibility();
    Collider->SetEnabled(!options.DisableCollider);
    ShowFilled(true);
}

void ItemSlotWidget::UpdateCount(int amount) { CountLabel->SetText("x" + std::to_string(amount)); }

void ItemSlotWidget::HideItem() {
    StopListening();
    Icon->SetEnabled(false);
    Rarity->SetEnabled(false);
}

void ItemSlotWidget::Reset() {
    StopListening();
    _item = nullptr;
    UpdateLevelUpVisibility();
}

void ItemSlotWidget::Animate() {
    if (Object().IsActiveInHierarchy()) PulseFlag(*this, Animator, "Jitter");
}

void ItemSlotWidget::SetSelected(bool selected) {
    SetActiveOf(UnselectedOverlay, !selected);
    ShowSelection(SelectedOverlay, TweenSelected, selected);
}

bool ItemSlotWidget::Toggle() {
    SetSelected(!Selected());
    return Selected();
}

void ItemSlotWidget::HandleOnClicked() {
    if (_item && _displayOptions.NewItem != NewItemEffect::ShineOnceAndDontSaveAsSeen)
        engine::KeyValueStore::SetText(SeenKeyOf(*_item), "");
    SetActiveOf(NewIndicator, false);
    NotifyObservers();
}

void ItemSlotWidget::OnCreated() {
    if (!_signals) return;  // there is no container when a layout is only previewed
    _signals->Subscribe<ItemFusionStartedSignal>(this, &ItemSlotWidget::OnFusionStarted);
    _signals->Subscribe<ItemFusionFinishedSignal>(this, &ItemSlotWidget::OnFusionFinished);
}

void ItemSlotWidget::OnDestroyed() {
    _item = nullptr;
    ClearObservers();
}

void ItemSlotWidget::StopListening() {
    if (_item && _displayOptions.ReactToFusion) _item->UnlistenForgingValidity(*this);
}

void ItemSlotWidget::ShowFilled(bool isFilled) {
    SetActiveOf(Icon, isFilled);
    SetActiveOf(Rarity, isFilled);
    SetActiveOf(Empty, !isFilled);
}

void ItemSlotWidget::ShowImprovement(bool doShow) {
    SetActiveOf(Improvement, doShow && !_displayOptions.KeepImprovementHidden);
}

void ItemSlotWidget::UpdateLevelUpVisibility() {
    const auto forging = _item ? _item->CurrentForging() : nullptr;
    const bool canGrow =
        _item && _displayOptions.ReactToFusion && !forging && !_item->ForgingValidity()->MaxLevelReached();
    const bool isAffordable = canGrow && _item->IsForgingAffordable();
    SetActiveOf(LevelUpIcon, isAffordable);
    SetActiveOf(LevelUpCantAffordIcon, canGrow && !isAffordable);
    WaitingProgressWidget->ShowWaiting(forging);
}

void ItemSlotWidget::OnFusionStarted(const ItemFusionStartedSignal& signal) {
    if (_item && _item->Id() == signal.Id && _item->IsUpgrading()) UpdateLevelUpVisibility();
}

void ItemSlotWidget::OnFusionFinished(const ItemFusionFinishedSignal& signal) {
    if (!_item || _item->Id() != signal.Id) return;
    _item->UpdateItemPriceAfterForgingIsFinished();
    Animate();
    UpdateLevelUpVisibility();
}

}  // namespace Diza
