#include "features/army/barracks/BarracksScreen.h"
#include "app/composition/MainGameInstaller.h"
#include "app/composition/MetaGameInstaller.h"
#include "engine/drawing/madeup/figures/Figures.h"
#include "engine/scene/Routine.h"
#include "features/army/promotion/PromoteButtonWidget.h"
#include "features/army/promotion/PromotionInformation.h"
#include "features/army/stats/statRows.h"
#include "features/army/widgets/displayOptions.h"
#include "meta/features/FeatureType.h"
#include "model/modelSignals.h"
#include "services/crash/ICrashlyticsService.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "services/tracking/TrackingCallPresenter.h"
#include "services/tracking/records/trackingRecords.h"
#include "tutorial/ITutorialService.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/items/Slot.h"
#include "ui/presenters/regiments/RegimentPresenter.h"
#include "ui/presenters/resources/ICostPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/presenters/upgrades/IStarPromotionPresenter.h"
#include "ui/presenters/upgrades/StarPromotionPresenter.h"

namespace Diza {

Ptr<IRegimentPresenter> BarracksScreen::RegimentToShow() const {
    if (_currentRegiment) return _viewPresenter.GetRegiment(_currentRegiment->Id());
    const RegimentPresenters regiments = _viewPresenter.GetUnlockedPlayerRegiments();
    const auto selection = _viewPresenter.SelectedRegiment();
    Ptr<IRegimentPresenter> shown = selection ? selection->RegimentPresenter() : nullptr;
    if (!shown) return regiments.at(0);
    for (const auto& regiment : regiments)
        if (regiment->IsPromotionAvailableAndAffordable()) shown = regiment;
    return shown;
}

void BarracksScreen::CreateViewIfNull() {
    if (_view) return;
    auto& loadingTimes = MainGameInstaller::Resolve<ITrackLoadingTimeService>();
    loadingTimes.StartTrackingFor(TrackingLoadingTarget::BarracksWindow);
    BarracksScreenView& view = ShowView();
    const FlagCallback onClosed = Guard(this, [this](bool didChange) { OnConsumablePopupClosed(didChange); });
    view.RegimentGrid->RegisterClickObserver(this, &BarracksScreen::HandleOnClicked);
    view.OnInfoClickedAction = Guard(this, [this] { Executor().OpenUnitStatsInfo(_currentRegiment); });
    view.PromoteButtonWidget->OnPromote = Guard(this, [this] { OnPromoteRegimentClicked(); });
    view.AbilitiesView->OnAbilityClicked = Guard(
        this, [this](Ptr<IAbilityPresenter> ability, Vec3) { Executor().OpenUnitAbility(_currentRegiment, ability); });
    view.Consumables->OnPotionSelected =
        Guard(this, [this, onClosed] { _popupFactory.ShowConsumablePopup(_currentRegiment, onClosed); });
    view.Consumables->OnDustSelected =
        Guard(this, [this, onClosed] { _popupFactory.ShowDustApplicationPopup(_currentRegiment->Id(), onClosed); });
    loadingTimes.StopTrackingFor(TrackingLoadingTarget::BarracksWindow);
}

void BarracksScreen::Init(const Ptr<IRegimentPresenter>& regiment) {
    CreateViewIfNull();
    _view->RegimentGrid->Show(
        _viewPresenter.GetUnlockedPlayerRegiments(),
        {.ImprovementType = RegimentImprovementType::Item | RegimentImprovementType::Promotion, .HideQuest = true});
    LoadRegiment(regiment);
    if (regiment->State() == RegimentState::Recovering && !Executor().IsInState(State::UnitRecovery))
        Executor().RecoveringPortraitSelected(regiment);
}

void BarracksScreen::LoadRegiment(const Ptr<IRegimentPresenter>& regiment) {
    if (regiment != _currentRegiment) {
        if (_currentRegiment) _currentRegiment->UnlistenPromotion(*this);
        _currentRegiment = regiment;
        regiment->ListenPromotion(*this);
    }
    _viewPresenter.SetSelectedRegiment(regiment->IsUnlocked() ? regiment : nullptr);

    _view->RegimentStatsView->LoadRegiment(regiment);
    _view->AbilitiesView->LoadAbilities(*regiment, true);
    _view->PromoteButtonWidget->LoadRegiment(regiment);
    _view->Consumables->SetDataContext(_paragon.GetConsumableViewData(regiment->Id()));
    _view->Figure->SetSpriteName(IllustrationOf(*regiment));
    _view->ItemsView->LoadItems(regiment->Id(), Guard(this, [this](Slot slot) {
                                    if (_featureController.IsFeatureUnlocked(FeatureType::Forge))
                                        Executor().OpenForge(_currentRegiment, slot, {});
                                }));
    _view->RegimentGrid->SelectWidgetOf(regiment);
    _view->RegimentGrid->TeleportScrollViewTo(regiment, false);
}

void BarracksScreen::HandleOnClicked(RegimentPortraitWidget& portrait) {
    if (portrait.Regiment->Id() == _currentRegiment->Id()) return Executor().SamePortraitSelected();
    Executor().ActivePortraitSelected(portrait.Regiment, [](Ptr<IItemPresenter>) {});
}

void BarracksScreen::OnPromoteRegimentClicked() {
    const Ptr<IStarPromotionPresenter> star = _currentRegiment->NextStarConfig();
    if (!star || !star->Affordable())
        return MainGameInstaller::Resolve<ICrashlyticsService>().RecordException(
            "[BarrackScreen]", star ? "Tried to promote regiment but not enough resources to pay for it"
                                    : "Tried to promote regiment but next star level not available");

    const Ptr<TrackPromoteData> tracking = _viewPresenter.Tracking().createPromoteCall();
    tracking->Regiment = _currentRegiment->Id();
    tracking->XP = _currentRegiment->CurrentXP();
    tracking->Rank = _currentRegiment->Level();
    tracking->StarRank = star->StarLevel();
    tracking->ShardsUsed = RoundToInt(star->PromotionCost()->Amount());

    const auto info = Make<PromotionInformation>();
    info->Regiment = _currentRegiment;
    info->RegimentStatsBeforePromotion = _currentRegiment->Stats();
    info->StarPromotionPresenter = star;
    info->UnitInfoStatWidgets = _view->RegimentStatsView->StatsList->StatWidgets();
    Executor().ShowPromotionRewards(info);
    tracking->send();
}

void BarracksScreen::PromotionFinished(const Ptr<IRegimentPresenter>&) {
    if (_view) LoadRegiment(_currentRegiment);
    MetaGameInstaller::Resolve<engine::SignalBus>().Fire(RegimentPromotionFinishedSignal{});
}

void BarracksScreen::OnConsumablePopupClosed(bool didRegimentChange) {
    if (!didRegimentChange || !_view) return;
    OnEntry();
    MainGameInstaller::Resolve<ITutorialService>().TryStartingTutorial(TutorialEntryPoint::DustIsApplicable, "");
}

void BarracksScreen::OnExit(bool isReentry) {
    if (!isReentry) Dispose();
}

void BarracksScreen::Dispose() {
    if (const auto regiment = std::exchange(_currentRegiment, nullptr)) regiment->UnlistenPromotion(*this);
    PageScreen::Dispose();
}

}  // namespace Diza
