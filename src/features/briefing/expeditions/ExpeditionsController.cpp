#include "features/briefing/expeditions/ExpeditionsController.h"
#include "features/briefing/expeditions/ExpeditionDataPresenter.h"
#include "foundation/guids.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/Callback.h"
#include "frame/IGameFlow.h"
#include "frame/features/IFeatureController.h"
#include "model/GameModel.h"
#include "model/services/IGameModelService.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedUserStateQueues.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/worldRequests.h"

namespace Diza {

void ExpeditionsController::Init() {
    _gameModel.User().RegisterObserver(*this);
    Rebuild();
}

void ExpeditionsController::Dispose() {
    _gameModel.User().UnRegisterObserver(*this);
    if (_presenter) _presenter->UnregisterHooks();
}

Ptr<ParsedExpeditionJob> ExpeditionsController::Job() const {
    const auto user = _gameModel.User().State();
    return user && user->queues && _gameModelService->IsSessionInitialized() ? user->queues->expedition : nullptr;
}

Ptr<IExpeditionDataPresenter> ExpeditionsController::ExpeditionPresenter() {
    if (!_presenter) _presenter = _container.Create<ExpeditionDataPresenter>(*this);
    return _presenter;
}

void ExpeditionsController::Rebuild() {
    _taskScheduler.UnScheduleEvent(TimerEventId());
    if (const auto job = _featureController.IsFeatureUnlocked(FeatureType::Expeditions) ? Job() : nullptr) {
        const auto onTimeOver = [this] {
            OnExpeditionFinished.Raise();
            NotifyStateChanged();
        };
        _taskScheduler.ScheduleEvent(0, Guard(this, onTimeOver), job->availableAt, TimerEventId());
    }
    NotifyStateChanged();
}

void ExpeditionsController::StartExpedition(const std::string& expeditionId,
                                            const std::vector<std::string>& regimentIds, Callback onSuccess,
                                            Callback onFailure) {
    Send(Make<Network::StartExpedition>(IdentityPreferences::UserId(), expeditionId, regimentIds),
         ReloadThen(std::move(onSuccess)), std::move(onFailure));
}

void ExpeditionsController::CancelExpedition() {
    _sender->SendWithDiff(Make<Network::CancelExpedition>(IdentityPreferences::UserId()), _gameModel, ReloadThen({}));
}

void ExpeditionsController::UnlockSlot(const std::string& regimentSlotId, Callback onSuccess, Callback onFailure) {
    Send(Make<Network::UnlockExpeditionRegimentSlot>(IdentityPreferences::UserId(), regimentSlotId),
         Guard(this, [onSuccess] { CallIfSet(onSuccess); }), std::move(onFailure));
}

void ExpeditionsController::CollectRewards(std::function<void(const Ptr<ParsedRewardToken>&)> onSuccess,
                                           Callback onFailure) {
    const std::string uuid = NewGuid();
    const auto handOver = [this, uuid, onSuccess] {
        if (onSuccess) onSuccess(_gameModel.User().State()->redeemables.Get(uuid));
    };
    Send(Make<Network::CollectExpeditionRewards>(IdentityPreferences::UserId(), uuid), ReloadThen(handOver),
         std::move(onFailure));
}

void ExpeditionsController::Send(Ptr<IDizaMessage> request, Callback onApplied, Callback onFailure) {
    DebugLog::AddBreadcrumb("[Network Expedition] Making Request:" + request->Endpoint() +
                            ". Payload:" + JsonMapper::ToJson(request->Payload()));
    const auto onRefused = [onFailure](const auto&) {
        // Another device may have sent or welcomed an expedition. What failed is told when the page shows that.
        IGameFlow::Instance()->RefreshUserState(onFailure);
        return true;
    };
    _sender->SendWithDiff(std::move(request), _gameModel, std::move(onApplied), INetworkPopupSender::TimeOut,
                          onRefused);
}

ExpeditionsController::Callback ExpeditionsController::ReloadThen(Callback onSuccess) {
    return Guard(this, [this, onSuccess] {
        if (onSuccess) onSuccess();
        NotifyStateChanged();
    });
}

}  // namespace Diza
