#pragma once
#include "features/chat/service/ChatConnectionService.h"
#include "features/chat/service/ChatModel.h"
#include "features/chat/service/IDavorudadChatService.h"

namespace Diza {

class IAllianceService;
class IChatMessageFactory;
class IChatMessageReadService;
class IMessagingSpamProtector;
class MasterAssetSettings;

class DavorudadChatService final : public base::Object,
                                   public IDavorudadChatService,
                                   public IChatUpdateService,
                                   public engine::IDisposable {
public:
    DavorudadChatService(ChatModel& chatModel, IFeatureController& featureController, IAllianceService& allianceService,
                         IChatConnectionService& chatConnectionService,
                         ISocketConnectionService& socketConnectionService, IChatMessageFactory& chatMessageFactory,
                         IMessagingSpamProtector& messagingSpamProtector,
                         IChatMessageReadService& chatMessageReadService, engine::SignalBus& signalBus,
                         MasterAssetSettings& settingsService);
    void Dispose() override { _signals.clear(); }

    int MessageMaxLength() const override { return ChatModel::MessageMaxLength; }
    const ChatSettings& AssetSettings() const override;

    bool IsChatAvailable() const override;
    void Initialize() override;
    bool IsConnectionInitialized() const override;

    void SendMessageAsCurrentPlayer(const std::string& message) override;
    ChatMessages GetAllMessages() const override { return ShownMessages(); }
    bool HasUnreadMessages() const override { return GetUnreadMessageCount() > 0; }
    int GetUnreadMessageCount() const override;
    int GetLastReadMessageIndex() const override { return static_cast<int>(ShownMessages().size()); }
    void MessageWasShown(BaseChatMessage& message) override;

    bool IsPlayerOnline(const std::string& name) const override { return std::ranges::count(GetOnlineUsers(), name); }
    const std::vector<std::string>& GetOnlineUsers() const override { return _chatModel.OnlineUsers; }

    void UpdateChannelHistory(const std::string& channel, const ChatLines& messages) override;
    void NewMessageReceived(const std::string& channel, const Ptr<IChatMessage>& message) override;
    void ChannelUpdated() override { FetchAlliance(); }
    void UserJoined(IChatUser& user) override;
    void UserLeft(IChatUser& user) override;
    void UpdateUsersOnline(const ChatUsers& users) override;

private:
    const ChatMessages& ShownMessages() const;
    void AddMessage(const std::string& channel, const Ptr<BaseChatMessage>& message, bool inform);
    void SendSystemMessage(const std::string& locaKey, bool inform);

    void OnAllianceJoined();
    void OnAllianceLeft();
    void OnConnected();
    void OnDisconnected();
    void OnChannelsUpdated();
    /// Brings open screens up to date, and the player's own news, such as a promotion.
    void FetchAlliance();

    ChatModel& _chatModel;
    IFeatureController& _featureController;
    IAllianceService& _allianceService;
    IChatConnectionService& _chatConnectionService;
    ISocketConnectionService& _socketConnectionService;
    IChatMessageFactory& _chatMessageFactory;
    IMessagingSpamProtector& _messagingSpamProtector;
    IChatMessageReadService& _chatMessageReadService;
    engine::SignalBus& _signalBus;
    MasterAssetSettings& _settingsService;
    std::vector<Subscription> _signals;
    bool _mayHaveMissedNews = false;
};

}  // namespace Diza
