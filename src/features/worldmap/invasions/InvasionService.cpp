#include "features/worldmap/invasions/InvasionService.h"

#include "engine/container/SignalBus.h"
#include "features/worldmap/invasions/InvasionsModel.h"
#include "features/worldmap/model/ReloadWorldmapCommand.h"
#include "features/worldmap/view/MapMarkers.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/IGameFlow.h"
#include "frame/tracking/integrationSignals.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/presenters/ICostPresenter.h"
#include "model/GameModel.h"
#include "model/map/IMissionCacheService.h"
#include "model/map/provinceSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/exceptions.h"
#include "net/messages/playerRequests.h"
#include "net/messages/worldRequests.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/world/IMissionPresenter.h"

namespace Diza {

InvasionService::InvasionService(IWriteableInvasionsModel& model, IPopupFactory& popupFactory,
                                 IMissionCacheService& missionCache, GameModel& gameModel, INetworkPopupSender& sender,
                                 engine::SignalBus& signalBus, ReloadWorldmapCommand& reloadWorldmap,
                                 engine::Lazy<MapMarkers> markers)
    : _model(model),
      _popupFactory(popupFactory),
      _missionCache(missionCache),
      _gameModel(gameModel),
      _sender(sender),
      _signalBus(signalBus),
      _reloadWorldmap(reloadWorldmap),
      _markers(markers) {
    _subscriptions.push_back(
        signalBus.Subscribe<ParsedUserStateReloadedSignal>(this, &InvasionService::OnUserStateReloaded));
    _subscriptions.push_back(
        signalBus.Subscribe<ProvinceDiscoveredSignal>(this, &InvasionService::OnProvinceDiscovered));
}

IInvasionsModel& InvasionService::Model() { return _model; }

void InvasionService::LoadInvasions(const OrderedMap<std::string, Ptr<ParsedInvasionTarget>>& invasions) {
    _model.LoadInvasions(invasions);
}

void InvasionService::OnUserStateReloaded(const ParsedUserStateReloadedSignal& signal) {
    const auto& [state] = signal;
    LoadInvasions(state->invasions);
    _model.SetPlayerNameFromBackend(state->player->name);
}

void InvasionService::OnProvinceDiscovered(const ProvinceDiscoveredSignal& signal) {
    LoadInvasions(signal.ParsedUserState->invasions);
}

void InvasionService::GetPlayerName(NameCallback onSuccess, std::function<void()> onFailure) {
    const Callback answer = Guard(this, [this, onSuccess] { CallIfSet(onSuccess, _model.PlayerName()); });
    if (!_model.PlayerName().empty()) return answer();
    _popupFactory.ShowNameInputPopup(answer, std::move(onFailure),
                                     StringUtils::GetLocalizedString("Name_Input_Confirmed_Confirm"));
}

void InvasionService::SetPlayerName(const std::string& newName, NameCallback onSuccess,
                                    std::function<void()> onNotAllowed, std::function<void()> onNotAvailable,
                                    std::function<void()> onInternalError) {
    DebugLog::AddBreadcrumb("SetPlayerName " + newName);
    const auto onStored = [this, onSuccess] {
        _model.SetPlayerNameFromBackend(_gameModel.User().State()->player->name);
        if (!_model.PlayerName().empty()) CallIfSet(onSuccess, _model.PlayerName());
    };
    const auto onRefused = [=](const BackendException& exception) {
        const auto* refusal = dynamic_cast<const UpdatePlayerNameFailedException*>(&exception);
        if (!refusal) return false;
        DebugLog::AddBreadcrumb("SetPlayerName Error" + refusal->SubType().value_or(""));
        if (refusal->IsTaken()) CallIfSet(onNotAvailable);
        if (refusal->IsNotAllowed()) CallIfSet(onNotAllowed);
        if (refusal->IsError()) CallIfSet(onInternalError);
        return true;
    };
    _sender.SendWithDiff(Make<Network::UpdatePlayerName>(IdentityPreferences::UserId(), newName), _gameModel,
                         Guard(this, onStored), INetworkPopupSender::TimeOut, onRefused);
}

void InvasionService::ReplaceMissionTarget(const Ptr<IMissionPresenter>& mission) {
    const Ptr<ICostPresenter> cost = mission->ReplacementCost();
    const bool isPaid = cost->Amount() > 0;
    const auto onReplaced = [this, mission, cost, isPaid] {
        DebugLog::Info("Received Server Response for BuyInvasionTarget");
        TrackPurchaseData purchase;
        if (isPaid) purchase.SetCostParameters(cost);
        purchase.Item =
            mission->IsPvp() ? TrackPurchaseData::TARGET_REPLACE_PVP : TrackPurchaseData::TARGET_REPLACE_PVE;
        purchase.Card = mission->IsPvp() ? mission->EnemyPVPid() : mission->EnemyArmyId();
        purchase.Details = std::to_string(mission->Difficulty());
        purchase.Timer = mission->ReplacementAvailableAt() - DizaTime::UtcNowUnix();
        purchase.send();
        if (IGameFlow::Instance()->IsWorldMapLoaded()) ShowNewTarget(mission->Id());
    };
    _sender.SendWithDiff(Make<Network::BuyInvasionTarget>(IdentityPreferences::UserId(), mission->Id(), isPaid),
                         _gameModel, Guard(this, onReplaced));
}

void InvasionService::ShowNewTarget(const std::string& shireId) {
    _reloadWorldmap.Execute();
    const Ptr<IMissionPresenter> presenter = _missionCache.GetMission(shireId);
    if (!presenter) return;
    _markers->RefreshSkullsOfShire(shireId);
    _signalBus.Fire(InvasionTargetChangedSignal{presenter});
}

}  // namespace Diza
