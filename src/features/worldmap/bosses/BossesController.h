#pragma once
#include "base/Event.h"
#include "engine/container/lifecycle.h"
#include "model/IModelObserver.h"

namespace Diza {

class GameModel;
class IBossPresenter;
class ITaskScheduler;
class UserModel;

/// Runs a timer for the return of each boss, and creates the presenter for the boss of a shire.
class BossesController final : public base::Object, public IModelObserver, public engine::IDisposable {
public:
    static constexpr const char* KEYPATH_BOSSES_TRANSIENT = "user.transientState.bosses";
    static constexpr const char* KEYPATH_BOSSES_STATE = "user.bosses";

    BossesController(GameModel& gameModel, ITaskScheduler& taskScheduler);
    void Dispose() override;

    /// Raised when a boss can be fought again.
    Event<> OnStateChangeTimeout;

    void OnModelReloaded(IModel&) override { Rebuild(); }
    void OnValueChanged(const std::string& keyPath, const Value& value) override;

    /// Returns null in a world without bosses. For a shire without a boss it returns a presenter without a name.
    Ptr<IBossPresenter> GetBossForShire(const std::string& shireId) const;
    /// The prefix of the timers' ids. The id of the boss follows.
    static std::string TimerEventId() { return "BossStateChange_"; }

private:
    void Rebuild();
    void RemoveTimers();

    UserModel& _userModel;
    ITaskScheduler& _taskScheduler;
    std::vector<std::string> _timerIds;
};

}  // namespace Diza
