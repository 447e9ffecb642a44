#include "battle/runner/logging/BattleTessanConsoleLogger.h"
#include "battle/runner/logging/TrackingLogger.h"
#include "battle/view/handlers/EventHandlers.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/tracking/OnrampFunnel.h"
#include "model/missions/APlayableMission.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "services/developer/FPSWatcher.h"

namespace Diza {

void BattleTessanConsoleLogger::Visit(const Ptr<BattleLogic::IGameStateEvent>& event) {
    if (EventHandlers::Log(event, *this)) return;
    const BattleLogic::IGameStateEvent& unknown = *event;
    const std::string name = ReadableName(typeid(unknown).name());
    DebugLog::Info("BattleTessanConsoleLogger: {0}", name.substr(name.rfind(':') + 1));
}

TrackingLogger::TrackingLogger(Ptr<APlayableMission> mission, FPSWatcher& fpsWatcher)
    : _fpsWatcher(fpsWatcher),
      _funnelTrackAttack(mission && mission->IsFirstBattle()),
      _funnelTrackKill(_funnelTrackAttack) {}

void TrackingLogger::Visit(const Ptr<BattleLogic::IGameStateEvent>& event) { EventHandlers::Track(event, *this); }

void TrackingLogger::BattleStarted() {
    _timeStarted = DizaTime::UtcNowUnix();
    _fpsWatcher.StartRecording();
}

void TrackingLogger::BattleFinished() {
    if (const Ptr<FPSRecord> record = _fpsWatcher.StopRecording()) {
        _trackingInfo.avgFps = record->avgFps;
        _trackingInfo.lowFps = record->lowFps;
        _trackingInfo.minFps = record->minFps;
    }
    _trackingInfo.roundTime = static_cast<int>(DizaTime::UtcNowUnix() - _timeStarted);
}

void TrackingLogger::VerifyAttack(Link<BattleLogic::BaseDizaPlayer> attacker,
                                  Link<BattleLogic::BaseDizaPlayer> defender, bool defenderDied) {
    if (!attacker || !attacker->IsHumanPlayer()) {
        if (defender && defenderDied && defender->IsHumanPlayer()) ++_trackingInfo.humanLosses;
        return;
    }
    IncreaseHumanAttacks();
    if (std::exchange(_funnelTrackAttack, false)) OnrampFunnel::Tutorial_Battle_1_Attack().Track();
    if (!_funnelTrackKill || !defenderDied) return;
    if (_trackingInfo.enemyLosses == 0) OnrampFunnel::Tutorial_Battle_1_Kill_Unit().Track();
    if (_trackingInfo.enemyLosses == 1) OnrampFunnel::Tutorial_Battle_1_Kill_Unit2().Track();
    ++_trackingInfo.enemyLosses;
}

}  // namespace Diza
