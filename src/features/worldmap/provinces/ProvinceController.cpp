#include "features/worldmap/provinces/ProvinceController.h"

#include "engine/container/SignalBus.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvincePresenter.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/trackingRecords.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/economy/IInstantCurrencyController.h"
#include "meta/economy/ISupplyController.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/rewards/RewardToken.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedCost.h"
#include "model/map/provinceSignals.h"
#include "model/missions/IInvasionService.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedUserStateQueues.h"
#include "model/state/ParsedWorldConfig.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/worldRequests.h"
#include "ui/presenters/time/WaitingTimePresenter.h"

namespace Diza {

namespace {

constexpr int ExplorationSpinnerTimeout = 200;  // milliseconds

}  // namespace

void ProvinceQueue::LoadFromConfig(const ParsedProvinceQueue& queue) { Load(queue.id, queue.availableAt); }

ProvinceController::ProvinceController(WorldMapController& worldMap, ISupplyController& supplies,
                                       IInvasionService& invasions, ITaskScheduler& taskScheduler,
                                       IInstantCurrencyController& instantCurrency, IFeatureController& features,
                                       GameModel& gameModel, engine::SignalBus& signalBus,
                                       engine::Lazy<INetworkPopupSender> networkPopupSender,
                                       engine::Lazy<ITutorialService> tutorialService,
                                       const Reward::Factory& rewardFactory, engine::Container& container)
    : _worldMap(worldMap),
      _supplies(supplies),
      _invasions(invasions),
      _instantCurrency(instantCurrency),
      _features(features),
      _gameModel(gameModel),
      _signalBus(signalBus),
      _queue("province", taskScheduler),
      _networkPopupSender(networkPopupSender),
      _tutorialService(tutorialService),
      _rewardFactory(rewardFactory),
      _container(container) {
    _queue.OnQueuedItemCompleted = Guard(this, [this](const std::string& id) { OnProvinceUnlockFinished(id); });
}

void ProvinceController::Dispose() {
    LoadProvincesFromConfig({});
    _queue.Destroy();
}

// Loading

void ProvinceController::LoadProvincesFromConfig(const std::vector<Ptr<ParsedProvinceData>>& provinces) {
    _provinces.Clear();
    _unlockedProvinces.clear();
    _nextProvinces.clear();
    for (const auto& data : provinces) AddProvince(*data);
}

void ProvinceController::AddProvince(const ParsedProvinceData& data) {
    if (_provinces.Has(data.id))
        return DebugLog::Warning("ProvinceController - duplicated config for province {0}", data.id);

    std::string conditionShireType;
    if (data.unlockConditions && !data.unlockConditions->shireLiberated.empty()) {
        const std::string& shireId = data.unlockConditions->shireLiberated;
        const auto& shires = _gameModel.Config().ConfigFile()->shires;
        const auto shire = std::ranges::find_if(shires, [&](const auto& each) { return each->id == shireId; });
        if (shire != shires.end())
            conditionShireType = (*shire)->shireType;
        else
            DebugLog::Error("ProvinceController - province {0} asks for the unknown shire {1}", data.id, shireId);
    }
    _provinces.Add(data.id,
                   Make<Province>(Province{.Id = data.id,
                                           .ContinentId = data.continentId,
                                           .Type = data.provinceType == "PVP" ? ProvinceType::PVP : ProvinceType::PVE,
                                           .UnlockTime = data.unlockTime,
                                           .Cost = data.cost,
                                           .Shires = _worldMap.GetShiresInProvince(data.id),
                                           .MinVorgauntLevel = data.minVorgauntLevel,
                                           .UnlockCondition = data.unlockConditions,
                                           .UnlockConditionShireType = conditionShireType}));
}

void ProvinceController::LoadFromUserState(const ParsedWorldConfig& world) {
    _unlockedProvinces = world.provinces;
    _nextProvinces = world.nextProvinces;
    std::erase_if(_nextProvinces, [this](const std::string& id) { return !GetProvince(id); });
}

void ProvinceController::ContinueProvinceUnlockFromUserState(
    const OrderedMap<std::string, Ptr<ParsedProvinceQueue>>& queues) {
    _queue.Clear();
    for (const auto& [id, province] : _provinces) province->IsUnlocking = false;
    for (const auto& [key, parsed] : queues) {
        const auto item = Make<ProvinceQueue>();
        item->LoadFromConfig(*parsed);
        ContinueProvinceUnlock(item);
    }
}

std::pair<std::vector<std::string>, std::vector<std::string>> ProvinceController::ToldProvinces() const {
    const Ptr<ParsedUserState> state = _gameModel.User().State();
    return {state->world->nextProvinces, state->queues->provinces.Keys()};
}

bool ProvinceController::CatchUp() {
    if (!_discoveringProvinceId.empty()) return false;  // its reply brings everything
    std::vector<std::string> exploring, explored = _nextProvinces;
    for (const Ptr<ProvinceQueue>& item : _queue.GetItems()) exploring.push_back(item->Id);
    std::ranges::copy(exploring, std::back_inserter(explored));
    const auto [next, exploringNow] = ToldProvinces();
    if (next == _nextProvinces && exploringNow == exploring) return false;

    const Ptr<ParsedUserState> state = _gameModel.User().State();
    LoadFromUserState(*state->world);
    ContinueProvinceUnlockFromUserState(state->queues->provinces);
    _invasions.LoadInvasions(state->invasions);
    _worldMap.LoadFromUserState();
    std::erase_if(explored, [&](const std::string& id) { return IsNextProvince(id) || _queue.Contains(id); });
    for (const std::string& id : exploringNow)
        if (!std::ranges::count(exploring, id)) _signalBus.Fire(ProvinceUnlockStartedSignal{id});
    for (const std::string& id : explored) _signalBus.Fire(ProvinceDiscoveredSignal{state, id});
    return true;
}

// Exploring

void ProvinceController::UnlockProvince(const std::string& id) {
    const Ptr<Province> province = GetProvince(id);
    if (!province) return;
    if (province->Type == ProvinceType::PVE) return StartUnlock(id);
    _invasions.GetPlayerName(Guard(this, [this, id](const std::string&) { StartUnlock(id); }), {});
}

void ProvinceController::StartUnlock(const std::string& id) {
    if (!std::erase(_nextProvinces, id)) return;
    const Province& province = *GetProvince(id);
    const auto item = Make<ProvinceQueue>();
    item->Load(id, DizaTime::UtcNowUnix() + province.UnlockTime);
    ContinueProvinceUnlock(item);

    const auto purchase = Make<TrackPurchaseData>();
    purchase->Item = TrackPurchaseData::UNLOCK_PROVINCE;
    purchase->Card = id;
    purchase->Timer = province.UnlockTime;
    purchase->Gold = std::min(province.Cost->amount, _supplies.GetAmountOfSupply(province.Cost->resource));
    if (purchase->Gold < province.Cost->amount) {
        purchase->Diamond = CalculateHardCurrencyForMissingResources(id);
        _supplies.SetSupply(province.Cost->resource, 0);
    }

    const auto onStarted = [this, id, purchase] {
        // After a retry, the scouts have left later than the player sent them.
        ContinueProvinceUnlockFromUserState(_gameModel.User().State()->queues->provinces);
        _signalBus.Fire(ProvinceUnlockStartedSignal{id});
        DebugLog::Info("Recevied Server Response for UnlockProvince");
        purchase->send();
    };
    _networkPopupSender->SendWithDiff(Make<Network::UnlockProvince>(IdentityPreferences::UserId(), id), _gameModel,
                                      Guard(this, onStarted), ExplorationSpinnerTimeout);
}

void ProvinceController::ContinueProvinceUnlock(const Ptr<ProvinceQueue>& item) {
    const Ptr<Province> province = GetProvince(item->Id);
    if (!province) return;
    _queue.Add(item->Id, item);
    province->IsUnlocking = true;
    OnProvinceUnlockRunning.Raise(item->Id);
}

void ProvinceController::OnProvinceUnlockFinished(const std::string& id) {
    if (!_queue.Contains(id)) return DebugLog::Warning("Couldn't finish the province unlock of ID {0}", id);
    _signalBus.Fire(ProvinceUnlockedSignal{id});
    DebugLog::Info("Finished the unlocking of province {0}", id);
    GetProvince(id)->IsUnlocking = false;
}

void ProvinceController::InstantFinishUnlock(const std::string& id) {
    if (!_queue.Contains(id) || !CanInstantFinish(id)) return;
    const auto purchase = Make<TrackPurchaseData>();
    purchase->Item = TrackPurchaseData::FINISH_UNLOCK_PROVINCE;
    purchase->Card = id;
    purchase->Diamond = CalculateCostForInstantFinish(id, purchase->Timer);
    _queue.Stop(id);
    _queue.GetItem(id)->Finish();

    const auto onFinished = [this, id, purchase] {
        GetProvince(id)->IsUnlocking = false;
        DiscoverProvince(id, 0);
        purchase->send();
        _signalBus.Fire(ProvinceUnlockedSignal{id});
    };
    _networkPopupSender->SendWithDiff(Make<Network::InstantFinishProvince>(IdentityPreferences::UserId(), id),
                                      _gameModel, Guard(this, onFinished), ExplorationSpinnerTimeout);
}

void ProvinceController::DiscoverProvince(const std::string& id, int spinnerTimeout) {
    if (!_discoveringProvinceId.empty()) return;
    _discoveringProvinceId = id;
    _queue.Remove(id);
    _tutorialService->ExpectTutorial(TutorialEntryPoint::ProvinceDiscovered, id);
    _networkPopupSender->SendWithDiff(
        Make<Network::FinishProvinceUnlock>(IdentityPreferences::UserId(), _discoveringProvinceId), _gameModel,
        Guard(this, [this, id = _discoveringProvinceId] { OnDiscovered(id); }), spinnerTimeout);
}

void ProvinceController::OnDiscovered(const std::string& id) {
    DebugLog::Info("Recevied Server Response for FinishProvinceUnlock");
    const Scope done([this] { _discoveringProvinceId.clear(); });
    const Ptr<ParsedUserState> state = _gameModel.User().State();
    GetProvince(id)->IsUnlocking = false;  // still set if a tap in the last second has stopped the timer
    _invasions.LoadInvasions(state->invasions);
    _worldMap.LoadFromUserState();
    LoadFromUserState(*state->world);  // the way to the next province may be free at once
    if (const Ptr<ParsedRewardToken> rewards = state->redeemables.Get(id)) {
        RewardToken token(_rewardFactory);
        token.LoadTokenFromConfig("", *rewards);
        token.RedeemRewards();
    }
    _signalBus.Fire(ProvinceDiscoveredSignal{state, id});
    _tutorialService->TryStartingTutorial(TutorialEntryPoint::ProvinceDiscovered, id);
}

// Questions

Ptr<Province> ProvinceController::GetProvince(const std::string& id) const {
    const Ptr<Province> province = _provinces.Get(id);
    if (!province) DebugLog::Error("ProvinceController - Requesting province with unknown id {0}", id);
    return province;
}

Ptr<Province> ProvinceController::ProvinceOfShire(std::string_view shireId) const {
    const Ptr<Shire> shire = _worldMap.GetShire(shireId);
    return shire ? _provinces.Get(shire->ProvinceId) : nullptr;
}

bool ProvinceController::IsShireInUnlockingProvince(std::string_view shireId) const {
    const Ptr<Province> province = ProvinceOfShire(shireId);
    return province && (province->IsUnlocking || _queue.Contains(province->Id));
}

bool ProvinceController::IsShireDiscoverable(std::string_view shireId) const {
    const Ptr<Province> province = ProvinceOfShire(shireId);
    return province && IsNextProvince(province->Id);
}

Ptr<ProvinceQueue> ProvinceController::GetProvinceQueue(const std::string& id) const {
    return _queue.Contains(id) ? _queue.GetItem(id) : nullptr;
}

std::string ProvinceController::GetProvinceUnlocking() const {
    return _queue.HasItems() ? _queue.GetItems().front()->Id : "";
}

int ProvinceController::GetRemainingUnlockingTime(const std::string& id) const {
    const Ptr<ProvinceQueue> item = GetProvinceQueue(id);
    return item ? item->AvailableAt - DizaTime::UtcNowUnix() : 0;
}

int ProvinceController::GetUnlockTimeOfProvince(const std::string& id) const {
    if (const Ptr<Province> province = _provinces.Get(id)) return province->UnlockTime;
    DebugLog::Error("ProvinceController - Requesting unlock time of unknown province {0}", id);
    return 0;
}

int ProvinceController::CalculateCostForInstantFinish(const std::string& id) const {
    int remainingTime = 0;
    return CalculateCostForInstantFinish(id, remainingTime);
}

int ProvinceController::CalculateCostForInstantFinish(const std::string& id, int& remainingTime) const {
    remainingTime = GetRemainingUnlockingTime(_queue.Contains(id) ? id : GetProvinceUnlocking());
    return _instantCurrency.CalculateInstaFinishCost(InstantFinishType::ProvinceUnlock, remainingTime);
}

bool ProvinceController::CanInstantFinish(const std::string& id) const {
    return _supplies.GetAmountOfHC() >= CalculateCostForInstantFinish(id);
}

int ProvinceController::CalculateHardCurrencyForMissingResources(const std::string& id) const {
    const ParsedCost& cost = *GetProvince(id)->Cost;
    const int missing = cost.amount - _supplies.GetAmountOfSupply(cost.resource);
    return missing > 0 ? _instantCurrency.CalculateInstaBuyCost(cost.resource, missing) : 0;
}

Ptr<IWaitingTimePresenter> ProvinceController::GetUnlockingTimeForProvince(const IProvincePresenter& province) const {
    if (!_queue.HasItems()) return nullptr;
    const auto cost = Make<CostPresenter>(_supplies.GetHCType(), CalculateCostForInstantFinish(province.Id()));
    return Make<WaitingTimePresenter>(0, _queue.GetItems().front()->AvailableAt, cost, CanInstantFinish(province.Id()));
}

Ptr<IProvincePresenter> ProvinceController::Present(const Ptr<Province>& province, ProvinceState state) const {
    return _container.Create<ProvincePresenter>(province, state);
}

Ptr<IProvincePresenter> ProvinceController::GetProvincePresenterUnlocking() const {
    if (!_queue.HasItems()) return nullptr;
    return Present(GetProvince(GetProvinceUnlocking()), ProvinceState::Exploring);
}

std::vector<Ptr<IProvincePresenter>> ProvinceController::GetExplorableProvinces() const {
    if (!_gameModel.User().IsInitialized()) return {};
    std::vector<Ptr<IProvincePresenter>> explorable;
    for (const Ptr<ProvinceQueue>& item : _queue.GetItems()) {
        const Ptr<Province> province = GetProvince(item->Id);
        if (!IsStillExploring(item->Id)) return {Present(province, ProvinceState::Discoverable)};
        explorable.push_back(Present(province, ProvinceState::Exploring));
    }

    const ProvinceState open = explorable.empty() ? ProvinceState::Locked : ProvinceState::OtherExploring;
    const bool isGated = _features.IsFeatureUnlocked(FeatureType::Gating);
    for (const std::string& id : _nextProvinces) {
        const Ptr<Province> province = GetProvince(id);
        const bool isOpen = !isGated || province->HasRequirementsMet(*_gameModel.User().State());
        explorable.push_back(Present(province, isOpen ? open : ProvinceState::RequirementsNotMet));
    }
    return explorable;
}

}  // namespace Diza
