#include "features/army/training/TrainingCardPopupWidget.h"
#include "features/army/widgets/cardLooks.h"
#include "features/army/widgets/portraits/RegimentPortraitWidget.h"
#include "features/army/widgets/stats/RegimentStatWidget.h"
#include "features/shop/pages/PageScreen.h"
#include "model/stats/ModifiedUnitStats.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

const char* WhyNotTrainable(UpgradeSetItemState state) {
    if (state == UpgradeSetItemState::Disabled) return "TrainingCard_InvalidRank";
    return state == UpgradeSetItemState::Open ? "TrainingCard_UpgradeNotAvailable" : "TrainingCard_AlreadyApplied";
}

}  // namespace

Held<IPopup> TrainingCardPopupWidget::Open(const TrainingCardPopupRequest& request) {
    const auto popup = CreateView<TrainingCardPopupWidget>();
    popup->Show(request);
    return popup;
}

void TrainingCardPopupWidget::Show(const TrainingCardPopupRequest& request) {
    _onUpgrade = request.onUpgrade;
    _onClosed = request.onClosed;
    const Ptr<IRegimentUpgradeSetItemPresenter>& slot = request.upgradeSetItem;
    const Ptr<IUpgradePresenter> card = slot->Upgrade();
    const int owned = request.upgradeOfType ? request.upgradeOfType->Amount() : 0;

    _title->SetText(Localized(card->Name()));
    _quality->SetText(Localized("ItemRarity_" + card->Quality()));
    _quality->SetColor(RarityColor(card->Quality()));
    _quantity->SetText(Localized("Inventory_Amount", owned));
    _description->SetText(Localized(card->Description()));
    _trainingCard->SetSpriteName(card->IconName());
    for (const auto& stat : card->AffectedStats())
        CreateView<RegimentStatWidget>(&_regimentStats->Object())->SetContent(*stat);
    _regimentStats->Reposition();

    const auto portrait = CreateView<RegimentPortraitWidget>(_trainee.Get());
    portrait->Show(request.regiment, {.KeepImprovementHidden = true, .HideRecovering = true, .HideQuest = true});
    portrait->Object().SetName("Regiment_" + request.regiment->Id());

    const bool isApplicable = slot->State() == UpgradeSetItemState::Open && owned > 0;
    _exception->SetText(Localized(WhyNotTrainable(slot->State())));
    SetActiveOf(_exception, !isApplicable);
    _upgradeButton->Label->SetText(Localized("army_train"));
    _upgradeButton->SetCostPresenter(card->UseCosts());
    _upgradeButton->Button->clicks.Replace(this, &TrainingCardPopupWidget::OnUpgradeClicked);
    SetActiveOf(_upgradeButton, isApplicable);
}

void TrainingCardPopupWidget::OnUpgradeClicked() {
    CloseThen([onClosed = _onClosed, onUpgrade = _onUpgrade] {
        CallIfSet(onClosed);
        CallIfSet(onUpgrade);
    });
}

}  // namespace Diza
