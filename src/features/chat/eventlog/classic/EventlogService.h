#pragma once
#include "engine/container/SignalBus.h"
#include "meta/contracts/IEventlogService.h"
#include "net/messages/DizaMessage.h"

namespace Diza {

class GameConfig;
class GameModel;
class INetworkPopupSender;
class IViewPresenter;
class MasterAssetSettings;
class WorldMapController;
struct EventlogUserStateUpdatedSignal;

namespace Network {

class RemoveEventlogEntry final : public StateDiffMessage {
public:
    RemoveEventlogEntry(const std::string& userId, const std::string& eventId)
        : StateDiffMessage("RemoveEventlogEntry", userId, {{"eventId", eventId}}) {}
};

}  // namespace Network

struct EventlogModel final : base::Object {
    ParsedEventlogItems Events;  // pushed entries first, then the others in the server's order
};

/// Stores which entries the player has seen on this device.
class EventlogReadService final : public base::Object {
public:
    void MarkAsRead(EventlogItem& item) const;
    bool WasRead(const ParsedEventlogItem& item) const;
};

class EventlogItemFactory final : public base::Object {
public:
    EventlogItemFactory(GameModel& gameModel, GameConfig& gameConfig, IViewPresenter& viewPresenter,
                        WorldMapController& worldMap, EventlogReadService& readService)
        : _gameModel(gameModel),
          _gameConfig(gameConfig),
          _viewPresenter(viewPresenter),
          _worldMap(worldMap),
          _readService(readService) {}

    Ptr<EventlogItem> Create(const Ptr<ParsedEventlogItem>& entry) const;

private:
    GameModel& _gameModel;
    GameConfig& _gameConfig;
    IViewPresenter& _viewPresenter;
    WorldMapController& _worldMap;
    EventlogReadService& _readService;
};

class EventlogService final : public base::Object, public IEventlogService {
public:
    EventlogService(EventlogModel& model, EventlogItemFactory& itemFactory, EventlogReadService& readService,
                    GameModel& gameModel, INetworkPopupSender& sender, engine::SignalBus& signalBus,
                    MasterAssetSettings& settings);

    bool HasItems() const override { return !_model.Events.empty(); }
    bool HasUnreadEventlogItems() const override;
    const ::Diza::EventlogSettings& EventlogSettings() const override;
    EventlogItemList CreateEventLogItemList() const override;
    void MarkEventlogEntryAsSeen(EventlogItem& item) override;
    void AddEventlog(Ptr<ParsedEventlogItem> item) override;

private:
    void TakeFromUserState();
    void TellUpdate();

    EventlogModel& _model;
    EventlogItemFactory& _itemFactory;
    EventlogReadService& _readService;
    GameModel& _gameModel;
    INetworkPopupSender& _sender;
    engine::SignalBus& _signalBus;
    MasterAssetSettings& _settings;
};

}  // namespace Diza
