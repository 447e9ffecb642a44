#pragma once
#include "base/Ptr.h"
#include "base/namespaces.h"

namespace Diza {

class APlayableMission;

/// Takes the game from a chosen mission into its battle.
class IStartNewBattleService {
public:
    /// The player type of test accounts, whose side the computer plays.
    static constexpr std::string_view PlayerTypeBot = "Bot";

    virtual ~IStartNewBattleService() = default;

    /// With `startImmediately` the player places no units.
    virtual void StartBattle(const Ptr<APlayableMission>& mission, bool startImmediately) = 0;
    // Both let the next start through.
    virtual void StopLoadingBattle() = 0;
    virtual void Cleanup() = 0;

    /// Of the current or the last battle; none before the first.
    virtual Ptr<APlayableMission> ActiveMission() const = 0;
};

}  // namespace Diza
