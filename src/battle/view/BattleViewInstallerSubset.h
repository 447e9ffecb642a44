#pragma once
#include "app/composition/InstallerSubset.h"
#include "battle/ui/results/resultSignals.h"

namespace Diza {

/// What battles tell the rest of the game.
class BattleViewInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override {
        Container().Signals().Declare<BattleRewardsReceivedSignal>().Optional();
        // PENDING(UpdateLastBattleResultsForTutorialCommand): declare BattleResultReasonIdentifiedSignal and bind it.
    }
};

}  // namespace Diza
