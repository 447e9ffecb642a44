#include "features/army/training/DrillSergeantScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/screenSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/layout/LayoutBox.h"
#include "features/army/training/DrillSergeantScreenView.h"
#include "foundation/logging/DebugLog.h"
#include "frame/Follow.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/metaGameSignals.h"
#include "meta/purchases/IPurchaseService.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/screens/State.h"

namespace Diza {

namespace {

/// Returns the regiment that the screen opens with. One with a claimable set comes before `current`, the player's last
/// choice, which may be null.
Ptr<IRegimentPresenter> ChooseRegiment(const RegimentPresenters& regiments, const Ptr<IRegimentPresenter>& current) {
    for (const auto& regiment : regiments)
        if (regiment->IsClaimableUpgradeSetAvailable()) return regiment;
    if (current) return current;
    for (const auto& regiment : regiments)
        if (regiment->IsUpgradeImprovementAvailable()) return regiment;
    return regiments.empty() ? nullptr : regiments.front();
}

}  // namespace

DrillSergeantScreen::DrillSergeantScreen(IViewPresenter& presenter, IPopupFactory& popups, IPurchaseService& purchases,
                                         RegimentUpgradesController& upgrades, IUltraProgressionMediator& paragon,
                                         engine::SignalBus& signalBus, ITrackLoadingTimeService& loadingTimes,
                                         ITutorialService& tutorials, const MasterAssetSettings& settings)
    : _presenter(presenter),
      _popups(popups),
      _purchases(purchases),
      _upgrades(upgrades),
      _paragon(paragon),
      _loadingTimes(loadingTimes),
      _tutorials(tutorials),
      _panel(settings.DrillSergeantSettings->DRILL_SGT_PANEL) {
    signalBus.Subscribe<VorgauntLevelUpPopupClosedSignal>(this, &DrillSergeantScreen::OnLevelUpPopupClosed);
    signalBus.Subscribe<ControllersReloadedSignal>(this, &DrillSergeantScreen::OnControllersReloaded);
}

// Entry and exit

engine::Routine DrillSergeantScreen::OnPreEntry() {
    const UIList& ui = UiUtils::Templates().UI;
    co_yield UiUtils::ResourcesManager().PreloadAssetBundlesForAssetsEnum(
        {_panel, ui.GetPath<RegimentStatsHeaderWidget>(), ui.GetPath<RegimentStatsListWidget>(),
         ui.GetPath<RegimentStatWidget>(), ui.GetPath<TrainingCardSetWidget>(),
         ui.GetPath<TrainingCardPortraitWidget>(), ui.GetPath<TrainingCardSetItemWidget>()});
}

void DrillSergeantScreen::OnEntryWithArguments(AnimationInformation info) {
    if (!_isShown) Enter(info);
}

void DrillSergeantScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) {
    Enter({.Delay = 0.3f, .ShowBuildInAnimation = true});
    SelectRegiment(regiment, false);
    _unitScreen->TeleportScrollViewTo(regiment, true);
}

void DrillSergeantScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment, Ptr<IUpgradePresenter> card) {
    OnEntryWithArguments(regiment);
    SelectUpgrade(card);
}

void DrillSergeantScreen::Enter(AnimationInformation info) {
    const bool isNew = !_view;
    if (isNew) {
        _loadingTimes.StartTrackingFor(TrackingLoadingTarget::DrillSergeantWindow);
        CreateView();
    }
    _presenter.ListenUpgradeState(*this);
    if (!_isShown) Show();
    if (info.ShowBuildInAnimation) ShowTransitionInAnimation(info.Delay);
    if (isNew) _loadingTimes.StopTrackingFor(TrackingLoadingTarget::DrillSergeantWindow);
}

void DrillSergeantScreen::CreateView() {
    _view = UiUtils::ResourcesManager().CreateInstanceFromPath<DrillSergeantScreenView>(_panel);
    const FlagCallback onClosed = Guard(this, [this](bool didRegimentChangeXp) {
        if (didRegimentChangeXp) ReloadContent();
    });
    _view->OnOpenConsumablePopup = Guard(this, [this, onClosed] { _popups.ShowConsumablePopup(_regiment, onClosed); });
    _view->Consumables().OnDustSelected =
        Guard(this, [this, onClosed] { _popups.ShowDustApplicationPopup(_regiment->Id(), onClosed); });
    _view->UpgradeCardSets->OnUpgradeSelected =
        Guard(this, [this](Set set, SetItem item) { OnUpgradeSelected(set, item); });
    _view->UpgradeCardSets->OnFinishUpgradeSet = Guard(this, [this](Set set) { OnFinishUpgradeSet(set); });
    _unitScreen = Make<TrainingUnitScreen>(_view->UnitInspection);
    Follow(
        _view.Get(), [this] { return _isOutdated && !_popups.IsPopupActive(); },
        [this](bool isDue) {
            if (isDue) ReloadContent();
        });
    engine::LayoutBox::Refresh(_view->Object());  // The lists need their final sizes to scroll correctly.
}

void DrillSergeantScreen::Show() {
    _view->Show();
    _unitScreen->RegisterToGrid(this, &DrillSergeantScreen::HandleOnClicked);
    const RegimentPresenters regiments = _presenter.GetUnlockedPlayerRegiments();
    _unitScreen->LoadRegiments(regiments);

    const Ptr<ISelectedRegimentPresenter> selection = _presenter.SelectedRegiment();
    const Ptr<IRegimentPresenter> current = selection ? selection->RegimentPresenter() : nullptr;
    if (const auto chosen = ChooseRegiment(regiments, current)) {
        SelectRegiment(chosen, false);
        if (current) _unitScreen->TeleportScrollViewTo(chosen, true);
    }
    _isShown = true;
}

