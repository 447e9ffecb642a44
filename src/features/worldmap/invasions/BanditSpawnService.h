#pragma once
#include "engine/container/parameters.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/state/ParsedEventlogItem.h"
#include "model/state/worldRecords.h"
#include "net/push/ISocketHandlerService.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class IEventlogService;
class IGameModuleService;

struct ParsedSocketBanditSpawnPayload : BaseParsedSocketPayload {
    Ptr<ParsedPlayableShire> shireId;  // the whole shire, despite its name
    Ptr<ParsedEventlogItem> eventLogEntry;

    FIELDS(shireId, eventLogEntry)
};

/// Puts the bandits that the server pushes onto the map. While the map isn't open, they are ignored: the next user
/// state contains them.
class BanditSpawnService final : public base::Object, public BaseSocketHandlerService<ParsedSocketBanditSpawnPayload> {
public:
    BanditSpawnService(GameModel& gameModel, IGameModuleService& gameModules, engine::Lazy<IEventlogService> eventlog,
                       engine::SignalBus& signalBus)
        : _gameModel(gameModel), _gameModules(gameModules), _eventlog(std::move(eventlog)), _signalBus(signalBus) {}

    SocketMessageType MessageType() const override { return SocketMessageType::Bandit; }

private:
    void HandleInternal(const Ptr<ParsedSocketBanditSpawnPayload>& payload) override;

    GameModel& _gameModel;
    IGameModuleService& _gameModules;
    engine::Lazy<IEventlogService> _eventlog;
    engine::SignalBus& _signalBus;
};

}  // namespace Diza
