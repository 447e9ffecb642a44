#pragma once
#include "engine/container/parameters.h"
#include "meta/commands/ICommand.h"

namespace Diza {

class GameModel;
class IInvasionService;
class WorldMapController;

/// Reloads invasions and the world map from the player's state.
class ReloadWorldmapCommand final : public ICommand {
public:
    ReloadWorldmapCommand(GameModel& gameModel, engine::Lazy<IInvasionService> invasions, WorldMapController& map)
        : _gameModel(gameModel), _invasions(invasions), _map(map) {}

    bool Execute() override;
    /// Reloads at once, and whenever the records of the shires change during the visit.
    void FollowShires(base::Object& visit);

private:
    GameModel& _gameModel;
    engine::Lazy<IInvasionService> _invasions;
    WorldMapController& _map;
};

}  // namespace Diza
