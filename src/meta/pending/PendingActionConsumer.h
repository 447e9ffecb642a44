#pragma once
#include "engine/container/parameters.h"
#include "meta/pending/PendingActionsController.h"
#include "model/IModelObserver.h"

namespace Diza {

class IDizaMessage;
class IGameModelService;
class INetworkPopupSender;

/// The data that a feature derives from a pending action.
class IPendingActionData {
public:
    virtual ~IPendingActionData() = default;
    virtual Ptr<ParsedPendingAction> Action() const = 0;
};

/// Implemented by the feature that owns a consumer.
class IPendingActionConsumerDelegate {
public:
    virtual ~IPendingActionConsumerDelegate() = default;

    virtual bool ActionFilter(const ParsedPendingAction& action) = 0;
    /// Chooses one of the actions that have passed the filter. May return null.
    virtual Ptr<ParsedPendingAction> GetNextAction(const PendingActions& actions) = 0;
    virtual Ptr<IPendingActionData> GetActionData(const Ptr<ParsedPendingAction>& action) = 0;
    /// Returns the request that claims the action.
    virtual Ptr<IDizaMessage> GetResolveActionCommand(const IPendingActionData& data) = 0;
};

/// Finds the next pending action of a feature, and claims it once. The feature creates the consumer with
/// container.Create<PendingActionConsumer>(delegate), and keeps it.
class PendingActionConsumer final : public base::Object, public IModelObserver {
public:
    using Finished = std::function<void(const Ptr<IPendingActionData>&)>;

    PendingActionConsumer(IPendingActionConsumerDelegate& delegate, GameModel& gameModel,
                          PendingActionsController& pendingActions, engine::Lazy<INetworkPopupSender> sender,
                          engine::Lazy<IGameModelService> gameModelService)
        : _delegate(delegate),
          _gameModel(gameModel),
          _pendingActions(pendingActions),
          _sender(sender),
          _gameModelService(gameModelService) {}

    void Init(std::vector<PendingActionType> types);
    void Dispose();

    /// Returns the same data until the model changes. Returns null if there is nothing to claim.
    Ptr<IPendingActionData> CurrentPendingActionData();
    Ptr<IPendingActionData> GetNextPendingAction();
    void InvalidatePendingActionCache() { _current = nullptr; }
    /// Marks the action as claimed at once. `onFinished` receives null if there was nothing to claim, or if the server
    /// refused.
    void ClaimPendingAction(Finished onFinished);

    void OnModelReloaded(IModel& model) override;
    void OnValueChanged(const std::string& keyPath, const Value& value) override;

private:
    void InvalidateWhenReady();

    IPendingActionConsumerDelegate& _delegate;
    GameModel& _gameModel;
    PendingActionsController& _pendingActions;
    engine::Lazy<INetworkPopupSender> _sender;
    engine::Lazy<IGameModelService> _gameModelService;
    std::vector<PendingActionType> _types;
    Ptr<IPendingActionData> _current;
};

}  // namespace Diza
