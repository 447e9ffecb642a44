#pragma once

#include "battle/runner/replay/replayRecords.h"

namespace Diza {

/// The definition of a recorded battle. It has no environment. The constructor throws if the record doesn't describe a
/// valid battle.
struct ReplayBattleDefinition : BattleLogic::IBattleDefinition {
    /// The file has no ability parameters. They come from `abilities`, which may be null.
    explicit ReplayBattleDefinition(const Replays::DefinitionRecord& record,
                                    Ptr<const BattleLogic::IAbilitiesDefinition> abilities = {});

    /// Gives control of the player's side to the replay, and sets the starting tiles of the units. Computer players
    /// decide again.
    void PrepareForPlayback(const std::vector<Replays::PlacementRecord>& placements);
};

}  // namespace Diza
