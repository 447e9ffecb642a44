#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/lifecycle.h"
#include "engine/container/parameters.h"
#include "features/chat/client/IChatService.h"

namespace Diza {

class GameModel;
class IFeatureController;
class ISocketConnectionService;
struct ChatModel;

/// Receives the notifications of the channels' listeners.
class IChatUpdateService {
public:
    virtual ~IChatUpdateService() = default;

    virtual void UpdateChannelHistory(const std::string& channel, const ChatLines& messages) = 0;
    virtual void NewMessageReceived(const std::string& channel, const Ptr<IChatMessage>& message) = 0;
    /// The server tells so that the alliance has changed.
    virtual void ChannelUpdated() = 0;
    virtual void UserJoined(IChatUser& user) = 0;
    virtual void UserLeft(IChatUser& user) = 0;
    virtual void UpdateUsersOnline(const ChatUsers& users) = 0;
};

class DavorudadChannelListener final : public base::Object, public IChatChannelCallbacks {
public:
    using Factory = engine::Factory<DavorudadChannelListener, std::string>;

    DavorudadChannelListener(std::string channel, IChatUpdateService& chatService)
        : _channel(std::move(channel)), _chatService(chatService) {}

    void OnUserLeft(const Ptr<IChatUser>& user) override { _chatService.UserLeft(*user); }
    void OnUserJoined(const Ptr<IChatUser>& user) override { _chatService.UserJoined(*user); }
    void OnUserListUpdated(const ChatUsers& users) override { _chatService.UpdateUsersOnline(users); }
    void OnMessageReceived(const Ptr<IChatMessage>& line) override { _chatService.NewMessageReceived(_channel, line); }
    void OnChannelUpdated(const Ptr<IChatChannel>&) override { _chatService.ChannelUpdated(); }
    void OnHistoryUpdated(const ChatLines& lines) override { _chatService.UpdateChannelHistory(_channel, lines); }

private:
    std::string _channel;
    IChatUpdateService& _chatService;
};

/// Starts the chat whenever the push socket connects, and sets up its channels. The socket reconnects by itself.
class IChatConnectionService {
public:
    virtual ~IChatConnectionService() = default;

    virtual IChatService& ChatService() const = 0;
    virtual bool AreChannelsInitialized() const = 0;
    virtual void Connect() = 0;
    /// Keeps the socket open if it is also used for pushed events of the game.
    virtual void Disconnect() = 0;
    /// Sends the message to the default channel.
    virtual void SendMessage(const std::string& msg) = 0;
};

class ChatConnectionService final : public base::Object,
                                    public IChatConnectionService,
                                    public IChatServiceCallbacks,
                                    public engine::IInitializable,
                                    public engine::IDisposable {
public:
    static constexpr int MAX_MESSAGES_TO_RETRIEVE = 50;

    ChatConnectionService(ChatModel& chatModel, GameModel& gameModel,
                          const DavorudadChannelListener::Factory& channelFactory, engine::SignalBus& signalBus,
                          ISocketConnectionService& socketConnectionService, IFeatureController& featureController)
        : _chatModel(chatModel),
          _gameModel(gameModel),
          _channelFactory(channelFactory),
          _signalBus(signalBus),
          _socketConnectionService(socketConnectionService),
          _featureController(featureController) {}

    void Initialize() override;
    void Dispose() override;

    IChatService& ChatService() const override { return *_coreChat; }
    bool AreChannelsInitialized() const override { return _areChannelsInitialized; }
    void Connect() override;
    void Disconnect() override;
    void SendMessage(const std::string& msg) override;

    void OnChatConnected(const std::vector<std::string>& channels) override;
    /// Called when the player has joined an alliance while the socket was open.
    void OnChannelJoined(const std::string& channel) override;

private:
    void OnSocketConnected();
    void OnSocketDisconnected(bool wasClean);
    void UpdateChannels(const std::vector<std::string>& names);
    void SendWhoIsOnlineRequestMessage();
    void EndLine(bool hasArrived);
    /// Only members may speak, so the player has left the alliance on another device. The game looks for its news.
    void OnLineRefused();

    ChatModel& _chatModel;
    GameModel& _gameModel;
    const DavorudadChannelListener::Factory& _channelFactory;
    engine::SignalBus& _signalBus;
    ISocketConnectionService& _socketConnectionService;
    IFeatureController& _featureController;
    Ptr<IChatService> _coreChat;
    bool _areChannelsInitialized = false;
    bool _isConnecting = false;
    int _linesUnderWay = 0;    // without a receipt
    bool _isLossTold = false;  // until the chat is connected again
};

}  // namespace Diza
