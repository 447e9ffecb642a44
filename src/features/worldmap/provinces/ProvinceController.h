#pragma once
#include "base/Event.h"
#include "base/OrderedMap.h"
#include "engine/container/lifecycle.h"
#include "engine/container/parameters.h"
#include "features/worldmap/provinces/ProvinceQueue.h"
#include "meta/rewards/Reward.h"
#include "model/map/Province.h"

namespace engine {
class Container;
class SignalBus;
}  // namespace engine

namespace Diza {

class GameModel;
class IFeatureController;
class IInstantCurrencyController;
class IInvasionService;
class INetworkPopupSender;
class ITutorialService;
class IProvincePresenter;
class ISupplyController;
class IWaitingTimePresenter;
class WorldMapController;
struct ParsedProvinceData;
struct ParsedWorldConfig;
enum class ProvinceState;

/// The provinces and their exploration: the player pays for one of the next provinces, waits, and then discovers it.
class ProvinceController final : public base::Object, public engine::IDisposable {
public:
    ProvinceController(WorldMapController& worldMap, ISupplyController& supplies, IInvasionService& invasions,
                       ITaskScheduler& taskScheduler, IInstantCurrencyController& instantCurrency,
                       IFeatureController& features, GameModel& gameModel, engine::SignalBus& signalBus,
                       engine::Lazy<INetworkPopupSender> networkPopupSender,
                       engine::Lazy<ITutorialService> tutorialService, const Reward::Factory& rewardFactory,
                       engine::Container& container);
    void Dispose() override;

    /// Raised with the province's id when its exploration was put into the queue.
    Event<const std::string&> OnProvinceUnlockRunning;

    void LoadProvincesFromConfig(const std::vector<Ptr<ParsedProvinceData>>& provinces);
    void LoadFromUserState(const ParsedWorldConfig& world);
    void ContinueProvinceUnlockFromUserState(const OrderedMap<std::string, Ptr<ParsedProvinceQueue>>& queues);

    /// The ids of the next provinces, and of those that are being explored, as the server has told them.
    std::pair<std::vector<std::string>, std::vector<std::string>> ToldProvinces() const;
    /// Takes over what was explored on another device, and fires the same signals as if it had been done here. Returns
    /// false if everything is known already.
    bool CatchUp();

    /// For a province of type PVP, a player without a name is first asked for one.
    void UnlockProvince(const std::string& id);
    /// Pays hard currency for the remaining time, and discovers the province.
    void InstantFinishUnlock(const std::string& id);
    /// Ignores further calls until the server has answered. The time-out is that of the bad-connection popup, in
    /// milliseconds.
    void DiscoverProvince(const std::string& id, int spinnerTimeout);

    /// Logs an error and returns null for an unknown id.
    Ptr<Province> GetProvince(const std::string& id) const;
    const std::vector<std::string>& UnlockedProvinces() const { return _unlockedProvinces; }
    const std::vector<std::string>& NextProvinces() const { return _nextProvinces; }
    bool IsNextProvince(const std::string& id) const { return std::ranges::count(_nextProvinces, id) > 0; }
    /// Returns whether the province's discovery waits for the server.
    bool IsProvinceBusy(const std::string& id) const { return !id.empty() && id == _discoveringProvinceId; }
    bool IsShireInUnlockingProvince(std::string_view shireId) const;
    bool IsShireDiscoverable(std::string_view shireId) const;

    // A province stays in the queue after its exploration, until it is discovered.
    Ptr<ProvinceQueue> GetProvinceQueue(const std::string& id) const;
    const std::vector<Ptr<ProvinceQueue>>& GetUnlockingProvinces() const { return _queue.GetItems(); }
    /// Returns the id of the first province in the queue, or an empty text.
    std::string GetProvinceUnlocking() const;
    /// In seconds; negative after the end, and 0 for a province that isn't in the queue.
    int GetRemainingUnlockingTime(const std::string& id) const;
    bool IsStillExploring(const std::string& id) const { return GetRemainingUnlockingTime(id) > 0; }
    int GetUnlockTimeOfProvince(const std::string& id) const;

    /// For a province that isn't in the queue, this is the cost for the first one that is.
    int CalculateCostForInstantFinish(const std::string& id) const;
    int CalculateCostForInstantFinish(const std::string& id, int& remainingTime) const;
    bool CanInstantFinish(const std::string& id) const;
    int CalculateHardCurrencyForMissingResources(const std::string& id) const;

    // Both return null while the queue is empty.
    Ptr<IWaitingTimePresenter> GetUnlockingTimeForProvince(const IProvincePresenter& province) const;
    Ptr<IProvincePresenter> GetProvincePresenterUnlocking() const;
    /// Returns the running explorations, then the next provinces. If a province waits to be discovered, returns only
    /// that one.
    std::vector<Ptr<IProvincePresenter>> GetExplorableProvinces() const;

private:
    void AddProvince(const ParsedProvinceData& data);
    Ptr<Province> ProvinceOfShire(std::string_view shireId) const;
    void StartUnlock(const std::string& id);
    void ContinueProvinceUnlock(const Ptr<ProvinceQueue>& item);
    void OnProvinceUnlockFinished(const std::string& id);
    void OnDiscovered(const std::string& id);
    Ptr<IProvincePresenter> Present(const Ptr<Province>& province, ProvinceState state) const;

    WorldMapController& _worldMap;
    ISupplyController& _supplies;
    IInvasionService& _invasions;
    IInstantCurrencyController& _instantCurrency;
    IFeatureController& _features;
    GameModel& _gameModel;
    engine::SignalBus& _signalBus;

    OrderedMap<std::string, Ptr<Province>> _provinces;
    std::vector<std::string> _unlockedProvinces;
    std::vector<std::string> _nextProvinces;
    UpgradeQueue<ProvinceQueue> _queue;
    engine::Lazy<INetworkPopupSender> _networkPopupSender;
    engine::Lazy<ITutorialService> _tutorialService;
    const Reward::Factory& _rewardFactory;
    engine::Container& _container;
    std::string _discoveringProvinceId;
};

}  // namespace Diza
