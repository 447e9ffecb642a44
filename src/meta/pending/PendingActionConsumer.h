#pragma once
#include "engine/container/parameters.h"
#include "meta/pending/PendingActionsController.h"
#include "model/IModelObserver.h"

namespace Diza {

class IDizaMessage;
class IGameModelService;
class INetworkPopupSender;

/// What a feature makes of a pending action.
class IPendingActionData {
public:
    virtual ~IPendingActionData() = default;
    virtual Ptr<ParsedPendingAction> Action() const = 0;
};

/// The feature that owns a consumer.
class IPendingActionConsumerDelegate {
public:
    virtual ~IPendingActionConsumerDelegate() = default;

    virtual bool ActionFilter(const ParsedPendingAction& action) = 0;
    /// Chooses among those that have passed the filter; may choose none.
    virtual Ptr<ParsedPendingAction> GetNextAction(const PendingActions& actions) = 0;
    virtual Ptr<IPendingActionData> GetActionData(const Ptr<ParsedPendingAction>& action) = 0;
    /// The request that claims the action.
    virtual Ptr<IDizaMessage> GetResolveActionCommand(const IPendingActionData& data) = 0;
};

/// Finds a feature's next pending action and claims it once. The feature makes it with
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

    /// Kept until the model changes; none when there is nothing to claim.
    Ptr<IPendingActionData> CurrentPendingActionData();
    Ptr<IPendingActionData> GetNextPendingAction();
    void InvalidatePendingActionCache() { _current = nullptr; }
    /// The action counts as claimed at once. `onFinished` gets none when there was nothing to claim, or the server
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
