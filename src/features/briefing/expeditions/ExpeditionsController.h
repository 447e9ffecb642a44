#pragma once
#include "base/Event.h"
#include "engine/container/lifecycle.h"
#include "engine/container/parameters.h"
#include "features/briefing/expeditions/IExpeditionActions.h"
#include "model/IModelObserver.h"

namespace Diza {

class GameModel;
class IDizaMessage;
class IExpeditionDataPresenter;
class IFeatureController;
class IGameModelService;
class INetworkPopupSender;
class ITaskScheduler;
struct ParsedExpeditionJob;

/// Starts, cancels and collects the player's expedition, and runs the timer for its end. There is at most one
/// expedition.
class ExpeditionsController final : public base::Object,
                                    public IModelObserver,
                                    public IExpeditionActions,
                                    public engine::IDisposable {
public:
    ExpeditionsController(GameModel& gameModel, ITaskScheduler& taskScheduler, IFeatureController& featureController,
                          engine::Container& container, engine::Lazy<IGameModelService> gameModelService,
                          engine::Lazy<INetworkPopupSender> sender)
        : _gameModel(gameModel),
          _taskScheduler(taskScheduler),
          _featureController(featureController),
          _container(container),
          _gameModelService(gameModelService),
          _sender(sender) {}

    void Init();
    void Dispose() override;

    /// Raised when the expedition's time is over. The screen that handles this event collects the rewards.
    Event<> OnExpeditionFinished;
    Event<> OnStateChanged;

    void OnModelReloaded(IModel&) override { Rebuild(); }
    void OnValueChanged(const std::string&, const Value&) override {}

    /// Returns the expedition that is running or ready to be collected, or null.
    Ptr<ParsedExpeditionJob> Job() const;
    /// Always returns the same object.
    Ptr<IExpeditionDataPresenter> ExpeditionPresenter();
    static std::string TimerEventId() { return "ExpeditionTimeout"; }
    void NotifyStateChanged() { OnStateChanged.Raise(); }

    void StartExpedition(const std::string& expeditionId, const std::vector<std::string>& regimentIds,
                         Callback onSuccess, Callback onFailure) override;
    void CancelExpedition() override;
    void UnlockSlot(const std::string& regimentSlotId, Callback onSuccess, Callback onFailure) override;
    void CollectRewards(std::function<void(const Ptr<ParsedRewardToken>&)> onSuccess, Callback onFailure) override;

private:
    void Rebuild();
    /// If the server refuses the request, calls `onFailure` without showing a popup.
    void Send(Ptr<IDizaMessage> request, Callback onApplied, Callback onFailure);
    /// Returns a callback for replies that have changed the expedition. It calls `onSuccess`, then tells the views.
    Callback ReloadThen(Callback onSuccess);

    GameModel& _gameModel;
    ITaskScheduler& _taskScheduler;
    IFeatureController& _featureController;
    engine::Container& _container;
    engine::Lazy<IGameModelService> _gameModelService;
    engine::Lazy<INetworkPopupSender> _sender;
    Ptr<IExpeditionDataPresenter> _presenter;
};

}  // namespace Diza
