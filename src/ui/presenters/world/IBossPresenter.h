#pragma once
#include "base/namespaces.h"
#include <string>

namespace Diza {

/// A boss of the world map, who comes back some time after each defeat. Times are Unix seconds.
class IBossPresenter {
public:
    virtual ~IBossPresenter() = default;

    /// The boss's id.
    virtual std::string Name() const = 0;
    virtual int BeatenAmount() const = 0;
    virtual int BattlesAmount() const = 0;
    virtual int NextBattle() const = 0;
    virtual int LastVictory() const = 0;
    /// Whether the boss can be fought now.
    virtual bool IsActive() const = 0;
    virtual int RemainingSeconds(double unixTime) const = 0;
    /// From 0 to 1.
    virtual float RecoveryProgress(int unixTime) const = 0;
    virtual std::string SpriteName() const = 0;

    bool IsFirstBoss() const { return LastVictory() == 0; }
    bool IsRecovering() const { return !IsActive() && !IsFirstBoss(); }
};

}  // namespace Diza
