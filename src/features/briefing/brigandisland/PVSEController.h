#pragma once
#include "engine/container/lifecycle.h"
#include "engine/container/parameters.h"
#include "model/IModelObserver.h"
#include "ui/presenters/world/IPVSEPresenter.h"

namespace Diza {

class IFeatureController;
class GameModel;
class INetworkPopupSender;
class ITaskScheduler;
class PVSEPresenter;
class WorldMapController;
struct ParsedPVSEBattleMode;

/// Switches the brigand island between its open and assault states on time, even without a message from the server, and
/// starts assaults.
class PVSEController final : public base::Object, public IModelObserver, public engine::IDisposable {
public:
    static constexpr const char* StateKeyPath = "user.world.pvseBattleMode";

    PVSEController(ITaskScheduler& taskScheduler, GameModel& gameModel, IFeatureController& featureController,
                   engine::Lazy<INetworkPopupSender> sender, engine::Lazy<WorldMapController> worldMapController);
    void Dispose() override;

    /// Raised when the time of the current state is over.
    Event<> OnStateChangeTimeout;

    void OnModelReloaded(IModel&) override { ReplaceDataFromModel(); }
    void OnValueChanged(const std::string&, const Value&) override {}
    void ReplaceDataFromModel();

    int NextStateChangeTimestamp() const;
    static std::string TimerEventId() { return "PVSEStateChange"; }
    /// Changes only the state on the client. Only the server can set Closed.
    void SwitchState(PVSEAccessState state);
    void ScheduleFutureEvent();
    /// Calls `onFinished` only after success.
    void MountAssault(const IPVSELevelPresenter& selectedLevel, std::function<void()> onFinished);

private:
    Ptr<ParsedPVSEBattleMode> BattleMode() const;
    void OnTimeout();

    GameModel& _gameModel;
    ITaskScheduler& _taskScheduler;
    engine::Lazy<INetworkPopupSender> _sender;
    Ptr<PVSEPresenter> _presenter;
    engine::Lazy<WorldMapController> _worldMapController;
};

}  // namespace Diza
