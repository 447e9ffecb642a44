#include "features/army/training/DrillSergeantScreen.h"
#include "app/composition/MainGameInstaller.h"
#include "engine/scene/Routine.h"
#include "features/army/stats/statRows.h"
#include "features/army/training/TrainingCardSetWidget.h"
#include "features/army/widgets/displayOptions.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "services/tracking/TrackingCallPresenter.h"
#include "services/tracking/records/trackingRecords.h"
#include "ui/Callback.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/regiments/RegimentPresenter.h"

namespace Diza {

Ptr<IRegimentPresenter> DrillSergeantScreen::ChooseRegiment() const {
    const RegimentPresenters regiments = _presenter.GetUnlockedPlayerRegiments();
    for (const auto& regiment : regiments)
        if (regiment->IsClaimableUpgradeSetAvailable()) return regiment;
    if (const auto selection = _presenter.SelectedRegiment(); selection && selection->RegimentPresenter())
        return selection->RegimentPresenter();
    for (const auto& regiment : regiments)
        if (regiment->IsUpgradeImprovementAvailable()) return regiment;
    return regiments.at(0);
}

void DrillSergeantScreen::Show(const Ptr<IRegimentPresenter>& regiment) {
    if (!_view) {
        auto& loadingTimes = MainGameInstaller::Resolve<ITrackLoadingTimeService>();
        loadingTimes.StartTrackingFor(TrackingLoadingTarget::DrillSergeantWindow);
        DrillSergeantScreenView& view = ShowView();
        const FlagCallback onClosed = Guard(this, [this](bool didChange) {
            if (didChange) Refresh();
        });
        view.RegimentGrid->RegisterClickObserver(this, &DrillSergeantScreen::HandleOnClicked);
        view.Consumables->OnPotionSelected =
            Guard(this, [this, onClosed] { _popups.ShowConsumablePopup(_regiment, onClosed); });
        view.Consumables->OnDustSelected =
            Guard(this, [this, onClosed] { _popups.ShowDustApplicationPopup(_regiment->Id(), onClosed); });
        loadingTimes.StopTrackingFor(TrackingLoadingTarget::DrillSergeantWindow);
    }
    _regiment = regiment;
    _regimentStatsBeforeUpgradeApplied = regiment->Stats();
    _presenter.SetSelectedRegiment(regiment);
    Refresh();
    _view->RegimentGrid->TeleportScrollViewTo(regiment, false);
    _view->ScrollView->ResetPosition();
}

void DrillSergeantScreen::HandleOnClicked(RegimentPortraitWidget& portrait) {
    if (const auto tapped = portrait.Regiment; tapped->Id() != _regiment->Id()) Show(tapped);
}

void DrillSergeantScreen::Refresh() {
    if (!_view) return;
    _regiment = _presenter.GetRegiment(_regiment->Id());
    _view->RegimentGrid->Show(_presenter.GetUnlockedPlayerRegiments(),
                              {.ProgressBar = true,
                               .ImprovementType = RegimentImprovementType::Upgrade,
                               .RefreshOnGoldChange = true,
                               .HideQuest = true});
    _view->RegimentGrid->SelectWidgetOf(_regiment);
    _view->Consumables->SetDataContext(_paragon.GetConsumableViewData(_regiment->Id()));
    RegimentStatsScreenView& sheet = *_view->RegimentStatsView;
    if (!sheet.StatsList) {
        sheet.Initialize();
        sheet.StatsList->Init();
    }
    sheet.StatsList->ShowRegiment(_regiment);
    sheet.StatsHeader->ShowRegiment(_regiment);
    const auto before = std::exchange(_regimentStatsBeforeUpgradeApplied, _regiment->Stats());
    for (const auto& stat : ChangedStats(*before, *_regimentStatsBeforeUpgradeApplied))
        sheet.StatsList->ShowStatUpdatedAnimation(*stat);
    ShowSets();
}

void DrillSergeantScreen::ShowSets() {
    std::vector<Set> sets = _regiment->UpgradeSets();
    const auto order = [](const Set& set) { return std::tuple(!set->IsClaimable(), set->State(), set->SortId()); };
    StableSort(sets, [&](const Set& a, const Set& b) { return order(a) < order(b); });

    ResizeCells(_view->SetWidgets, sets.size(), *_view->UpgradeCardSets);
    for (size_t i = 0; i < sets.size(); ++i) {
        TrainingCardSetWidget& widget = *_view->SetWidgets[i];
        widget.OnSlotSelected = Guard(this, [this, set = sets[i]](SetItem item) { OnUpgradeSelected(set, item); });
        widget.OnFinishSet = Guard(this, [this, set = sets[i]] { OnFinishUpgradeSet(set); });
        widget.Show(sets[i]);
    }
}

void DrillSergeantScreen::OnUpgradeSelected(const Set& set, const SetItem& item) {
    const IPurchaseService::UpgradeCallback train =
        Guard(this, [this, id = _regiment->Id()](const Set& paidSet, const SetItem& paidItem) {
            _upgrades.StartUpgrade(id, paidSet->Id(), paidItem->UpgradeSetItemId(), paidItem->Upgrade()->Id());
            Refresh();
        });
    const Callback purchase = Guard(this, [this, regiment = _regiment, set, item, train] {
        _purchases.PurchaseRegimentUpgrade(regiment, set, item, train);
    });
    _popups.ShowTrainingCard(_presenter.GetUpgrade(item->Upgrade()->Id()), set, _regiment, item, purchase, {});
}

void DrillSergeantScreen::OnFinishUpgradeSet(const Set& set) {
    const TrackingCallPresenter& calls = _presenter.Tracking();
    const Ptr<TrackUpgradeSetData> tracking = calls.createUpgradeSetCall();
    tracking->Regiment = _regiment->Id();
    tracking->SetId = set->Id();
    tracking->Rank = _regiment->Level();
    tracking->Stars = _regiment->StarLevel();
    tracking->send();

    _popups.ShowSetRewards(set, _regiment, _view->RegimentStatsView->StatsList->StatWidgets(),
                           Guard(this, [this, id = _regiment->Id(), setId = set->Id()] {
                               _upgrades.FinishUpgradeSet(id, setId);
                               Refresh();
                           }));
}

void DrillSergeantScreen::OnExit(bool isReentry) {
    if (isReentry) return;
    Dispose();
    _popups.CloseCurrentPopup();
}

}  // namespace Diza
