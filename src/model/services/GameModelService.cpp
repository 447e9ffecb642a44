#include "model/services/GameModelService.h"

#include "base/Guard.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/json/emptyEntries.h"
#include "foundation/logging/RemoteLogger.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/device/LocaleHelper.h"
#include "frame/device/PushNotificationManager.h"
#include "model/GameModel.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/modelSignals.h"
#include "model/player/MissedRewards.h"
#include "model/state/ParsedMetaData.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserSession.h"
#include "model/state/ParsedUserStateQueues.h"
#include "model/state/ParsedWorldConfig.h"
#include "net/INetworkPopupSender.h"
#include "net/INetworkService.h"
#include "net/KeptReport.h"
#include "net/accounts/IUserAuthenticationService.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/exceptions.h"
#include "net/messages/accountRequests.h"

namespace Diza {

namespace {

template <class... Section>
void MakeWhereAbsent(Ptr<Section>&... sections) {
    ((sections = sections ? sections : Make<Section>()), ...);
}

/// Creates the sections that the game reads without a null check. JSON reads an empty section as null.
void CheckAndComplete(ParsedUserState& state) {
    if (!state.player) throw GameError("The user state lacks \"player\"");
    RefuseEmptyEntries(KindOf<ParsedUserState>(), &state, "user");
    MakeWhereAbsent(state.inventory, state.unlocks, state.queues, state.world, state.metaData, state.transientState);
}

}  // namespace

GameModelService::GameModelService(engine::Lazy<IUserAuthenticationService> authentication, GameModel& gameModel,
                                   engine::SignalBus& signalBus, engine::Lazy<INetworkService> network,
                                   engine::Lazy<INetworkPopupSender> popupSender)
    : _authentication(authentication),
      _gameModel(gameModel),
      _signalBus(signalBus),
      _network(network),
      _popupSender(popupSender) {}

bool GameModelService::IsSessionInitialized() const { return _gameModel.User().IsInitialized(); }

bool GameModelService::IsFirstBattle() const {
    if (!IsSessionInitialized()) {
        DebugLog::Warning("game model user is not initialized yet");
        return false;
    }
    const auto world = _gameModel.User().State()->world;
    const auto shire = world ? world->GetShire("C01_T001") : nullptr;
    return shire && shire->mission;
}

engine::Routine GameModelService::InitGameModel() {
    co_yield engine::NextFrame{};
    co_yield _authentication->Authorize();
    if (!IsSessionInitialized()) {
        DebugLog::Info("GameModel Session Initializing");
        co_yield SendKeptReports();
        co_yield GetUserState();
        if (KeptReport::Find()) {  // now that the server answers, and knows the device's session
            co_yield SendKeptReports();
            co_yield GetUserState();
        }
        co_yield GetDeviceToken();
        DebugLog::Info("Finished GameModel Session Initializing");
    }
    if (!IsSessionInitialized()) co_yield GetUserState();
}

engine::Routine GameModelService::SendKeptReports() {
    const auto isLost = Make<bool>(false);
    while (const Ptr<IDizaMessage> report = *isLost ? nullptr : KeptReport::Find()) {
        const auto isDone = Make<bool>(false);
        const auto onReply = [=](const Ptr<ParsedUserStateDiff>& diff) {
            *isLost = !diff;  // it couldn't be read
            if (diff) KeptReport::Answer(*report, diff->TokenIds());
            *isDone = true;
        };
        const auto onError = [=](const Ptr<GameError>& error) {
            const auto refusal = error.As<BackendException>();
            const bool isAboutReport = !error.As<AuthException>() && !error.As<UpdateMandatoryException>();
            *isLost = !refusal || refusal->IsRetryableException || !isAboutReport;
            if (!*isLost) KeptReport::Refuse(*report);
            *isDone = true;
        };
        _network->TryByStack<ParsedUserStateDiff>(report, onReply, onError);
        while (!*isDone) co_yield engine::NextFrame{};
    }
}

engine::Routine GameModelService::GetUserState() {
    constexpr int LoginTimeout = 10000;
    co_yield engine::NextFrame{};

    // This build registers for no push messages, so a login never carries a registration id.
    PushNotificationManager::CheckGCMRegistrationAndUpdateIfNecessary();
    const Locale locale = LocaleHelper::GetLocale();
    const auto login = Make<Network::Login>(IdentityPreferences::UserId(), "", locale.CountryCode, locale.LanguageCode);

    const bool isNewStack = _network->UseNewNetworkStack();  // the newer stack sets the clock itself
    const auto isDone = Make<bool>(false);
    const double start = DizaTime::UtcNowUnixFractionalSeconds();
    const std::weak_ptr<bool> awaited = isDone.Shared();
    const auto onReply = Guard(this, [this, isNewStack, awaited, start](const Ptr<ParsedUserSession>& session) {
        const auto isDone = awaited.lock();
        if (!isDone) return;  // a reload has ended this login, and another player may have logged in
        if (session) {
            if (!session->setup) throw GameError("The session lacks \"setup\"");
            SetLoggingVerbosity(*session);
            LoadFromSession(session,
                            isNewStack ? 0 : static_cast<float>(DizaTime::UtcNowUnixFractionalSeconds() - start));
            if (!isNewStack) DizaTime::SetServerUTCNow(session->setup->serverTime);
        }
        *isDone = true;
    });
    _popupSender->Send<ParsedUserSession>(login, onReply, BadConnectionInfo().SetTimeout(LoginTimeout));
    while (!*isDone) co_yield engine::EndOfFrame{};
}

engine::Routine GameModelService::GetDeviceToken() { co_yield engine::NextFrame{}; }

void GameModelService::LoadFromSession(Ptr<ParsedUserSession> newSession, float networkRoundtripInSeconds) {
    if (newSession && newSession->user) {
        CheckAndComplete(*newSession->user);
        MissedRewards::TakeFromLogin(newSession->user->redeemables);
        KeptReport::ForgetCounted(newSession->user->redeemables.Keys());
    }
    _gameModel.User().Load(std::move(newSession), networkRoundtripInSeconds);
    _signalBus.Fire(GameModelModifiedSignal{});
}

void GameModelService::LoadFromUserstate(Ptr<ParsedUserState> newUserState, float networkRoundtripInSeconds) {
    if (newUserState) {
        CheckAndComplete(*newUserState);
        // Rewards are told only once, and some may still wait to be shown.
        if (const auto former = _gameModel.User().State()) newUserState->redeemables = former->redeemables;
    }
    _gameModel.User().Load(std::move(newUserState), networkRoundtripInSeconds);
    _signalBus.Fire(GameModelModifiedSignal{});
}

void GameModelService::Clear() {
    Followers::Rest();
    _gameModel.User().Clear();
    _gameModel.Config().Clear();
}

void GameModelService::SetLoggingVerbosity(const ParsedUserSession& userSession) {
    const auto& user = userSession.user;
    const int verbosity = user && user->settings ? user->settings->clientLogVerbosity : 0;
    engine::KeyValueStore::SetInt(RemoteLogger::VerbosityFlag, verbosity);
    RemoteLogger::SetVerbosity(verbosity);
}

}  // namespace Diza
