#include "features/army/training/TrainingCardPopupWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "frame/Follow.h"
#include "meta/contracts/IUpgradeFinderService.h"
#include "model/stats/ModifiedUnitStats.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "ui/cards/cardLooks.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

const char* WhyNotTrainable(UpgradeSetItemState state) {
    switch (state) {
    case UpgradeSetItemState::Disabled:
        return "TrainingCard_InvalidRank";
    case UpgradeSetItemState::Running:
    case UpgradeSetItemState::Finished:
        return "TrainingCard_AlreadyApplied";
    case UpgradeSetItemState::Open:
        return "TrainingCard_UpgradeNotAvailable";
    }
    return "TrainingCard_GenericInvalid";
}

}  // namespace

Held<IPopup> TrainingCardPopupWidget::Open(const TrainingCardPopupRequest& request) {
    Ref popup = dynamic_cast<TrainingCardPopupWidget*>(request.reused.Get());
    if (!popup) popup = UiUtils::ResourcesManager().GetInstance<TrainingCardPopupWidget>();
    popup->Show(request);
    return popup;
}

void TrainingCardPopupWidget::Show(const TrainingCardPopupRequest& request) {
    _upgrade = request.upgradeOfType;
    _regiment = request.regiment;
    _setId = request.upgradeSetItem->UpgradeSetId();
    _slotId = request.upgradeSetItem->UpgradeSetItemId();
    _onUpgrade = request.onUpgrade;
    _onClose = request.onClosed;
    Enable();

    const Ptr<IUpgradePresenter> card = request.upgradeSetItem->Upgrade();
    _title->SetText(Localized(card->Name()));
    _quality->SetText(Localized("ItemRarity_" + card->Quality()));
    _quality->SetColor(RarityColor(card->Quality()));
    _description->SetText(Localized(card->Description()));
    _trainingCard->SetSpriteName(card->IconName());
    _trainingCardRarity->SetColor(RarityColor(card->Quality()));
    _trainee->Show(request.regiment, {.KeepImprovementHidden = true, .HideRecovering = true, .HideQuest = true});
    ShowStats(*card);

    _upgradeButton->Label->SetText(Localized("army_train"));
    _upgradeButton->Button->clicks.Replace(this, &TrainingCardPopupWidget::OnUpgradeClicked);
    _isUpgrading = false;
    // The faction of the day decides where a card can be found.
    _following = Follow(
        this, [this] { return std::tuple(Owned(), Slot()->State(), IsFindable()); },
        &TrainingCardPopupWidget::RefreshButtons);
    _presenter->ListenUpgradeState(*this);
}

void TrainingCardPopupWidget::ShowStats(const IUpgradePresenter& card) {
    constexpr int RowWidth = 350;
    const StatPresenters stats = card.AffectedStats();
    for (size_t i = 0; i < _regimentStats.size(); ++i) {
        RegimentStatWidget& row = *_regimentStats[i];
        row.Object().SetActive(i < stats.size());
        if (i >= stats.size()) continue;
        const IStatPresenter& stat = *stats[i];
        row.SetWidgetWidth(RowWidth);
        row.SetContent("+" + stat.StringValue(), stat.ShortTitle(), stat.Description(), stat.IconName(),
                       stat.Comparision());
    }
}

Ptr<IRegimentUpgradeSetItemPresenter> TrainingCardPopupWidget::Slot() const {
    for (const auto& set : _regiment->UpgradeSets())
        if (set->Id() == _setId)
            for (const auto& slot : set->Upgrades())
                if (slot->UpgradeSetItemId() == _slotId) return slot;
    return nullptr;
}

bool TrainingCardPopupWidget::IsFindable() const {
    const auto slot = Slot();
    return slot->State() == UpgradeSetItemState::Open && _finder->IsUpgradeFindable(slot->Upgrade()->Id());
}

int TrainingCardPopupWidget::Owned() const { return _upgrade ? _upgrade->Amount() : 0; }

void TrainingCardPopupWidget::SetUpgrading(bool isUpgrading) {
    _isUpgrading = isUpgrading;
    RefreshButtons();
}

void TrainingCardPopupWidget::RefreshButtons() {
    const auto slot = Slot();
    const bool isApplicable = slot->State() == UpgradeSetItemState::Open && Owned() > 0;
    const bool canTrain = isApplicable && !_isUpgrading;
    const bool isFindable = IsFindable();

    _quantity->SetText("x" + std::to_string(Owned()));
    _upgradeButton->SetCostPresenter(slot->Upgrade()->UseCosts());
    SetActiveOf(_upgradeButton, canTrain);
    SetActiveOf(_findButton, !canTrain && isFindable);
    SetActiveOf(_exception, !canTrain && !isFindable);
    if (!isApplicable) _exception->SetText(Localized(WhyNotTrainable(slot->State())));
}

void TrainingCardPopupWidget::OnUpgradeClicked() {
    CallIfSet(std::exchange(_onUpgrade, nullptr));
    Close();
}

void TrainingCardPopupWidget::OnFindClicked() {
    _finder->NavigateToUpgrade(DataProviderType::Factions, Slot()->Upgrade()->Id());
}

void TrainingCardPopupWidget::Close() {
    if (!IsDestroyed()) Hide();
    if (_presenter) _presenter->UnlistenUpgradeState(*this);
    _onUpgrade = nullptr;
    CallIfSet(std::exchange(_onClose, nullptr));
}

void TrainingCardPopupWidget::OnDestroyed() {
    UIWidget::OnDestroyed();
    Close();
}

}  // namespace Diza
