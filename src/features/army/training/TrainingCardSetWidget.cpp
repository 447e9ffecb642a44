#include "features/army/training/TrainingCardSetWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "frame/Callback.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "model/stats/ModifiedUnitStats.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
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

int TrainingCardSetWidget::ExpandedSizeFor(const IRegimentUpgradeSetPresenter& set) const {
    if (set.IsClaimable()) return ClaimableSize;
    return set.State() == UpgradeSetState::Locked ? ExpandedWithRequirementSize : ExpandedSize;
}

void TrainingCardSetWidget::Init(IViewPresenter& presenter) { _presenter = &presenter; }

void TrainingCardSetWidget::Show(Set set, int index, Ptr<IRegimentPresenter> regiment) {
    DisposeSlots();
    _isInited = false;
    _set = std::move(set);
    _index = index;
    _regiment = std::move(regiment);

    Object().SetName("TrainingCard_" + _set->Id());
    TitleLabel->SetText(Localized(_set->Name()));
    RequirementLabel->SetText(_set->LocalizedRequiredLevelText());
    const bool isOpen = _set->State() == UpgradeSetState::Open;
    SetActiveOf(stateSprite, !isOpen);
    if (!isOpen) stateSprite->SetSpriteName(_set->StateIconName());
    ClaimableState->SetActive(_set->IsClaimable());

    const Ptr<IStatPresenter> bonus = CompletionBonusOf(*_set);
    _hasBonus = static_cast<bool>(bonus);
    if (bonus) CompletionBonusStatWidget->SetContent(*bonus);
}

void TrainingCardSetWidget::SetExpandedState(bool isExpanded, bool animated) {
    if (std::exchange(_isInited, true) && isExpanded == _isExpanded) return;
    _isExpanded = isExpanded;
    FoldableArrow->Transform().SetLocalEulerAngles({0, 0, isExpanded ? 0.0f : 90.0f});
    SetActiveOf(RequirementLabel, isExpanded && _set->State() == UpgradeSetState::Locked);
    SetActiveOf(CompletionBonusStatWidget, isExpanded && _hasBonus);
    Content->SetActive(isExpanded);
    isExpanded ? CreateSlots() : DisposeSlots();
    FoldGround(animated);
    CallIfSet(OnExpandedChanged, _index, isExpanded, animated);
}

void TrainingCardSetWidget::FoldGround(bool animated) {
    ExpandableContent->SetHeight(ExpandedSizeFor(*_set));
    for (engine::Tween* tween : ExpandableContent->Object().GetAll<engine::Tween>()) {
        const float goal = _isExpanded ? 1 : 0;
        tween->SetFactor(animated ? 1 - goal : goal);
        tween->Sample(tween->Factor());
        animated ? tween->Play(_isExpanded) : tween->SetEnabled(false);
    }
}

void TrainingCardSetWidget::CreateSlots() {
    DisposeSlots();
    for (const SetItem& item : _set->Upgrades()) {
        const auto slot =
            UiUtils::ResourcesManager().GetInstance<TrainingCardSetItemWidget>(TrainingCardsGrid->Object(), Vec3());
        slot->Init(*_presenter);
        slot->Show(_regiment, item, *this);
        _slots.push_back(slot);
    }
    TrainingCardsGrid->RepositionLater();
}

void TrainingCardSetWidget::DisposeSlots() {
    for (const auto& slot : std::exchange(_slots, {})) slot->Dispose();
}

void TrainingCardSetWidget::ShowUpgradeFinishedAnimation(const IRegimentUpgradeSetItemPresenter& item) {
    for (const auto& slot : _slots)
        if (slot->UpgradeSetItem()->UpgradeSetItemId() == item.UpgradeSetItemId()) slot->ShowUpgradeFinishedAnimation();
}

void TrainingCardSetWidget::HandleOnClicked(TrainingCardSetItemWidget& slot) {
    CallIfSet(OnUpgradeSelected, _set, slot.UpgradeSetItem());
}

void TrainingCardSetWidget::OnClaimedClicked() {
    ClaimableState->SetActive(false);
    const Ptr<TrackUpgradeSetData> tracking = _presenter->Tracking().createUpgradeSetCall();
    tracking->Regiment = _regiment->Id();
    tracking->SetId = _set->Id();
    tracking->Rank = _regiment->Level();
    tracking->Stars = _regiment->StarLevel();
    tracking->send();
    CallIfSet(OnFinishUpgradeSet, _set);
}

}  // namespace Diza
