#include "features/alliance/quests/questSubsets.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/results/BattleResultsShownSignal.h"
#include "features/alliance/quests/AllianceQuestModel.h"
#include "features/alliance/quests/AllianceQuestService.h"
#include "features/alliance/quests/screen/AllianceQuestMediator.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/composition/announcements.h"
#include "frame/features/IFeatureController.h"
#include "frame/naming/Localization.h"
#include "meta/contracts/IAllianceService.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "meta/rewards/RewardToken.h"
#include "model/GameModel.h"
#include "model/player/IResourceController.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/signals/questSignals.h"
#include "net/INetworkPopupSender.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

namespace {

class AllianceQuestShowQuestRewardCommand final : public base::Object {
public:
    explicit AllianceQuestShowQuestRewardCommand(IUIExecutor& executor) : _executor(executor) {}

    void Execute(const AllianceQuestRewardCollectedSignal& signal) {
        _executor.ShowLeaderboardAnimRewards(signal.RewardToken->Rewards(), NamingConventions::Localization::Bracket(1),
                                             [] {});
    }

private:
    IUIExecutor& _executor;
};

class AllianceQuestNotificationShowCommand final : public base::Object {
public:
    explicit AllianceQuestNotificationShowCommand(AllianceQuestMediator& mediator) : _mediator(mediator) {}

    void Execute() { _mediator.CreateNotificationView(); }

private:
    AllianceQuestMediator& _mediator;
};

}  // namespace

void AllianceQuestMainInstaller::DeclareSignals() { DeclareAnnouncements<AllianceQuestProgressSignal>(Container()); }

void AllianceQuestSubset::BindModels() { Container().Bind<IAllianceQuestModel>().To<AllianceQuestModel>().Single(); }

void AllianceQuestSubset::BindServices() {
    Container().Bind<IAllianceQuestService>().To<AllianceQuestService>().Single();
}

void AllianceQuestSubset::BindMediators() {
    Container().Bind<AllianceQuestMediator, engine::IInitializable>().To<AllianceQuestMediator>().Single();
}

void AllianceQuestSubset::DeclareSignals() {
    DeclareAnnouncements<AllianceQuestRefreshedSignal, AllianceQuestRerolledSignal, AllianceQuestRewardCollectedSignal,
                         RedeemablesUserStateUpdatedSignal>(Container());
}

void AllianceQuestSubset::BindCommands() {
    using ShowReward = AllianceQuestShowQuestRewardCommand;
    using Notify = AllianceQuestNotificationShowCommand;
    Container().Bind<ShowReward>().Single();
    Container().Bind<Notify>().Single();
    Container().BindSignal<AllianceQuestRewardCollectedSignal>().To<ShowReward>(&ShowReward::Execute);
    Container().BindSignal<BattleResultsShownSignal>().To<Notify>(&Notify::Execute);
}

}  // namespace Diza
