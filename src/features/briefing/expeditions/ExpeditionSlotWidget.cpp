#include "features/briefing/expeditions/ExpeditionSlotWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIButton.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

bool ExpeditionSlotWidget::IsUnlocked() const { return _slot->State() == ExpeditonSlotState::Unlocked; }

void ExpeditionSlotWidget::Show(Ptr<IExpeditionSlotPresenter> slot) {
    _slot = slot;
    ShowState();
    if (slot->GoalExpeditions() != 0)
        SetTextOf(UnlockGoalLabel, Localized("Slot_Unlock_Goal", slot->NeededExpeditions()));
    if (BuyButton) BuyButton->SetCostPresenter(slot->Cost(), false);
}

void ExpeditionSlotWidget::ShowState() {
    SetActiveOf(StatePickable, IsUnlocked() && !_regiment);
    const bool isAway = _regiment && _regiment->OnExpedition();
    SetActiveOf(StatePicked, IsUnlocked() && _regiment && !isAway);
    SetActiveOf(StateAway, IsUnlocked() && isAway);
    SetActiveOf(Place, !isAway);  // whoever is away stands in the landscape
    SetActiveOf(StateLocked, !IsUnlocked() && !_slot->CanUnlock());
    SetActiveOf(StateBuyable, !IsUnlocked() && _slot->CanUnlock());
}

void ExpeditionSlotWidget::SelectRegiment(Ptr<IRegimentPresenter> regiment) {
    _regiment = regiment;
    ShowState();
    if (!regiment) return SetActiveOf(_portrait, false);
    if (regiment->OnExpedition()) {
        SetSpriteOf(Marcher, "expedition_" + regiment->PortraitIcon());
        return SetTextOf(MarcherName, Localized(regiment->Name()));
    }
    if (!_portrait) _portrait = UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>(PortraitAnchor, Vec3{});
    SetActiveOf(_portrait, true);
    _portrait->Show(regiment, {.DisableCollider = true, .KeepImprovementHidden = true});
}

Ref<ExpeditionSlotWidget> WidgetFactory::CreateSlotWidget(const Ptr<IExpeditionSlotPresenter>& slot,
                                                          SlotAction onClicked) {
    const auto widget = _resourcesManager.GetInstance<ExpeditionSlotWidget>();
    widget->Enable();
    widget->Show(slot);
    widget->Object().SetName("Slot_" + slot->Id());
    for (auto* button : widget->Object().GetAllInChildren<engine::UIButton>(engine::Search::All))
        button->clicks.Add(widget.Get(), [widget, onClicked] { onClicked(widget->Slot()); });
    return widget;
}

}  // namespace Diza
