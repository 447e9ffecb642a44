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
struct ParsedPVSEBattleMode;

/// Keeps the brigand island's cycle of open and assault on time between the server's answers, and mounts assaults.
class PVSEController final : public base::Object, public IModelObserver, public engine::IDisposable {
public:
    static constexpr const char* StateKeyPath = "user.world.pvseBattleMode";

    PVSEController(ITaskScheduler& taskScheduler, GameModel& gameModel, IFeatureController& featureController,
                   engine::Lazy<INetworkPopupSender> sender);
    void Dispose() override;

    /// The time of the present state is over.
    Event<> OnStateChangeTimeout;

    void OnModelReloaded(IModel&) override { ReplaceDataFromModel(); }
    void OnValueChanged(const std::string&, const Value&) override {}
    void ReplaceDataFromModel();

    int NextStateChangeTimestamp() const;
    static std::string TimerEventId() { return "PVSEStateChange"; }
    /// Changes the client's state only. Closed is the server's to set.
    void SwitchState(PVSEAccessState state);
    void ScheduleFutureEvent();
    /// `onFinished` runs only after success.
    void MountAssault(const IPVSELevelPresenter& selectedLevel, std::function<void()> onFinished);

private:
    Ptr<ParsedPVSEBattleMode> BattleMode() const;
    void OnTimeout();

    GameModel& _gameModel;
    ITaskScheduler& _taskScheduler;
    engine::Lazy<INetworkPopupSender> _sender;
    Ptr<PVSEPresenter> _presenter;
};

}  // namespace Diza
