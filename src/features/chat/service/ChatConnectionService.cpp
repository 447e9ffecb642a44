#include "features/chat/service/ChatConnectionService.h"
#include "features/chat/client/ChatService.h"
#include "features/chat/protocol/chatRequests.h"
#include "features/chat/service/ChatModel.h"
#include "features/chat/service/chatSignals.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/features/IFeatureController.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/push/ISocketConnectionService.h"

namespace Diza {

void ChatConnectionService::Initialize() {
    _signalBus.Subscribe<FetchOnlineStatus>(this, &ChatConnectionService::SendWhoIsOnlineRequestMessage);
    _coreChat = Make<::Diza::ChatService>(_socketConnectionService.SocketService(),
                                          ChatConfiguration{MAX_MESSAGES_TO_RETRIEVE});
    _socketConnectionService.OnSocketConnected.Add(this, &ChatConnectionService::OnSocketConnected);
    _socketConnectionService.OnSocketDisconnected.Add(this, &ChatConnectionService::OnSocketDisconnected);
}

void ChatConnectionService::Dispose() {
    _signalBus.Unsubscribe<FetchOnlineStatus>(this, &ChatConnectionService::SendWhoIsOnlineRequestMessage);
    _socketConnectionService.OnSocketConnected.Remove(this, &ChatConnectionService::OnSocketConnected);
    _socketConnectionService.OnSocketDisconnected.Remove(this, &ChatConnectionService::OnSocketDisconnected);
}

void ChatConnectionService::Connect() {
    _isConnecting = true;
    _signalBus.Fire(ChatConnectingSignal{});
    _socketConnectionService.Connect();
}

void ChatConnectionService::Disconnect() {
    if (_featureController.IsFeatureUnlocked(FeatureType::SocketMessageDispatcher)) return;
    _isConnecting = false;
    _chatModel.ChatWasConnectedBefore = false;  // so that a player who joins another alliance is connected again
    _socketConnectionService.Disconnect();
}

void ChatConnectionService::OnSocketConnected() {
    _coreChat->Subscribe(static_cast<uint32_t>(_gameModel.User().State()->player->portalId));
    _coreChat->SetCallbacks(*this);
}

void ChatConnectionService::OnSocketDisconnected(bool wasClean) {
    if (wasClean) _coreChat->Dispose();
    _chatModel.IsLineInDoubt |= _linesUnderWay > 0;
    EndLine(false);
    // Each minute of an outage brings another failed attempt.
    const bool isLoss = !wasClean || !_isConnecting;
    if (isLoss && !std::exchange(_isLossTold, true)) _signalBus.Fire(ChatDisconnectedSignal{});
}

void ChatConnectionService::OnChatConnected(const std::vector<std::string>& channels) {
    _isConnecting = _isLossTold = false;
    _signalBus.Fire(ChatConnectedSignal{});
    _chatModel.ChatWasConnectedBefore = true;
    UpdateChannels(channels);
    SendWhoIsOnlineRequestMessage();
}

void ChatConnectionService::OnChannelJoined(const std::string& channel) {
    _isConnecting = false;
    UpdateChannels({channel});
}

void ChatConnectionService::UpdateChannels(const std::vector<std::string>& names) {
    if (names.empty()) {
        // A player without an alliance has no channel, and is only connected for pushed events.
        if (_gameModel.User().State()->player->allianceId.empty()) return;
        return CoreLogger::Error(LoggerDavorudad::Davorudad_Chat, "Received an empty channel list!");
    }
    for (const std::string& name : names) {
        const Ptr<DavorudadChannelListener> listener = _channelFactory.Create(name);
        _chatModel.Channels.Set(name, listener);
        _coreChat->RegisterChannelCallback(name, *listener);
        _coreChat->RequestChannelHistory(name, MAX_MESSAGES_TO_RETRIEVE, false)
            ->OnError(Guard(this, [this](const IStompMessage& error) {
                CoreLogger::ErrorFormat(LoggerDavorudad::Davorudad_Chat, nullptr, "Error retrieving chat history {0}",
                                        {error.ToString()});
                _chatModel.IsLineInDoubt = false;
            }));
    }
    _chatModel.DefaultChannel = names.front();
    _areChannelsInitialized = true;
    SendWhoIsOnlineRequestMessage();
    _signalBus.Fire(ChatChannelsUpdatedSignal{});
}

void ChatConnectionService::SendWhoIsOnlineRequestMessage() {
    if (_areChannelsInitialized) _coreChat->Send(_chatModel.DefaultChannel, ChatConstants::MESSAGE_COMMAND_WHO, true);
}

void ChatConnectionService::SendMessage(const std::string& msg) {
    if (_chatModel.DefaultChannel.empty())
        CoreLogger::Error(LoggerDavorudad::Davorudad_Chat,
                          "Trying to send a chat message when having no proper default channel!");
    ++_linesUnderWay;
    // Only the receipt tells: a connection that has died unnoticed still takes whatever is written into it.
    _coreChat->Send(_chatModel.DefaultChannel, msg, true)
        ->OnSuccess(Guard(this, [this](const IStompMessage&) { EndLine(true); }))
        .OnError(Guard(this, [this](const IStompMessage&) { OnLineRefused(); }));
}

void ChatConnectionService::OnLineRefused() {
    EndLine(false);
    if (const auto* listener = _chatModel.Channels.Find(_chatModel.DefaultChannel)) (*listener)->OnChannelUpdated({});
}

void ChatConnectionService::EndLine(bool hasArrived) {
    if (_linesUnderWay == 0) return;
    _linesUnderWay = hasArrived ? _linesUnderWay - 1 : 0;  // what ends one line without a receipt ends all
    _signalBus.Fire(ChatMessageSentSignal{hasArrived});
}

}  // namespace Diza
