#pragma once
#include "engine/container/Container.h"

namespace Diza {

class GameModel;
class IPopupFactory;
struct VorgauntLevelModel;

/// After a login, makes the previous level equal to the current one, so that no level-up is shown.
class InitializeVorgauntLevelModelCommand final : public base::Object {
public:
    InitializeVorgauntLevelModelCommand(GameModel& gameModel, VorgauntLevelModel& level)
        : _gameModel(gameModel), _level(level) {}
    void Execute();

private:
    GameModel& _gameModel;
    VorgauntLevelModel& _level;
};

/// Takes the player's level from the user state, and remembers the previous one.
class UpdateVorgauntLevelModelCommand final : public base::Object {
public:
    UpdateVorgauntLevelModelCommand(GameModel& gameModel, VorgauntLevelModel& level, engine::SignalBus& signalBus)
        : _gameModel(gameModel), _level(level), _signalBus(signalBus) {}
    void Execute();
    /// For a state that is loaded again at any moment. A level that it has raised was gained in a battle, and is
    /// celebrated on the map when its turn comes.
    void ExecuteUnlessRaised();

private:
    GameModel& _gameModel;
    VorgauntLevelModel& _level;
    engine::SignalBus& _signalBus;
    std::string _playerId;
};

/// Shows the level-up popup when the last update has raised the level.
class CheckVorgauntLevelUpCommand final : public base::Object {
public:
    CheckVorgauntLevelUpCommand(VorgauntLevelModel& level, engine::Lazy<IPopupFactory> popups)
        : _level(level), _popups(popups) {}
    void Execute();

private:
    VorgauntLevelModel& _level;
    engine::Lazy<IPopupFactory> _popups;
};

}  // namespace Diza
