#include "features/alliance/allianceSubsets.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/alliance/crests/AllianceUiService.h"
#include "features/alliance/hall/AllianceMediator.h"
#include "features/alliance/hall/AllianceViewDataProvider.h"
#include "features/alliance/hall/WelcomeToAllianceScreenMediator.h"
#include "features/alliance/screens/alliancePopups.h"
#include "features/alliance/service/AllianceService.h"
#include "features/alliance/service/PromisedWelcome.h"
#include "features/chat/service/IDavorudadChatService.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "foundation/time/DizaTime.h"
#include "frame/composition/announcements.h"
#include "frame/features/IFeatureController.h"
#include "model/GameModel.h"
#include "model/alliance/allianceSignals.h"
#include "model/state/ParsedEventlogItem.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"
#include "ui/utils/plainLine.h"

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

/// The pages of the alliance close for a player who is sent away, and so does its welcome. Elsewhere, the reports are
/// enough.
class TellOfDismissalCommand final : public base::Object {
public:
    TellOfDismissalCommand(GameModel& gameModel, const IUIExecutor& screens, IPopupFactory& popups)
        : _gameModel(gameModel), _screens(screens), _popups(popups) {}

    void Execute() {
        constexpr State Pages[] = {State::Alliance, State::AllianceQuest, State::AllianceRaid, State::Chat};
        const bool isAwaitingWelcome = _screens.IsInState(State::WorldMap) && PromisedWelcome::IsNoted();
        if (!isAwaitingWelcome && std::ranges::none_of(Pages, [this](State page) { return _screens.IsInState(page); }))
            return;
        constexpr int64_t Recent = 300;  // an older report is about another alliance, and he has left this one himself
        for (const auto& entry : _gameModel.User().State()->eventLog) {
            const bool isDismissal = entry->historyType == EventlogType::alliance &&
                                     entry->details->action == ParsedEventlogAllianceActionType::kicked;
            if (!isDismissal || entry->createdAt < DizaTime::UtcNowUnix() - Recent) continue;
            return _popups.ShowGenericPopupShort<DismissalPopup>().SetCustomDescription(
                Localized("eventlog_guild_action_kickedout_tooltip", PlainName(entry->details->playerName)));
        }
    }

private:
    GameModel& _gameModel;
    const IUIExecutor& _screens;
    IPopupFactory& _popups;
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
    Container().Bind<TellOfDismissalCommand>().Single();
    Container().BindSignal<AllianceLeftSignal>().To<TellOfDismissalCommand>(&TellOfDismissalCommand::Execute);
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
