/*
 * Runs a visit to an event stronghold: Initialize shows the view, binds its events and two signals
 * to handlers and asks the service for fresh data, and OnExit undoes this. UpdateData carries the
 * data from the mapper to the view; it runs at entry, on a refresh signal and when the count of
 * won battles differs from the last level shown. The handlers pass clicks on to the tooltip
 * manager, the world map or the service. The two event classes at the end add nothing but their
 * own service, settings and mapper.
 */
#include "features/events/strongholds/event/strongholdMediators.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/container/SignalBus.h"
#include "features/events/eventScreenParts.h"
#include "features/events/strongholds/event/BrigandStrongholdSettings.h"
#include "features/events/strongholds/strongholdServices.h"
#include "features/worldmap/model/WorldMapController.h"
#include "frame/Follow.h"
#include "model/map/PointOfInterest.h"
#include "model/signals/eventSignals.h"
#include "model/signals/eventlogSignals.h"
#include "model/state/worldRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupCalls.h"
#include "ui/rewards/tooltips/RewardPreviewTooltipWidget.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/screens/screenSignals.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/contents/briefingTooltips.h"

namespace Diza {

namespace {

constexpr const char* StrongholdWindowName = "BrigandStronghold";  // used for both events

}  // namespace

// Base classes are initialised before members, so *dataMapper is read before the last initialiser
// moves the pointer into _ownMapper. From then on _ownMapper keeps the mapper alive for the base
// class.
BaseStrongholdMediator::BaseStrongholdMediator(IStrongholdService& service, engine::SignalBus& signalBus,
                                               IResourcesManager& resourcesManager, const ViewSettings& settings,
                                               Ptr<IAutoFitTooltipManager> tooltipManager,
                                               WorldMapController& worldMapController,
                                               Ptr<BaseStrongholdDataMapper> dataMapper)
    : BaseMediator(service, resourcesManager, *dataMapper),
      _settings(settings),
      _worldMapController(worldMapController),
      _signalBus(signalBus),
      _tooltipManager(std::move(tooltipManager)),
      _ownMapper(std::move(dataMapper)) {}

void BaseStrongholdMediator::Initialize() {
    _view->Object().SetActive(true);
    // A second Initialize without an OnExit in between must not bind the handlers twice, or one
    // click would act twice.
    if (_subscriptions.empty()) Subscribe();
    TrackPopup(StrongholdWindowName, "open");

    // A refresh is requested at every visit. If the countdown has expired already, it doesn't need another one.
    _refreshedFor.reset();
    // The mark is set before UpdateData hands data to the view, so a timeout raised from then on
    // already finds it.
    if (RoundedSecondsUntil(ResetTime()) <= 0) _refreshedFor = ResetTime();
    UpdateData();
    // The player may win the shown battle on another device.
    _progress = Follow(this, &BaseStrongholdMediator::BattlesWon, [this](int won) {
        // _lastLevel holds the CurrentLevel of the view data, so this comparison needs the mapper
        // to count as BattlesWon does, from zero.
        if (won != _lastLevel) UpdateData();
    });
    _service.RefreshStronghold();
}

// currentLevel is the battle to fight next, counted from one: level 4 means 3 battles won. Without
// a record the result is -1, which differs from a series with no wins yet.
int BaseStrongholdMediator::BattlesWon() const {
    const Ptr<ParsedStrongholdDetail> detail = _service.GetStrongholdDetail(ShireId());
    return detail ? detail->currentLevel - 1 : -1;
}

void BaseStrongholdMediator::Subscribe() {
    using Self = BaseStrongholdMediator;
    // The generic lambda fits events with different arguments, because bind_front fixes just the
    // object and passes the rest on.
    const auto on = [this](auto& event, auto handler) {
        _subscriptions.push_back(event.Listen(std::bind_front(handler, this)));
    };
    // UpdateData takes no signal, so the refresh of another stronghold also remaps the data of
    // this one. That is harmless to the animation, since the level stays the same.
    _subscriptions.push_back(_signalBus.Subscribe<RefreshStrongholdSignal>(this, &Self::UpdateData));
    _subscriptions.push_back(_signalBus.Subscribe<EventEndSignal>(this, &Self::OnEventEnd));
    on(_view->OnClose, &Self::CloseState);
    on(_view->OnBattleTypeClick, &Self::BattleTypeClicked);
    on(_view->OnStartBattle, &Self::StartBattle);
    on(_view->OnInfo, &Self::ShowBriefingInfo);
    on(_view->OnEnemyClick, &Self::EnemyClicked);
    on(_view->OnRewardClick, &Self::RewardClicked);
    on(_view->OnStrongholdRefreshTimeout, &Self::RefreshStronghold);
}

// The re-entry flag is ignored: the subscriptions go in either case, and the next Initialize
// creates them again. _lastLevel is left as it is.
void BaseStrongholdMediator::OnExit(bool) {
    _progress.End();
    _subscriptions.clear();
    _tooltipManager->HideCurrentTooltip();
    TrackPopup(StrongholdWindowName, "close");
    if (_view) _view->Object().SetActive(false);
}

void BaseStrongholdMediator::UpdateData() {
    if (!_view) return;
    const Ptr<BrigandStrongholdViewData> data = _dataMapper.MapData(ShireId());
    // exchange stores the new level and returns the old one. If _lastLevel is 2 and the data says
    // 3, the animation is on; the next update compares 3 with 3 and turns it off. A drop after a
    // reset counts as a change too.
    data->BattleProgress.ShowAnimation = std::exchange(_lastLevel, data->CurrentLevel) != data->CurrentLevel;
    _view->SetDataContext(data);
}

// The reference points into the arguments of the current visit, so don't keep it beyond them.
const std::string& BaseStrongholdMediator::ShireId() const { return _arguments->ShireId; }

// The reset time also identifies the series: as long as it stays the same, no new series has
// arrived. It is -1 without a record.
int BaseStrongholdMediator::ResetTime() const {
    const Ptr<ParsedStrongholdDetail> detail = _service.GetStrongholdDetail(ShireId());
    return detail ? detail->resetAt : -1;
}

void BaseStrongholdMediator::CloseState() { _signalBus.Fire(CloseStateSignal{}); }

void BaseStrongholdMediator::OnEventEnd(const EventEndSignal& signal) {
    if (signal.EventType == _service.EventType()) CloseState();
}

void BaseStrongholdMediator::StartBattle() { _worldMapController.StartMission(ShireId()); }

void BaseStrongholdMediator::RefreshStronghold() {
    // Sends one request per reset time. With resetAt 1000, the first timeout finds _refreshedFor
    // empty, stores 1000 and asks the service; further timeouts find 1000 and do nothing until the
    // record has a new time.
    if (std::exchange(_refreshedFor, ResetTime()) != ResetTime()) _service.RefreshStronghold();
}

void BaseStrongholdMediator::BattleTypeClicked(const std::string& battleType, const engine::Transform& position) {
    _tooltipManager->CreateTooltip<std::string, BattleBriefingFactionTooltip>(battleType, position);
}

void BaseStrongholdMediator::ShowBriefingInfo(const std::string& text, const engine::Transform& position) {
    // The view passes a localization key, which is translated at the click.
    _tooltipManager->CreateTooltip<std::string, RewardPreviewTooltipWidget>(Localized(text), position);
}

void BaseStrongholdMediator::EnemyClicked(const Ptr<IRegimentPresenter>& enemy, const engine::Transform& position) {
    _tooltipManager->CreateTooltip<Ptr<IRegimentPresenter>, RewardTooltipWidget>(enemy, position);
}

void BaseStrongholdMediator::RewardClicked(const Ptr<IRewardPreviewPresenter>& reward,
                                           const engine::Transform& position) {
    AutoFitTooltipManagerExtensions::CreateRewardPreviewTooltip(*_tooltipManager, reward, position);
}

// The settings entry is dereferenced here and kept as a reference, so it must be set and must
// outlive the mediator.
BrigandStrongholdMediator::BrigandStrongholdMediator(BrigandStrongholdService& service, engine::SignalBus& signalBus,
                                                     IResourcesManager& resourcesManager, MasterAssetSettings& settings,
                                                     Ptr<IAutoFitTooltipManager> tooltipManager,
                                                     WorldMapController& worldMapController,
                                                     Ptr<BrigandStrongholdDataMapper> dataMapper)
    : BaseStrongholdMediator(service, signalBus, resourcesManager, *settings.BrigandStrongholdSettings,
                             std::move(tooltipManager), worldMapController, std::move(dataMapper)) {}

ZerudStrongholdMediator::ZerudStrongholdMediator(ZerudStrongholdService& service, engine::SignalBus& signalBus,
                                                 IResourcesManager& resourcesManager, MasterAssetSettings& settings,
                                                 Ptr<IAutoFitTooltipManager> tooltipManager,
                                                 WorldMapController& worldMapController,
                                                 Ptr<ZerudStrongholdDataMapper> dataMapper)
    : BaseStrongholdMediator(service, signalBus, resourcesManager, *settings.ZerudStrongholdSettings,
                             std::move(tooltipManager), worldMapController, std::move(dataMapper)) {}

}  // namespace Diza
