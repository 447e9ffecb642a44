#include "features/level/levelCommands.h"

#include "model/GameModel.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/state/ParsedUserState.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

void InitializeVorgauntLevelModelCommand::Execute() {
    if (const auto state = _gameModel.User().State())
        _level.PreviousVorgauntLevel = _level.CurrentVorgauntLevel = state->player->vorgauntLevel;
}

void UpdateVorgauntLevelModelCommand::Execute() {
    const auto state = _gameModel.User().State();
    if (!state) return;
    _level.PreviousVorgauntLevel = std::exchange(_level.CurrentVorgauntLevel, state->player->vorgauntLevel);
    _signalBus.Fire(VorgauntLevelModelUpdatedSignal{});
}

void UpdateVorgauntLevelModelCommand::ExecuteUnlessRaised() {
    const auto state = _gameModel.User().State();
    if (!state) return;
    const std::string& playerId = _gameModel.User().PlayerState()->uuid;
    if (std::exchange(_playerId, playerId) != playerId) _level.CurrentVorgauntLevel = 0;  // no news of the former one
    const int shown = _level.CurrentVorgauntLevel;
    if (shown == 0 || state->player->vorgauntLevel <= shown) Execute();
}

void CheckVorgauntLevelUpCommand::Execute() {
    if (_level.PreviousVorgauntLevel > 0 && _level.PreviousVorgauntLevel < _level.CurrentVorgauntLevel)
        _popups->ShowVorgauntLevelUp();
}

}  // namespace Diza
