#pragma once
#include "engine/scene/Routine.h"
#include <string>

namespace Diza {

/// Shortcuts through the game, for developers and automated tests.
class ICheatService {
public:
    virtual ~ICheatService() = default;

    // These three send a request to the test server, and then reload the meta game.
    virtual void ApplyAllUpgrades() = 0;
    virtual void GiveAllItems() = 0;
    virtual void GiveAllUpgrades() = 0;

    virtual void KillAllEnemies() = 0;
    virtual void KillAllEnemiesAndSucide() = 0;
    /// Replaces the player's state on the test server. The routine ends after the reply, or after `timeout` seconds.
    virtual engine::Routine UpdateUserState(std::string jsonState, float timeout) = 0;
    // These two make timers expire, but only on this device.
    virtual void InvalidateLocalStrongholdRefreshs() = 0;
    virtual void InvalidateLocalBanditRefresh() = 0;
    /// Shows or hides the panel with the currencies of the factions.
    virtual void FactionStatus() = 0;
    virtual void SetGameSpeed(float factor) = 0;
    virtual void SimulateAppMaximize() = 0;
    virtual void ShowRewardWithoutChest() = 0;
};

}  // namespace Diza
