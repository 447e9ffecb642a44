#include "meta/recovery/RegimentsRecoveryService.h"

#include "base/numbers.h"
#include "base/text.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IGameModuleService.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/lookups.h"
#include "frame/tracking/ITrackingController.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/economy/IInstantCurrencyController.h"
#include "meta/economy/ISupplyController.h"
#include "model/GameModel.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/regiments/regimentSignals.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/armyRequests.h"

namespace Diza {

RegimentsRecoveryService::RegimentsRecoveryService(
    IRegimentsModel& regiments, GameModel& gameModel, ITaskScheduler& scheduler, engine::Lazy<ISupplyController> supply,
    engine::Lazy<IInstantCurrencyController> instantCurrency, engine::Lazy<ITrackingController> tracking,
    engine::Lazy<INetworkPopupSender> popupSender, engine::Lazy<IGameModuleService> modules,
    engine::SignalBus& signalBus, engine::Lazy<ICrashlyticsService> crashlytics)
    : _regiments(regiments),
      _gameModel(gameModel),
      _supply(supply),
      _instantCurrency(instantCurrency),
      _tracking(tracking),
      _popupSender(popupSender),
      _modules(modules),
      _signalBus(signalBus),
      _crashlytics(crashlytics),
      _queue("recovery", scheduler) {
    _regiments.PrePlayerRegimentsLoad.Add(this, &RegimentsRecoveryService::StopTimers);
    _regiments.AfterPlayerRegimentsLoaded.Add(this, &RegimentsRecoveryService::StartTimers);
    _queue.OnQueuedItemCompleted = [this](const std::string& id) { OnRecoveryCompleted(id); };
}

void RegimentsRecoveryService::Initialize() {
    _signalBus.Subscribe<RegimentFullyRecoveredSignal>(this, &RegimentsRecoveryService::RegimentIsFullyRecovered);
}

void RegimentsRecoveryService::Dispose() {
    _signalBus.Unsubscribe<RegimentFullyRecoveredSignal>(this, &RegimentsRecoveryService::RegimentIsFullyRecovered);
    _regiments.PrePlayerRegimentsLoad.Remove(this, &RegimentsRecoveryService::StopTimers);
    _regiments.AfterPlayerRegimentsLoaded.Remove(this, &RegimentsRecoveryService::StartTimers);
    StopTimers();
}

std::vector<Ptr<StatefulRegiment>> RegimentsRecoveryService::GetRegimentsCurrentlyRecovering() const {
    auto regiments = _regiments.GetPlayerRegiments();
    std::erase_if(regiments, [](const auto& regiment) { return !regiment->IsRecovering(); });
    return regiments;
}

bool RegimentsRecoveryService::IsRegimentRecovering(std::string_view id) const {
    return static_cast<bool>(FirstWith(GetRegimentsCurrentlyRecovering(), &StatefulRegiment::id, id));
}

int RegimentsRecoveryService::GetRegimentRecoveryCost(const StatefulRegiment& regiment) const {
    return _instantCurrency->CalculateInstaFinishCost(InstantFinishType::RegimentRecovery,
                                                      Truncate(regiment.GetRemainingRecoveryTime()));
}

int RegimentsRecoveryService::GetAllRegimentsRecoveryCost() const {
    int cost = 0;
    for (const auto& regiment : GetRegimentsCurrentlyRecovering()) cost += GetRegimentRecoveryCost(*regiment);
    return cost;
}

bool RegimentsRecoveryService::CanAffordRegimentRecovery(const StatefulRegiment& regiment) const {
    return !regiment.IsRecovering() || _supply->GetAmountOfHC() >= GetRegimentRecoveryCost(regiment);
}

bool RegimentsRecoveryService::CanAffordRecoveryOfAllRegiments() const {
    return _supply->GetAmountOfHC() >= GetAllRegimentsRecoveryCost();
}

void RegimentsRecoveryService::RecoverRegimentIfAffordable(const std::string& regimentId, bool isRewarded) {
    DebugLog::AddBreadcrumb("RecoverRegiment " + regimentId + " isRewarded: " + (isRewarded ? "True" : "False"));
    const auto regiment = _regiments.GetPlayerRegiment(regimentId);
    if (!regiment) throw GameError("The player has no regiment " + regimentId + " to recover");
    if (!isRewarded && !CanAffordRegimentRecovery(*regiment))
        return DebugLog::Warning("Can't afford recovery of regiment: {0}", regimentId);

    const auto purchase = _tracking->createPurchaseCall();
    purchase->Item = TrackPurchaseData::RECOVER;
    purchase->Diamond = isRewarded ? 0 : GetRegimentRecoveryCost(*regiment);
    purchase->Card = regimentId;
    purchase->Timer = Truncate(regiment->GetRemainingRecoveryTime());

    const auto onConfirmed = [this, regimentId, purchase] {
        DebugLog::Info("Server confirms: unit recovered");
        RegimentRecoverySuccessfullyFinished(regimentId);
        purchase->send();
    };
    const auto onRefused = [this, regimentId] {
        _crashlytics->RecordException("[BACKENDEXCEPTION", "when finishing recovery for regiment : " + regimentId);
    };
    SendRecovery({regimentId}, isRewarded, onConfirmed, onRefused);
}

void RegimentsRecoveryService::RecoverAllRegimentsIfAffordable() {
    DebugLog::AddBreadcrumb("RecoverAll");
    if (!CanAffordRecoveryOfAllRegiments()) return DebugLog::Warning("Can't afford recovery of all regiments");

    const auto regiments = GetRegimentsCurrentlyRecovering();
    std::vector<std::string> ids;
    double seconds = 0;
    for (const auto& regiment : regiments) {
        ids.push_back(regiment->id);
        seconds += regiment->GetRemainingRecoveryTime();
    }
    const auto purchase = _tracking->createPurchaseCall();
    purchase->Item = TrackPurchaseData::RECOVER_ALL;
    purchase->Diamond = GetAllRegimentsRecoveryCost();
    purchase->Card = Join(ids, ",");
    purchase->Timer = Truncate(seconds);

    const auto onConfirmed = [this, regiments, purchase] {
        purchase->send();
        for (const auto& regiment : regiments)
            if (regiment->IsRecovering()) RegimentRecoverySuccessfullyFinished(regiment->id);
    };
    const auto onRefused = [this] {
        _crashlytics->RecordException("BACKENDEXCEPTION", "when finishing recovery for all regiment");
    };
    SendRecovery(std::move(ids), false, onConfirmed, onRefused);
}

/// When the server refuses, `onRefused` runs, and the sender tells the player.
void RegimentsRecoveryService::SendRecovery(std::vector<std::string> regimentIds, bool isFree,
                                            std::function<void()> onConfirmed, std::function<void()> onRefused) {
    const auto payload = Make<RecoverRegimentsPayload>(RecoverRegimentsPayload{std::move(regimentIds), isFree});
    auto onError = [refused = Guard(this, std::move(onRefused))](const BackendException&) mutable {
        refused();
        return false;
    };
    _popupSender->SendWithDiff(Make<Network::RecoverRegiments>(IdentityPreferences::UserId(), payload), _gameModel,
                               Guard(this, std::move(onConfirmed)), INetworkPopupSender::TimeOut, std::move(onError));
}

void RegimentsRecoveryService::StopTimers() { _queue.Clear(); }

void RegimentsRecoveryService::StartTimers() {
    for (const auto& regiment : _regiments.GetPlayerRegiments()) {
        if (!regiment->IsRecovering())
            OnRecoveryCompleted(regiment->id);
        else if (_modules->CurrentModule() != GameModule::Core)
            _queue.Add(regiment->id, Make<RecoveringQueueItem>(regiment->FullyRecoveredAt()));
    }
}

void RegimentsRecoveryService::OnRecoveryCompleted(const std::string& regimentId) {
    if (const auto regiment = _regiments.GetPlayerRegiment(regimentId)) regiment->FinishRecovery();
    OnRegimentFullyRecovered.Raise(regimentId);
    _queue.Remove(regimentId);
    _signalBus.TryFire(RegimentRecoveryFinishedSignal{regimentId});
}

void RegimentsRecoveryService::RegimentIsFullyRecovered(const RegimentFullyRecoveredSignal& signal) {
    OnRecoveryCompleted(signal.Id);
}

void RegimentsRecoveryService::RegimentRecoverySuccessfullyFinished(const std::string& regimentId) {
    _gameModel.User().NotifyModelReloaded();
    OnRecoveryCompleted(regimentId);
}

}  // namespace Diza
