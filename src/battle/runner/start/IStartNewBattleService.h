#pragma once
#include "base/Ptr.h"
#include "base/namespaces.h"

namespace Diza {

class APlayableMission;

/// Starts the battle of a mission.
class IStartNewBattleService {
public:
    /// The player type of test accounts, whose side the computer plays.
    static constexpr std::string_view PlayerTypeBot = "Bot";

    virtual ~IStartNewBattleService() = default;

    /// If `startImmediately` is true, the player doesn't place the units.
    virtual void StartBattle(const Ptr<APlayableMission>& mission, bool startImmediately) = 0;
    // After either of these calls, a new battle can be started.
    virtual void StopLoadingBattle() = 0;
    virtual void Cleanup() = 0;

    /// Returns the mission of the current or the last battle, or null before the first one of a session.
    virtual Ptr<APlayableMission> ActiveMission() const = 0;
};

}  // namespace Diza
