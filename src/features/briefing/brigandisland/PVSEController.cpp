#include "features/briefing/brigandisland/PVSEController.h"
#include "features/briefing/brigandisland/PVSEPresenter.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/argumentErrors.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/lookups.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/worldRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/worldRequests.h"

namespace Diza {

PVSEController::PVSEController(ITaskScheduler& taskScheduler, GameModel& gameModel,
                               IFeatureController& featureController, engine::Lazy<INetworkPopupSender> sender,
                               engine::Lazy<WorldMapController> worldMapController)
    : _gameModel(gameModel),
      _taskScheduler(taskScheduler),
      _sender(sender),
      _presenter(Make<PVSEPresenter>(featureController, *this, gameModel)),
      _worldMapController(worldMapController) {
    _gameModel.User().RegisterObserver(*this);
    ReplaceDataFromModel();
}

void PVSEController::Dispose() { _gameModel.User().UnRegisterObserver(*this); }

Ptr<ParsedPVSEBattleMode> PVSEController::BattleMode() const {
    return _gameModel.User().State()->world->pvseBattleMode;
}

int PVSEController::NextStateChangeTimestamp() const { return BattleMode()->stateChangeTimestamp; }

void PVSEController::ReplaceDataFromModel() {
    if (!_gameModel.User().IsInitialized()) return;
    _taskScheduler.UnScheduleEvent(TimerEventId());
    _presenter->UpdateFromGameModel();
    const PVSEAccessState state = _presenter->AccessState();
    if (state == PVSEAccessState::Assault || (state == PVSEAccessState::Open && _presenter->StateTimer() > 0))
        _taskScheduler.ScheduleEvent(0, Guard(this, [this] { OnTimeout(); }), NextStateChangeTimestamp(),
                                     TimerEventId());
}

void PVSEController::OnTimeout() {
    if (_presenter->AccessState() == PVSEAccessState::Assault) SwitchState(PVSEAccessState::Open);
    OnStateChangeTimeout.Raise();
}

void PVSEController::SwitchState(PVSEAccessState state) {
    if (!HasName(state)) throw ArgumentOutOfRangeException("state", "the brigand island has no such state");
    if (state == PVSEAccessState::Assault) BattleMode()->accessState = "ASSAULT";
    if (state == PVSEAccessState::Open) {
        BattleMode()->accessState = "OPEN";
        ScheduleFutureEvent();
    }
    _gameModel.User().NotifyModelReloaded();
}

void PVSEController::ScheduleFutureEvent() {
    constexpr int secondsWithoutEvent = 10;
    const auto timeout =
        FirstWith(_gameModel.User().State()->futureEvents, &ParsedFutureEvent::eventType, "pvseTimeout");
    BattleMode()->stateChangeTimestamp = timeout ? timeout->createdAt : DizaTime::UtcNowUnix() + secondsWithoutEvent;
}

void PVSEController::MountAssault(const IPVSELevelPresenter& selectedLevel, std::function<void()> onFinished) {
    const auto onApplied = [this, onFinished] {
        _worldMapController->LoadFromUserState();
        ReplaceDataFromModel();
        if (onFinished) onFinished();
    };
    _sender->SendWithDiff(Make<Network::MountPvseAssault>(IdentityPreferences::UserId(), selectedLevel.Id()),
                          _gameModel, Guard(this, onApplied));
}

}  // namespace Diza
