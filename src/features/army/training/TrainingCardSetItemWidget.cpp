#include "features/army/training/TrainingCardSetItemWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "features/army/training/TrainingCardPortraitParticleEffect.h"
#include "frame/Follow.h"
#include "meta/contracts/IUpgradeFinderService.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "model/modelSignals.h"
#include "model/stats/ModifiedUnitStats.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/utils/SceneScriptExtensions.h"

namespace Diza {

void TrainingCardSetItemWidget::Init(IViewPresenter& presenter) { _presenter = &presenter; }

void TrainingCardSetItemWidget::Show(Ptr<IRegimentPresenter> regiment, SetItem item,
                                     IWidgetClickObserver<TrainingCardSetItemWidget>& clickObserver) {
    _regiment = std::move(regiment);
    _item = std::move(item);
    Object().SetName("TrainingCardItem_" + _item->Id());

    const Ptr<IUpgradePresenter> card = _item->Upgrade();
    _portrait = UiUtils::ResourcesManager().GetInstance<TrainingCardPortraitWidget>(*_cardPlace, Vec3());
    _portrait->Show(card, {.IsSlot = true, .NewCard = NewCardEffect::NoEffect});
    Follow(this, &TrainingCardSetItemWidget::IsMissingAndFindable,
           [this](bool isFindable) { _portrait->SetUpgradeFinderIndicatorStatus(isFindable); });
    _portrait->Object().SetName("TrainingCard_" + card->Id());  // The tutorial finds the object by this name.
    _portrait->RegisterClickObserver(*this);
    _nameLabel->SetText(Localized(card->Name()));

    _presenter->ListenUpgradeState(*this);
    _gold = _presenter->GetPlayerResource("gold");
    _gold->ListenChange(*this);
    _signals->Subscribe<RegimentUpgradeSuccessfullSignal>(this, &TrainingCardSetItemWidget::OnUpgradeConfirmed);
    RegisterClickObserver(clickObserver);
    ApplyState(*_item);
}

bool TrainingCardSetItemWidget::IsMissingAndFindable() const {
    return _item->State() == UpgradeSetItemState::Open && !_item->CanBeAppliedIgnoringCosts() &&
           _finder->IsUpgradeFindable(_item->Upgrade()->Id());
}

void TrainingCardSetItemWidget::ApplyState(const IRegimentUpgradeSetItemPresenter& item) {
    const bool isRunning = item.State() == UpgradeSetItemState::Running;
    WaitingProgress->HideWaiting();
    _isDropInPending |= isRunning;
    RefreshMarkers();
    isRunning || item.State() == UpgradeSetItemState::Finished ? _portrait->Enable() : _portrait->Disable();
}

void TrainingCardSetItemWidget::RefreshMarkers() { ShowMarkers(_item->IsAffordable()); }
void TrainingCardSetItemWidget::ResourceChanged(int amount) { ShowMarkers(_item->CanBeAppliedWithAmount(amount)); }

void TrainingCardSetItemWidget::ShowMarkers(bool isAffordable) {
    const bool hasCard = _item->CanBeAppliedIgnoringCosts();
    _portrait->SetLargeUpgradeIndicatorStatus(hasCard && isAffordable);
    _portrait->SetLargeNoGoldIndicatorStatus(hasCard && !isAffordable);
}

void TrainingCardSetItemWidget::OnFrame() {
    if (!std::exchange(_isDropInPending, false)) return;
    WaitingProgress->HideWaiting();
    SceneScriptExtensions::InvokeAfterTime(
        *this,
        [this] {
            WaitingProgressContainer->SetActive(true);
            WaitingProgress->HideWaiting();
        },
        0.6f);
    _portrait->AnimateDropInSlot(0.2f);
}

bool TrainingCardSetItemWidget::Shows(const IRegimentPresenter& regiment,
                                      const IRegimentUpgradeSetItemPresenter& item) const {
    return regiment.Id() == _regiment->Id() && item.Id() == _item->Id() &&
           item.UpgradeSetId() == _item->UpgradeSetId() && item.UpgradeSetItemId() == _item->UpgradeSetItemId();
}

void TrainingCardSetItemWidget::UpgradeStarted(const Ptr<IRegimentPresenter>& regiment, const SetItem& item) {
    RefreshMarkers();
    if (!Shows(*regiment, *item)) return;
    WaitingProgress->HideWaiting();
    _portrait->Disable();
    _isDropInPending = true;
}

void TrainingCardSetItemWidget::UpgradeFinished(const Ptr<IRegimentPresenter>& regiment, const SetItem& item) {
    if (!Shows(*regiment, *item)) return;
    ApplyState(*item);
    ShowUpgradeFinishedAnimation();
}

void TrainingCardSetItemWidget::ShowUpgradeFinishedAnimation() {
    if (const auto* effect = _portrait->Get<TrainingCardPortraitParticleEffect>()) effect->ShowEffect();
}

void TrainingCardSetItemWidget::HandleOnClicked() {
    NotifyObservers();
    if (_portrait) _portrait->MarkAsSeen();
}

void TrainingCardSetItemWidget::OnDestroyed() {
    UIWidget::OnDestroyed();
    if (_presenter) _presenter->UnlistenUpgradeState(*this);
    if (_gold) _gold->UnlistenChange(*this);
}

}  // namespace Diza
