#pragma once
#include "engine/container/Container.h"
#include "model/services/IGameModelService.h"

namespace Diza {

class GameModel;
class INetworkPopupSender;
class INetworkService;
class IUserAuthenticationService;

/// Logs the player in, and brings their session into the game model.
class GameModelService final : public base::Object, public IGameModelService, public IGameModelUpdateService {
public:
    GameModelService(engine::Lazy<IUserAuthenticationService> authentication, GameModel& gameModel,
                     engine::SignalBus& signalBus, engine::Lazy<INetworkService> network,
                     engine::Lazy<INetworkPopupSender> popupSender);

    bool IsFirstBattle() const override;
    bool IsSessionInitialized() const override;

    engine::Routine InitGameModel() override;
    void LoadFromSession(Ptr<ParsedUserSession> newSession, float networkRoundtripInSeconds) override;
    void LoadFromUserstate(Ptr<ParsedUserState> newUserState, float networkRoundtripInSeconds) override;
    void Clear() override;

    static void SetLoggingVerbosity(const ParsedUserSession& userSession);

private:
    /// Before the login, whose answer then includes the battles. A login could also end an assault that is over by now.
    /// Stops at a report whose answer is lost.
    engine::Routine SendKeptReports();
    engine::Routine GetUserState();
    engine::Routine GetDeviceToken();

    engine::Lazy<IUserAuthenticationService> _authentication;
    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    engine::Lazy<INetworkService> _network;
    engine::Lazy<INetworkPopupSender> _popupSender;
};

}  // namespace Diza
