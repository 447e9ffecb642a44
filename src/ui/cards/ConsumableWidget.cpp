/*
 * Fills the card from a consumable presenter and switches its selected and claimed looks. Init
 * stores the options and the callback and then hands over to ChangeConsumable, which can be called
 * again later to show another consumable with the same settings. A click passes the current
 * presenter and the widget to the callback.
 */
#include "ui/cards/ConsumableWidget.h"
#include "frame/Callback.h"
#include "ui/cards/cardLooks.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/IConsumablePresenter.h"

namespace Diza {

void ConsumableWidget::Init(Ptr<IConsumablePresenter> consumable, ConsumableDisplayOptions options,
                            ClickCallback onClick) {
    // Must be stored before ChangeConsumable, which reads the amount format from it.
    _options = options;
    _onClick = std::move(onClick);
    Collider->SetEnabled(!options.DisableCollider);
    ChangeConsumable(std::move(consumable));
}

void ConsumableWidget::ChangeConsumable(Ptr<IConsumablePresenter> consumable) {
    // The presenter must not be null, as the lines below use it at once.
    _consumable = std::move(consumable);
    Sprite->SetSpriteName(_consumable->SpriteName());
    Border->SetColor(RarityColor(Rarity()));
    Object().SetName("ConsumableWidget_" + _consumable->Id());
    const int amount = _consumable->Amount();
    AmountLabel->SetText(_options.AmountDisplayOption == ConsumableAmountDisplayOptions::FancyAmount
                             ? Localized("Inventory_Amount", amount)
                             : std::to_string(amount));
}

void ConsumableWidget::Select() { ShowSelection(SelectedState, TweenSelected, true); }
void ConsumableWidget::Deselect() { ShowSelection(SelectedState, TweenSelected, false); }

bool ConsumableWidget::Toggle() {
    SelectedState->IsActive() ? Deselect() : Select();
    // Read back from the scene object, which is the only record of the selection.
    return SelectedState->IsActive();
}

void ConsumableWidget::Claim(bool isClaimed) {
    Sprite->SetColor(isClaimed ? _claimedColor : Color::White);
    AmountLabel->SetColor(isClaimed ? _claimedColor : Color::White);
    // Undoing a claim brings back the rarity colour here, not white.
    Border->SetColor(isClaimed ? _claimedColor : RarityColor(Rarity()));
}

std::string ConsumableWidget::Rarity() const { return _consumable->Rarity(); }

void ConsumableWidget::OnClicked() { CallIfSet(_onClick, _consumable, *this); }

void ConsumableWidget::Dispose() {
    DizaUIWidget::Dispose();
    _onClick = nullptr;
    _consumable = nullptr;
}

}  // namespace Diza
