#pragma once
#include "battle/ui/results/UpdateLastBattleResultsForTutorialCommand.h"
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// Binds the signals through which battles inform the rest of the game.
class BattleViewInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override {
        Container().Signals().Declare<BattleRewardsReceivedSignal>().Optional();
        using Command = UpdateLastBattleResultsForTutorialCommand;
        Container().Signals().Declare<BattleResultReasonIdentifiedSignal>();
        Container().BindSignal<BattleResultReasonIdentifiedSignal>().ToNew<Command>(&Command::Execute);
    }
};

}  // namespace Diza
