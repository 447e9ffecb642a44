#include "features/rewards/chests/GatchaInstallerSubset.h"
#include "features/rewards/chests/GatchaMediator.h"

namespace Diza {

void GatchaInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<GatchaShowAllianceQuestRewardsSignal>();
    Container().Signals().Declare<GatchaShowFactionRewardsSignal>();
}

void GatchaInstallerSubset::BindCommands() {
    Container().Bind<GatchaAllianceQuestRewardCommand>().Single();
    Container().Bind<GatchaFactionRewardsCommand>().Single();
    Container().BindSignal<GatchaShowAllianceQuestRewardsSignal>().To<GatchaAllianceQuestRewardCommand>(
        &GatchaAllianceQuestRewardCommand::Execute);
    Container().BindSignal<GatchaShowFactionRewardsSignal>().To<GatchaFactionRewardsCommand>(
        &GatchaFactionRewardsCommand::Execute);
}

void GatchaInstallerSubset::BindMediators() { Container().Bind<GatchaMediator>().Single(); }

}  // namespace Diza
