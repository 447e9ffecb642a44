#include "features/army/training/TrainingCardSetWidget.h"
#include "features/shop/pages/PageScreen.h"
#include "model/stats/ModifiedUnitStats.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

Ptr<IStatPresenter> CompletionBonusOf(const IRegimentUpgradeSetPresenter& set) {
    Ptr<IStatPresenter> bonus;
    for (const Ptr<IUpgradePresenter>& card : set.CompletionBonus())
        for (const auto& stat : card->AffectedStats())
            if (stat->Value() > 0) bonus = stat;
    return bonus;
}

void TrainingCardSetWidget::Show(Ptr<IRegimentUpgradeSetPresenter> set) {
    _set = std::move(set);
    const UpgradeSetState state = _set->State();
    Object().SetName("TrainingCard_" + _set->Id());
    TitleLabel->SetText(Localized(_set->Name()));
    SetActiveOf(stateSprite, state != UpgradeSetState::Open);
    if (state != UpgradeSetState::Open) stateSprite->SetSpriteName(_set->StateIconName());
    RequirementLabel->SetText(_set->LocalizedRequiredLevelText());
    SetActiveOf(RequirementLabel, state == UpgradeSetState::Locked);
    SetActiveOf(ClaimableState, _set->IsClaimable());

    const auto bonus = CompletionBonusOf(*_set);
    SetActiveOf(CompletionBonusStatWidget, static_cast<bool>(bonus));
    if (bonus) CompletionBonusStatWidget->SetContent(*bonus);
    SetExpandedState(state == UpgradeSetState::Open);
}

void TrainingCardSetWidget::OnSlotClicked(TrainingCardPortraitWidget& card) {
    card.MarkAsSeen();
    const auto items = _set->Upgrades();
    for (size_t i = 0; i < _slots.size(); ++i)
        if (_slots[i].Get() == &card) return CallIfSet(OnSlotSelected, items.at(i));
}

void TrainingCardSetWidget::SetExpandedState(bool isExpanded) {
    Content->SetActive(isExpanded);
    if (!isExpanded) return;
    const auto items = _set->Upgrades();
    ResizeCells(_slots, items.size(), TrainingCardsGrid->Object());
    for (size_t i = 0; i < items.size(); ++i) {
        const Ptr<IRegimentUpgradeSetItemPresenter>& item = items[i];
        TrainingCardPortraitWidget& card = *_slots[i];
        card.Show(item->Upgrade(), {.IsSlot = true, .NewCard = NewCardEffect::NoEffect});
        card.Object().SetName("TrainingCard_" + item->Upgrade()->Id());
        card.SetLargeUpgradeIndicatorStatus(item->CanBeAppliedIgnoringCosts() && item->IsAffordable());
        card.SetLargeNoGoldIndicatorStatus(item->CanBeAppliedIgnoringCosts() && !item->IsAffordable());
        if (item->State() == UpgradeSetItemState::Open || item->State() == UpgradeSetItemState::Disabled)
            card.Disable();
        card.OnClick.Clear();
        card.OnClick.Add(this, &TrainingCardSetWidget::OnSlotClicked);
    }
    TrainingCardsGrid->Reposition();
}

}  // namespace Diza
