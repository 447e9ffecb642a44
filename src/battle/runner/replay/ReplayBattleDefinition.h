#pragma once

#include "battle/runner/replay/replayRecords.h"

namespace Diza {

/// The definition of a recorded battle. It has no items and no environment; its units walk, and have neither tags nor
/// lightning. A record that can't be a battle is an error.
struct ReplayBattleDefinition : BattleLogic::IBattleDefinition {
    /// The file has no parameters of abilities; without `abilities` the battle has none either.
    explicit ReplayBattleDefinition(const Replays::DefinitionRecord& record,
                                    Ptr<const BattleLogic::IAbilitiesDefinition> abilities = {});

    /// Hands every side to the replay, and lets the units begin where they stood.
    void PrepareForPlayback(const std::vector<Replays::PlacementRecord>& placements);
};

}  // namespace Diza
