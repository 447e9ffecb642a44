#pragma once
#include "base/Event.h"
#include "engine/container/lifecycle.h"
#include "model/IModelObserver.h"

namespace Diza {

class GameModel;
class IBossPresenter;
class ITaskScheduler;
class UserModel;

/// Keeps a timer for the return of each boss, and presents the boss of a shire.
class BossesController final : public base::Object, public IModelObserver, public engine::IDisposable {
public:
    static constexpr const char* KEYPATH_BOSSES_TRANSIENT = "user.transientState.bosses";
    static constexpr const char* KEYPATH_BOSSES_STATE = "user.bosses";

    BossesController(GameModel& gameModel, ITaskScheduler& taskScheduler);
    void Dispose() override;

    /// A boss can be fought again.
    Event<> OnStateChangeTimeout;

    void OnModelReloaded(IModel&) override { Rebuild(); }
    void OnValueChanged(const std::string& keyPath, const Value& value) override;

    /// None in a world without bosses. A shire without one gives a presenter without a name.
    Ptr<IBossPresenter> GetBossForShire(const std::string& shireId) const;
    /// A timer's id goes on with that of its boss.
    static std::string TimerEventId() { return "BossStateChange_"; }

private:
    void Rebuild();
    void RemoveTimers();

    UserModel& _userModel;
    ITaskScheduler& _taskScheduler;
    std::vector<std::string> _timerIds;
};

}  // namespace Diza
