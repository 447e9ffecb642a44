#pragma once
#include "base/Object.h"
#include "features/events/strongholds/IStrongholdService.h"
#include "model/config/DavorudadEventType.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class ILotteryService;
class IMissionCacheService;
class INetworkPopupSender;
class WheelOfFortuneService;
class WorldMapController;
class ZerudEventService;
struct ParsedBrigandStronghold;
struct ParsedStrongholdData;

/// The common base of the services for the strongholds of live events. It has no state of its own: each answer is read
/// from the model.
class BaseStrongholdService : public base::Object, public IStrongholdService {
public:
    void RefreshStronghold(bool isAwaited = true) override;
    int GetMaxBattlesPerDay() const override;
    bool IsStrongholdActive() const override;
    bool IsStrongholdPlayable() const override;
    bool IsStrongholdNameplateVisible() const override;
    Ptr<ParsedStrongholdDetail> GetStrongholdDetail(const std::string& strongholdShireId) const override;
    DavorudadEventStatus GetEventStatus() const;

protected:
    BaseStrongholdService(INetworkPopupSender& networkPopupSender, GameModel& gameModel, engine::SignalBus& signalBus,
                          IMissionCacheService& missionCacheService, WorldMapController& worldMapController,
                          ILotteryService& eventShireIdProvider);

    virtual const ParsedBrigandStronghold& Data() const = 0;
    const ParsedStrongholdData& Strongholds() const;

private:
    void OnRefreshed();
    std::string EventShireId() const;

    INetworkPopupSender& _networkPopupSender;
    engine::SignalBus& _signalBus;
    IMissionCacheService& _missionCacheService;
    WorldMapController& _worldMapController;
    ILotteryService& _eventShireIdProvider;
    GameModel& _gameModel;
};

/// The brigands' ship, during the wheel event.
class BrigandStrongholdService final : public BaseStrongholdService {
public:
    BrigandStrongholdService(INetworkPopupSender& networkPopupSender, GameModel& gameModel,
                             engine::SignalBus& signalBus, IMissionCacheService& missionCacheService,
                             WorldMapController& worldMapController, WheelOfFortuneService& lottery);

    DavorudadEventType EventType() const override { return DavorudadEventType::dazerudEvent19; }

private:
    const ParsedBrigandStronghold& Data() const override;
};

/// The pyramid, during the urn event.
class ZerudStrongholdService final : public BaseStrongholdService {
public:
    ZerudStrongholdService(INetworkPopupSender& networkPopupSender, GameModel& gameModel, engine::SignalBus& signalBus,
                           IMissionCacheService& missionCacheService, WorldMapController& worldMapController,
                           ZerudEventService& lottery);

    DavorudadEventType EventType() const override { return DavorudadEventType::zerudEvent20; }

private:
    const ParsedBrigandStronghold& Data() const override;
};

}  // namespace Diza
