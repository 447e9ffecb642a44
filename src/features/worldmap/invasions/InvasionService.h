#pragma once
#include "base/Event.h"
#include "base/Object.h"
#include "engine/container/lifecycle.h"
#include "engine/container/parameters.h"
#include "model/missions/IInvasionService.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class IMissionCacheService;
class INetworkPopupSender;
class IPopupFactory;
class IWriteableInvasionsModel;
class MapMarkers;
class ReloadWorldmapCommand;
struct ParsedUserStateReloadedSignal;
struct ProvinceDiscoveredSignal;

class InvasionService final : public base::Object, public IInvasionService, public engine::IDisposable {
public:
    InvasionService(IWriteableInvasionsModel& model, IPopupFactory& popupFactory, IMissionCacheService& missionCache,
                    GameModel& gameModel, INetworkPopupSender& sender, engine::SignalBus& signalBus,
                    ReloadWorldmapCommand& reloadWorldmap, engine::Lazy<MapMarkers> markers);
    void Dispose() override { _subscriptions.clear(); }

    IInvasionsModel& Model() override;
    void LoadInvasions(const OrderedMap<std::string, Ptr<ParsedInvasionTarget>>& invasions) override;
    void GetPlayerName(NameCallback onSuccess, std::function<void()> onFailure) override;
    void ReplaceMissionTarget(const Ptr<IMissionPresenter>& mission) override;
    void SetPlayerName(const std::string& newName, NameCallback onSuccess, std::function<void()> onNotAllowed,
                       std::function<void()> onNotAvailable, std::function<void()> onInternalError) override;

private:
    void OnUserStateReloaded(const ParsedUserStateReloadedSignal& signal);
    void OnProvinceDiscovered(const ProvinceDiscoveredSignal& signal);
    void ShowNewTarget(const std::string& shireId);

    IWriteableInvasionsModel& _model;
    IPopupFactory& _popupFactory;
    IMissionCacheService& _missionCache;
    GameModel& _gameModel;
    INetworkPopupSender& _sender;
    engine::SignalBus& _signalBus;
    ReloadWorldmapCommand& _reloadWorldmap;
    engine::Lazy<MapMarkers> _markers;
    std::vector<Subscription> _subscriptions;
};

}  // namespace Diza