void DrillSergeantScreen::OnExit(bool isReentry) {
    if (isReentry) return;
    _regiment = nullptr;
    _upgrade = nullptr;
    _isShown = false;
    _presenter.UnlistenUpgradeState(*this);
    Hide();
    _popups.CloseAllPopups();
}

void DrillSergeantScreen::Hide() {
    if (!_view) return;
    _view->Hide();
    _unitScreen->Close();
    _unitScreen->UnregisterFromGrid(this, &DrillSergeantScreen::HandleOnClicked);
}

void DrillSergeantScreen::Dispose() {
    if (const auto view = std::exchange(_view, nullptr)) view->Dispose();
    if (const auto unitScreen = std::exchange(_unitScreen, nullptr)) unitScreen->StopListening();
}

Ref<engine::Tween> DrillSergeantScreen::transitionInTween() const { return _view ? _view->BuildUpTween : nullptr; }
Ref<engine::Tween> DrillSergeantScreen::transitionOutTween() const { return _view ? _view->BuildDownTween : nullptr; }

void DrillSergeantScreen::OnTransitionOutFinished() {
    Hide();
    TransitioningScreen::OnTransitionOutFinished();
}

// Selecting a regiment

void DrillSergeantScreen::SelectRegiment(const Ptr<IRegimentPresenter>& regiment, bool forceReload) {
    if (forceReload || !_regiment || _regiment->Id() != regiment->Id())
        _view->UpgradeCardSets->Show(regiment, !forceReload);
    _regiment = regiment;
    _regimentStatsBeforeUpgradeApplied = regiment->Stats();
    _unitScreen->SelectRegiment(regiment);
    _unitScreen->SelectUpgrade(_upgrade);
    _presenter.SetSelectedRegiment(regiment);
    _view->Consumables().SetDataContext(_paragon.GetConsumableViewData(regiment->Id()));
}

void DrillSergeantScreen::SelectUpgrade(const Ptr<IUpgradePresenter>& card) {
    DebugLog::Debug("Drill:SelectUpgrade");
    _upgrade = card;
    _unitScreen->SelectUpgrade(card);
}

void DrillSergeantScreen::DeselectUpgrade() {
    _upgrade = nullptr;
    if (_view) _unitScreen->UnselectUpgrade();
}

void DrillSergeantScreen::HandleOnClicked(RegimentPortraitWidget& portrait) {
    const Ptr<IRegimentPresenter> tapped = portrait.Regiment;
    DeselectUpgrade();
    if (tapped->Id() == _regiment->Id()) return;
    SelectRegiment(tapped, false);
    // A lesson may have lacked something that this regiment has, such as a free place for a card.
    _tutorials.TryStartingTutorial(TutorialEntryPoint::ChangedUIState, std::string(NameOf(State::DrillSergeant)));
}

void DrillSergeantScreen::ReloadContent() {
    _isOutdated = false;
    if (!_regiment || !_view) return;
    _unitScreen->LoadRegiments(_presenter.GetUnlockedPlayerRegiments());
    SelectRegiment(_presenter.GetRegiment(_regiment->Id()), true);
}

// The answer about potions may arrive after their popup has closed. While one is open, it shows its own changes.
void DrillSergeantScreen::OnControllersReloaded(const ControllersReloadedSignal&) {
    _popups.IsPopupActive() ? void(_isOutdated = true) : ReloadContent();
}

// Training

void DrillSergeantScreen::OnUpgradeSelected(const Set& set, const SetItem& item) {
    const IPurchaseService::UpgradeCallback train =
        Guard(this, [this, id = _regiment->Id()](const Set& paidSet, const SetItem& paidItem) {
            _upgrades.StartUpgrade(id, paidSet->Id(), paidItem->UpgradeSetItemId(), paidItem->Upgrade()->Id());
        });
    const Callback purchase = Guard(this, [this, regiment = _regiment, set, item, train] {
        _purchases.PurchaseRegimentUpgrade(regiment, set, item, train);
    });
    _popups.ShowTrainingCard(_presenter.GetUpgrade(item->Upgrade()->Id()), set, _regiment, item, purchase,
                             Guard(this, [this] { DeselectUpgrade(); }));
    _unitScreen->SelectUpgrade(item->Upgrade());
}

void DrillSergeantScreen::UpgradeStarted(const Ptr<IRegimentPresenter>&, const SetItem& item) {
    _unitScreen->LoadRegiments(_presenter.GetUnlockedPlayerRegiments());
    _view->UpgradeCardSets->ReloadSetOfItem(item, SetCellReloadReason::UpgradeStarted);
}

void DrillSergeantScreen::UpgradeFinished(const Ptr<IRegimentPresenter>& regiment, const SetItem& item) {
    _view->UpgradeCardSets->ReloadSetStates();
    _unitScreen->UpdatePortraitOfRegiment(regiment);
    if (!_regiment || _regiment->Id() != regiment->Id()) return;
    // The reload has destroyed the slot that would have shown the sparks.
    _view->UpgradeCardSets->ReloadSetOfItem(item, SetCellReloadReason::UpgradeFinished);
    const auto before = std::exchange(_regimentStatsBeforeUpgradeApplied, regiment->Stats());
    _unitScreen->FlashChangedStats(*before, *_regimentStatsBeforeUpgradeApplied);
}

void DrillSergeantScreen::OnFinishUpgradeSet(const Set& set) {
    const auto claim = [this, id = _regiment->Id(), setId = set->Id()] {
        _upgrades.FinishUpgradeSet(id, setId);
        ReloadContent();
    };
    _popups.ShowSetRewards(set, _regiment, _unitScreen->StatWidgets(), Guard(this, claim));
}

}  // namespace Diza
