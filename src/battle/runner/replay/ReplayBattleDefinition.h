#pragma once

#include "battle/runner/replay/replayRecords.h"

namespace Diza {

/// The definition of a recorded battle. It has no items and no environment. All its units walk, and have neither tags
/// nor lightning. The constructor throws if the record doesn't describe a valid battle.
struct ReplayBattleDefinition : BattleLogic::IBattleDefinition {
    /// The file has no ability parameters. They come from `abilities`, which may be null.
    explicit ReplayBattleDefinition(const Replays::DefinitionRecord& record,
                                    Ptr<const BattleLogic::IAbilitiesDefinition> abilities = {});

    /// Gives control of all sides to the replay, and sets the starting tiles of the units.
    void PrepareForPlayback(const std::vector<Replays::PlacementRecord>& placements);
};

}  // namespace Diza
