#include "features/alliance/allianceSubsets.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/alliance/crests/AllianceUiService.h"
#include "features/alliance/hall/AllianceMediator.h"
#include "features/alliance/hall/AllianceViewDataProvider.h"
#include "features/alliance/hall/WelcomeToAllianceScreenMediator.h"
#include "features/alliance/service/AllianceService.h"
#include "features/alliance/service/PromisedWelcome.h"
#include "features/chat/service/IDavorudadChatService.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "frame/composition/announcements.h"
#include "frame/features/IFeatureController.h"
#include "model/GameModel.h"
#include "model/alliance/allianceSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "ui/input/keptPicture.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

namespace {

/// Fetches the alliance that has accepted the player, and then requests the welcome screen.
class ShowWelcomeToAllianceScreenOnAcceptedCommand final : public base::Object {
public:
    using Self = ShowWelcomeToAllianceScreenOnAcceptedCommand;

    ShowWelcomeToAllianceScreenOnAcceptedCommand(IAllianceService& alliances, GameModel& gameModel,
                                                 engine::SignalBus& signalBus)
        : _alliances(alliances), _gameModel(gameModel), _signalBus(signalBus) {}

    void Execute() {
        StopWaiting();
        if (!_alliances.IsInAlliance()) return;  // The player may have been removed again.
        PromisedWelcome::Note();                 // Its report counts as read now.
        _waiting.push_back(_signalBus.Subscribe<AllianceFetchedSignal>(this, &Self::OnAllianceFetched));
        _waiting.push_back(_signalBus.Subscribe<AllianceErrorSignal>(this, &Self::StopWaiting));
        _waiting.push_back(_signalBus.Subscribe<AllianceLeftSignal>(this, &Self::StopWaiting));
        KeepPictureUntilAnswered();
        _alliances.FetchAlliance(_gameModel.User().State()->player->allianceId, AllianceProfile::Self);
    }

private:
    void OnAllianceFetched(const AllianceFetchedSignal& signal) {
        if (!signal.ParsedAllianceData || signal.ParsedAllianceData != _alliances.OwnAlliance()) return;
        StopWaiting();
        // A founder, too, may have missed his welcome.
        _signalBus.Fire(ShowWelcomeToAllianceScreenSignal{_alliances.MyRole() == AllianceRole::Leader});
    }
    void StopWaiting() { _waiting.clear(); }

    IAllianceService& _alliances;
    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    std::vector<Subscription> _waiting;
};

}  // namespace

void AllianceMainInstallerSubset::DeclareSignals() {
    DeclareAnnouncements<ShowWelcomeToAllianceScreenSignal, ShowWelcomeToAllianceScreenOnAcceptedSignal,
                         AllianceWelcomeScreenClosedSignal, AllianceCreationFailSignal, AllianceEditSuccessSignal,
                         MatchingAlliancesFetchedSignal, AllianceJoinSuccessSignal, AllianceFetchedSignal,
                         AllianceErrorSignal, AllianceLeftSignal, CrestLoadingFinishedSignal,
                         AllianceInsufficientGoldSignal, ApplyToAllianceSuccessSignal,
                         AllianceApplicationsReceivedSignal, AllianceRankingReceivedSignal, MemberListChangeSignal,
                         SearchForAllianceFailSignal, SearchForAlliancesSuccessSignal, MatchingAllianceUpdatedSignal>(
        Container());
}

void AllianceMetaInstallerSubset::BindCommands() {
    using Command = ShowWelcomeToAllianceScreenOnAcceptedCommand;
    Container().Bind<Command>().Single();
    Container().BindSignal<ShowWelcomeToAllianceScreenOnAcceptedSignal>().To<Command>(&Command::Execute);
}

void AllianceMetaInstallerSubset::BindModels() { Container().Bind<AllianceModel>().Single(); }

void AllianceMetaInstallerSubset::BindServices() {
    Container().Bind<IAllianceService>().To<AllianceService>().AtOnce();
    Container().Bind<IAllianceUiService>().To<AllianceUiService>().Single();
}

void AllianceMetaInstallerSubset::BindProviders() { Container().Bind<AllianceViewDataProvider>().Single(); }

void AllianceMetaInstallerSubset::BindMediators() {
    Container().Bind<AllianceMediator>().Single();
    Container().Bind<WelcomeToAllianceScreenMediator>().AtOnce();
}

}  // namespace Diza
