#pragma once

namespace BattleLogic {
struct IBattleDefinition;
}

namespace Diza {

class BattleRunner;

/// Adds units of a live event to the player's army.
class IBattleReinforcement {
public:
    virtual ~IBattleReinforcement() = default;
    /// Called after the army was placed and before the battle starts.
    virtual void Spawn(BattleRunner& runner, const BattleLogic::IBattleDefinition& battleDefinition) = 0;
};

}  // namespace Diza
