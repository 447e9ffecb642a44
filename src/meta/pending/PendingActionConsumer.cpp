#include "meta/pending/PendingActionConsumer.h"
#include "model/GameModel.h"
#include "model/services/IGameModelService.h"
#include "model/state/rewardRecords.h"
#include "net/INetworkPopupSender.h"

namespace Diza {
namespace {
constexpr std::string_view PendingActionsKeyPath = "user.pendingActions";
}

void PendingActionConsumer::Init(std::vector<PendingActionType> types) {
    _gameModel.User().RegisterObserver(*this);
    _gameModel.User().RegisterObserverForKeyPath(*this, PendingActionsKeyPath);
    _types = std::move(types);
}

void PendingActionConsumer::Dispose() { _gameModel.User().UnRegisterObserver(*this); }

Ptr<IPendingActionData> PendingActionConsumer::CurrentPendingActionData() {
    if (!_current) _current = GetNextPendingAction();
    return _current;
}

Ptr<IPendingActionData> PendingActionConsumer::GetNextPendingAction() {
    PendingActions actions = _pendingActions.GetPendingActions(_types);
    if (actions.empty()) return nullptr;
    std::erase_if(actions, [this](const auto& action) {
        return action->state == PendingActionState::Claimed || !_delegate.ActionFilter(*action);
    });
    const auto next = _delegate.GetNextAction(actions);
    return next ? _delegate.GetActionData(next) : nullptr;
}

void PendingActionConsumer::ClaimPendingAction(Finished onFinished) {
    const auto finish = [onFinished](const Ptr<IPendingActionData>& data) {
        if (onFinished) onFinished(data);
    };
    const auto data = CurrentPendingActionData();
    if (!data) return finish(nullptr);

    const auto onApplied = Guard(this, [finish, data] { finish(data); });
    auto onRefused = [tell = Guard(this, [finish] { finish(nullptr); })](const auto&) mutable {
        tell();
        return true;
    };
    _sender->SendWithDiff(_delegate.GetResolveActionCommand(*data), _gameModel, onApplied, INetworkPopupSender::TimeOut,
                          onRefused);
    _pendingActions.SetPendingActionToState(data->Action()->uuid, PendingActionState::Claimed);
    InvalidatePendingActionCache();
}

void PendingActionConsumer::OnModelReloaded(IModel&) { InvalidateWhenReady(); }

void PendingActionConsumer::OnValueChanged(const std::string& keyPath, const Value&) {
    if (keyPath == PendingActionsKeyPath) InvalidateWhenReady();
}

void PendingActionConsumer::InvalidateWhenReady() {
    if (_gameModelService->IsSessionInitialized() && _gameModel.Config().IsInitialized())
        InvalidatePendingActionCache();
}

}  // namespace Diza
