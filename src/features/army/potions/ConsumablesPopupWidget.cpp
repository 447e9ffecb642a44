#include "features/army/potions/ConsumablesPopupWidget.h"
#include "app/composition/MetaGameInstaller.h"
#include "features/army/widgets/displayOptions.h"
#include "features/shop/pages/PageScreen.h"
#include "meta/consumables/ConsumableType.h"
#include "meta/consumables/ConsumablesController.h"
#include "tutorial/tutorialSignals.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

Held<IPopup> ConsumablesPopupWidget::Open(const ConsumablePopupRequest& request) {
    const auto popup = CreateView<ConsumablesPopupWidget>();
    popup->_regiment = request.regiment;
    popup->_onClosed = [onClose = request.onClose, didChange = popup->_didRegimentChangeXp] {
        CallIfSet(onClose, *didChange);
        MetaGameInstaller::Resolve<engine::SignalBus>().Fire(PotionScreenClosedSignal{});
    };
    const auto potions = MetaGameInstaller::Resolve<IViewPresenter>().GetConsumables(ConsumableType::Potion);
    const auto owned = std::ranges::find_if(potions, [](const auto& potion) { return potion->Amount() > 0; });
    if (owned != potions.end()) popup->_selected = static_cast<size_t>(owned - potions.begin());
    popup->Refresh();
    return popup;
}

void ConsumablesPopupWidget::Refresh() {
    auto& presenter = MetaGameInstaller::Resolve<IViewPresenter>();
    _regiment = presenter.GetRegiment(_regiment->Id());
    _potions = presenter.GetConsumables(ConsumableType::Potion);
    _header->ShowRegiment(_regiment);

    ResizeCells(_consumableWidgets, _potions.size(), _Grid->Object());
    for (size_t i = 0; i < _potions.size(); ++i) {
        ConsumableWidget& widget = *_consumableWidgets[i];
        widget.Init(_potions[i], {.AmountDisplayOption = ConsumableAmountDisplayOptions::FancyAmount},
                    [this, i](const auto&, auto&) {
                        _selected = i;
                        Refresh();
                    });
        i == _selected ? widget.Select() : widget.Deselect();
    }
    _Grid->Reposition();

    const IConsumablePresenter& potion = *_potions.at(_selected);
    ConsumableNameLabel->SetText(potion.LocalizedName());
    ConsumableDescriptionLabel->SetText(potion.LocalizedDetailedDescription());
    SetActiveOf(NoConsumables, potion.Amount() < 1);
    ConsumeButton->SetClickable(!_isWaiting && potion.Amount() > 0 && !RegimentHelper::MaxXpReached(*_regiment));

    _neededConsumablesToRankUp = RegimentHelper::GetNeededConsumablesToRank(_regiment->Level(), _potions, *_regiment);
    ConsumeAllNeedToRankButton->SetClickable(!_isWaiting && _neededConsumablesToRankUp &&
                                             !_neededConsumablesToRankUp->IsEmpty() &&
                                             _regiment->Level() < RegimentHelper::GetVorgauntLevel());
}

void ConsumablesPopupWidget::HandleOnApplyConsumableButtonClicked() {
    Consume(_potions.at(_selected)->EffectAmount(), [this, id = _potions.at(_selected)->Id()] {
        MetaGameInstaller::Resolve<ConsumablesController>().ApplyPotion(_regiment, id, WhenApplied());
    });
}

void ConsumablesPopupWidget::HandleOnApplyAllNeededConsumableButtonClicked() {
    if (!_neededConsumablesToRankUp) return;
    OrderedMap<std::string, int> counts;
    int xp = 0;
    for (const auto& [potion, count] : *_neededConsumablesToRankUp) {
        counts.Set(potion->Id(), count);
        xp += potion->EffectAmount() * count;
    }
    Consume(xp, [this, counts] {
        MetaGameInstaller::Resolve<ConsumablesController>().ApplyPotionsForLevel(_regiment, counts, WhenApplied());
    });
}

void ConsumablesPopupWidget::Consume(int xp, Callback send) {
    const auto apply = [this, send] {
        _isWaiting = *_didRegimentChangeXp = true;
        send();
        Refresh();
    };
    const int lost = RegimentHelper::GetMaxLostXpFromPotion(*_regiment, xp);
    if (lost < 1) return apply();

    Hide();
    auto& popups = MetaGameInstaller::Resolve<IPopupFactory>();
    popups.ShowConsumableConfirmationPopup(lost, Guard(this, [this, apply, &popups](bool isConfirmed) {
                                               if (!isConfirmed) return Close();
                                               Enable();
                                               popups.SetCurrentPopup(Ref(this));
                                               apply();
                                           }));
}

Callback ConsumablesPopupWidget::WhenApplied() {
    return Guard(this, [this] {
        _isWaiting = false;
        if (IsShown()) Refresh();
    });
}

}  // namespace Diza
