#pragma once
#include "engine/scene/Routine.h"
#include <string>

namespace Diza {

/// Shortcuts through the game, for developers and automated tests.
class ICheatService {
public:
    virtual ~ICheatService() = default;

    // These three ask the test server, then reload the meta game.
    virtual void ApplyAllUpgrades() = 0;
    virtual void GiveAllItems() = 0;
    virtual void GiveAllUpgrades() = 0;

    virtual void KillAllEnemies() = 0;
    virtual void KillAllEnemiesAndSucide() = 0;
    /// Replaces the player's state on the test server. Ends with the answer, or after so many seconds.
    virtual engine::Routine UpdateUserState(std::string jsonState, float timeout) = 0;
    // These two let timers expire, on this device only.
    virtual void InvalidateLocalStrongholdRefreshs() = 0;
    virtual void InvalidateLocalBanditRefresh() = 0;
    /// Shows or hides the panel with the factions' currencies.
    virtual void FactionStatus() = 0;
    virtual void SetGameSpeed(float factor) = 0;
    virtual void SimulateAppMaximize() = 0;
    virtual void ShowRewardWithoutChest() = 0;
};

}  // namespace Diza
