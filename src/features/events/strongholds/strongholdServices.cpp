#include "features/events/strongholds/strongholdServices.h"
#include "engine/container/SignalBus.h"
#include "features/events/strongholds/strongholdRequests.h"
#include "features/events/urns/ZerudEventService.h"
#include "features/events/wheel/WheelOfFortuneService.h"
#include "features/worldmap/model/WorldMapController.h"
#include "model/GameModel.h"
#include "model/conditions/BaseCondition.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedStrongholdData.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/map/IMissionCacheService.h"
#include "model/signals/eventlogSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/worldRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/Unasked.h"

namespace Diza {

BaseStrongholdService::BaseStrongholdService(INetworkPopupSender& networkPopupSender, GameModel& gameModel,
                                             engine::SignalBus& signalBus, IMissionCacheService& missionCacheService,
                                             WorldMapController& worldMapController,
                                             ILotteryService& eventShireIdProvider)
    : _networkPopupSender(networkPopupSender),
      _signalBus(signalBus),
      _missionCacheService(missionCacheService),
      _worldMapController(worldMapController),
      _eventShireIdProvider(eventShireIdProvider),
      _gameModel(gameModel) {}

void BaseStrongholdService::RefreshStronghold(bool isAwaited) {
    _networkPopupSender.SendWithDiff(
        AwaitedOrByItself<Network::StrongholdTimeoutReset>(isAwaited, IdentityPreferences::UserId()), _gameModel,
        Guard(this, [this] { OnRefreshed(); }));
}

void BaseStrongholdService::OnRefreshed() {
    _missionCacheService.ClearAllCachedMissions();
    _worldMapController.LoadShireFromUserState(EventShireId());
    _signalBus.Fire(RefreshStrongholdSignal{});
}

int BaseStrongholdService::GetMaxBattlesPerDay() const { return Data().maxBattlesPerDay; }

bool BaseStrongholdService::IsStrongholdActive() const { return Data().isActiveCondition->Evaluate(); }

bool BaseStrongholdService::IsStrongholdPlayable() const { return Data().isPlayableCondition->Evaluate(); }

bool BaseStrongholdService::IsStrongholdNameplateVisible() const {
    return _worldMapController.IsNameplateVisible(EventShireId());
}

Ptr<ParsedStrongholdDetail> BaseStrongholdService::GetStrongholdDetail(const std::string& strongholdShireId) const {
    return _gameModel.User().State()->world->strongholdDetails.Get(strongholdShireId);
}

DavorudadEventStatus BaseStrongholdService::GetEventStatus() const { return _eventShireIdProvider.GetEventStatus(); }

const ParsedStrongholdData& BaseStrongholdService::Strongholds() const {
    return *_gameModel.Config().ConfigFile()->strongholds;
}

std::string BaseStrongholdService::EventShireId() const {
    return DavorudadEventTypeExtensions::EventShireId(_eventShireIdProvider);
}

BrigandStrongholdService::BrigandStrongholdService(INetworkPopupSender& networkPopupSender, GameModel& gameModel,
                                                   engine::SignalBus& signalBus,
                                                   IMissionCacheService& missionCacheService,
                                                   WorldMapController& worldMapController,
                                                   WheelOfFortuneService& lottery)
    : BaseStrongholdService(networkPopupSender, gameModel, signalBus, missionCacheService, worldMapController,
                            lottery) {}

const ParsedBrigandStronghold& BrigandStrongholdService::Data() const { return *Strongholds().DazerudStronghold; }

ZerudStrongholdService::ZerudStrongholdService(INetworkPopupSender& networkPopupSender, GameModel& gameModel,
                                               engine::SignalBus& signalBus, IMissionCacheService& missionCacheService,
                                               WorldMapController& worldMapController, ZerudEventService& lottery)
    : BaseStrongholdService(networkPopupSender, gameModel, signalBus, missionCacheService, worldMapController,
                            lottery) {}

const ParsedBrigandStronghold& ZerudStrongholdService::Data() const { return *Strongholds().ZerudStronghold; }

}  // namespace Diza
