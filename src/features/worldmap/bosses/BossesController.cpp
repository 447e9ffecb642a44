#include "features/worldmap/bosses/BossesController.h"
#include "features/worldmap/bosses/BossPresenter.h"
#include "foundation/time/ITaskScheduler.h"
#include "model/GameModel.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/worldRecords.h"

namespace Diza {

BossesController::BossesController(GameModel& gameModel, ITaskScheduler& taskScheduler)
    : _userModel(gameModel.User()), _taskScheduler(taskScheduler) {
    _userModel.RegisterObserver(*this);
    _userModel.RegisterObserverForKeyPath(*this, KEYPATH_BOSSES_TRANSIENT);
    _userModel.RegisterObserverForKeyPath(*this, KEYPATH_BOSSES_STATE);
    Rebuild();
}

void BossesController::Dispose() {
    _userModel.UnRegisterObserver(*this);
    RemoveTimers();
}

void BossesController::OnValueChanged(const std::string& keyPath, const Value&) {
    if (keyPath == KEYPATH_BOSSES_STATE) Rebuild();
}

void BossesController::Rebuild() {
    const auto user = _userModel.State();
    if (!user) return;
    RemoveTimers();
    for (const auto& [bossId, state] : user->bosses) {
        _timerIds.push_back(TimerEventId() + bossId);
        _taskScheduler.ScheduleEvent(0, Guard(this, [this] { OnStateChangeTimeout.Raise(); }),
                                     state ? state->nextSpawn : 0, _timerIds.back());
    }
}

void BossesController::RemoveTimers() {
    for (const std::string& id : std::exchange(_timerIds, {})) _taskScheduler.UnScheduleEvent(id);
}

Ptr<IBossPresenter> BossesController::GetBossForShire(const std::string& shireId) const {
    const auto user = _userModel.State();
    if (!user || !user->transientState || user->transientState->bosses.IsEmpty()) return nullptr;
    for (const auto& [bossId, metaData] : user->transientState->bosses) {
        if (!metaData || metaData->shireId != shireId) continue;
        const auto state = user->bosses.Get(bossId);
        return Make<BossPresenter>(bossId, metaData, state ? state : Make<ParsedBossState>());
    }
    return Make<BossPresenter>("", nullptr, Make<ParsedBossState>());
}

}  // namespace Diza
