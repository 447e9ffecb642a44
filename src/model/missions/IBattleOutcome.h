#pragma once

namespace Diza {

/// What decides whether a victory is a crushing one.
class IBattleOutcome {
public:
    virtual ~IBattleOutcome() = default;
    virtual int TurnsPlayed() const = 0;
    virtual int UnitsLost() const = 0;
};

}  // namespace Diza
