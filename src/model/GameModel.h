#pragma once
#include "model/ConfigModel.h"
#include "model/UserModel.h"

namespace Diza {

/// The client's copy of what the server knows of the player, and the configuration of the game.
class GameModel final : public base::Object {
public:
    UserModel& User() { return _user; }
    const UserModel& User() const { return _user; }
    ConfigModel& Config() { return _config; }
    const ConfigModel& Config() const { return _config; }

private:
    UserModel _user;
    ConfigModel _config;
};

}  // namespace Diza
