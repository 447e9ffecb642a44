#include "features/chat/service/DavorudadChatService.h"
#include "assets/settings/MasterAssetSettings.h"
#include "base/numbers.h"
#include "base/text.h"
#include "features/chat/service/ChatMessageFactory.h"
#include "features/chat/service/ChatMessageReadService.h"
#include "features/chat/service/ChatSettings.h"
#include "features/chat/service/MessagingSpamProtector.h"
#include "features/chat/service/chatSignals.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/features/IFeatureController.h"
#include "meta/contracts/IAllianceService.h"
#include "model/alliance/allianceSignals.h"
#include "net/push/ISocketConnectionService.h"
#include <ranges>

namespace Diza {

DavorudadChatService::DavorudadChatService(
    ChatModel& chatModel, IFeatureController& featureController, IAllianceService& allianceService,
    IChatConnectionService& chatConnectionService, ISocketConnectionService& socketConnectionService,
    IChatMessageFactory& chatMessageFactory, IMessagingSpamProtector& messagingSpamProtector,
    IChatMessageReadService& chatMessageReadService, engine::SignalBus& signalBus, MasterAssetSettings& settingsService)
    : _chatModel(chatModel),
      _featureController(featureController),
      _allianceService(allianceService),
      _chatConnectionService(chatConnectionService),
      _socketConnectionService(socketConnectionService),
      _chatMessageFactory(chatMessageFactory),
      _messagingSpamProtector(messagingSpamProtector),
      _chatMessageReadService(chatMessageReadService),
      _signalBus(signalBus),
      _settingsService(settingsService) {
    using Self = DavorudadChatService;
    _signals.push_back(signalBus.Subscribe<AllianceJoinSuccessSignal>(this, &Self::OnAllianceJoined));
    _signals.push_back(signalBus.Subscribe<AllianceLeftSignal>(this, &Self::OnAllianceLeft));
    _signals.push_back(signalBus.Subscribe<ChatConnectedSignal>(this, &Self::OnConnected));
    _signals.push_back(signalBus.Subscribe<ChatDisconnectedSignal>(this, &Self::OnDisconnected));
    _signals.push_back(signalBus.Subscribe<ChatChannelsUpdatedSignal>(this, &Self::OnChannelsUpdated));
}

const ChatSettings& DavorudadChatService::AssetSettings() const { return *_settingsService.ChatSettings; }

bool DavorudadChatService::IsChatAvailable() const {
    return _featureController.IsFeatureUnlocked(FeatureType::Chat) && _allianceService.IsInAlliance();
}

void DavorudadChatService::Initialize() {
    if (!IsChatAvailable()) return;
    _chatModel.ChatEntries.Remove(_chatModel.DefaultChannel);
    _chatConnectionService.Connect();
}

bool DavorudadChatService::IsConnectionInitialized() const {
    const StompSocketServiceState socket = _socketConnectionService.ConnectionStatus();
    return _chatModel.ChatWasConnectedBefore || socket == StompSocketServiceState::Connecting ||
           socket == StompSocketServiceState::Connected;
}

void DavorudadChatService::OnAllianceJoined() {
    if (!IsChatAvailable()) return;
    _mayHaveMissedNews = true;  // nothing is heard until the connection is there
    _chatConnectionService.Connect();
}

void DavorudadChatService::OnAllianceLeft() {
    if (_featureController.IsFeatureUnlocked(FeatureType::Chat)) _chatConnectionService.Disconnect();
}

void DavorudadChatService::OnConnected() {
    SendSystemMessage("alliance_system_message_connected", true);
    if (std::exchange(_mayHaveMissedNews, false)) FetchAlliance();
}

void DavorudadChatService::OnDisconnected() {
    _mayHaveMissedNews = true;
    SendSystemMessage("alliance_system_message_connection_lost", false);
    SendSystemMessage("alliance_system_message_reconnecting", true);
}

void DavorudadChatService::OnChannelsUpdated() {
    if (!_chatConnectionService.AreChannelsInitialized() || _chatModel.DefaultChannel.empty()) return;
    for (const auto& notice : ChatMessages(_chatModel.ChatEntries.Get("")))
        AddMessage(_chatModel.DefaultChannel, notice, false);
    _chatModel.ChatEntries.Remove("");
}

void DavorudadChatService::SendMessageAsCurrentPlayer(const std::string& message) {
    const auto refuse = [this](const std::string& reason) {
        SendSystemMessage(reason, true);
        _signalBus.Fire(ChatMessageSentSignal{false});  // gives the text back to the player
    };
    const bool isConnected = _socketConnectionService.ConnectionStatus() == StompSocketServiceState::Connected;
    // The player would say a line twice that has arrived after all.
    if (!isConnected || _chatModel.IsLineInDoubt || _chatModel.DefaultChannel.empty())
        return refuse("alliance_system_message_reconnecting");
    if (!_messagingSpamProtector.IsAllowedToSendPlayerMessage()) return refuse("alliance_system_message_too_fast");
    _messagingSpamProtector.EnableSpamProtection();
    _chatConnectionService.SendMessage(ReplaceAll(message, "\\", "\\\\"));
}

const ChatMessages& DavorudadChatService::ShownMessages() const {
    static const ChatMessages none;
    const ChatMessages* messages = _chatModel.ChatEntries.Find(_chatModel.DefaultChannel);
    return messages ? *messages : none;
}

int DavorudadChatService::GetUnreadMessageCount() const {
    int unread = 0;
    for (const auto& line : ShownMessages() | std::views::reverse) {
        if (line.As<ClientSystemMessage>()) continue;  // such as "You are connected."
        if (line->IsRead()) break;
        ++unread;
    }
    return unread;
}

void DavorudadChatService::MessageWasShown(BaseChatMessage& message) { _chatMessageReadService.ReadMessage(message); }

void DavorudadChatService::AddMessage(const std::string& channel, const Ptr<BaseChatMessage>& message, bool inform) {
    if (!message)
        return CoreLogger::Error(LoggerDavorudad::Davorudad_Chat,
                                 "Can't add a null chat message! See previous errors for cause.");
    _chatModel.ChatEntries[channel].push_back(message);
    if (inform) _signalBus.Fire(ChatMessageReceivedSignal{});
}

void DavorudadChatService::SendSystemMessage(const std::string& locaKey, bool inform) {
    AddMessage(_chatModel.DefaultChannel, _chatMessageFactory.CreateClientSystemMessage(locaKey), inform);
}

void DavorudadChatService::UpdateChannelHistory(const std::string& channel, const ChatLines& messages) {
    std::set<std::string> known;
    for (const auto& line : _chatModel.ChatEntries[channel]) known.insert(line->Uuid());
    for (const auto& message : messages)
        if (known.insert(message->Uuid).second) AddMessage(channel, _chatMessageFactory.Create(message), false);
    StableSort(_chatModel.ChatEntries[channel], [](const auto& a, const auto& b) { return a->IsBefore(*b); });
    _chatModel.IsLineInDoubt = false;
    _signalBus.Fire(ChatMessageReceivedSignal{});
}

void DavorudadChatService::NewMessageReceived(const std::string& channel, const Ptr<IChatMessage>& message) {
    const Ptr<BaseChatMessage> line = _chatMessageFactory.Create(message);
    AddMessage(channel, line, true);
    if (line && line.As<AllianceMessage>()) FetchAlliance();  // somebody has come or gone, or a ship or a raid has
}

void DavorudadChatService::FetchAlliance() { _allianceService.RefreshOwnAlliance(); }

void DavorudadChatService::UserJoined(IChatUser& user) {
    if (!IsPlayerOnline(user.Name)) _chatModel.OnlineUsers.push_back(user.Name);
}

void DavorudadChatService::UserLeft(IChatUser& user) { std::erase(_chatModel.OnlineUsers, user.Name); }

void DavorudadChatService::UpdateUsersOnline(const ChatUsers& users) {
    _chatModel.OnlineUsers.clear();
    for (const auto& user : users) _chatModel.OnlineUsers.push_back(user->Name);
}

}  // namespace Diza
