#pragma once
#include "features/chat/client/chatRecords.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class IChatService;

/// The values in the metadata of the server's own messages.
struct ChatMessageConstants {
    static constexpr const char* SystemMessage = "systemMessage";
    static constexpr const char* MessageType = "messageType";
    static constexpr const char* MessageTypePlayerLeft = "PlayerLeft";
    static constexpr const char* MessageTypePlayerJoined = "PlayerJoined";
    static constexpr const char* MessageTypeAllianceQuestTierUpgrade = "AllianceQuestTierUpgrade";
    static constexpr const char* MessageTypeAllianceQuestRewardDay = "AllianceQuestRewardDay";
    static constexpr const char* MessageTypeAllianceRaidOpen = "AllianceRaidOpen";
    static constexpr const char* MessageTypeAllianceRaidComplete = "AllianceRaidComplete";
    static constexpr const char* MessageTypeAllianceRaidBossDefeated = "AllianceRaidBossDefeated";
    static constexpr const char* CustomDataPlayerName = "playerName";
    static constexpr const char* CustomDataAllianceQuestRewardRarity = "rewardRarity";
    static constexpr const char* SystemUserName = "System";
    static constexpr const char* AllianceMessage = "alliance_message";
};

/// A message as the chat screen shows it. Its texts contain no markup.
class BaseChatMessage : public IViewData {
public:
    explicit BaseChatMessage(Ptr<IChatMessage> message) : ServerMessage(std::move(message)) {}

    const Ptr<IChatMessage> ServerMessage;

    const std::string& Uuid() const { return ServerMessage->Uuid; }
    int64_t SentAtTimestampInMilliseconds() const { return ServerMessage->CreatedAt; }
    int TimeDiffFromNowInSeconds() const;
    virtual bool IsRead() const { return _isRead; }
    void SetIsRead(bool isRead) { _isRead = isRead; }
    virtual std::string Header() const = 0;
    virtual std::string FormatMessage() const = 0;

    /// Compares the time of sending, then the uuid, if the server has given one.
    bool IsBefore(const BaseChatMessage& other) const;

private:
    bool _isRead = false;
};

using ChatMessages = std::vector<Ptr<BaseChatMessage>>;

/// A message from another member.
class PlayerChatMessage : public BaseChatMessage {
public:
    PlayerChatMessage(Ptr<IChatMessage> message, IChatService& chatService);

    std::string Header() const override;
    std::string FormatMessage() const override { return ServerMessage->Text; }

private:
    Ref<IChatService> _chatService;
};

class MyChatMessage final : public PlayerChatMessage {
public:
    using PlayerChatMessage::PlayerChatMessage;
};

/// A notice from the client itself. It never counts as unread.
class ClientSystemMessage final : public BaseChatMessage {
public:
    /// The time of sending is now.
    explicit ClientSystemMessage(std::string locaKey);

    bool IsRead() const override { return true; }
    std::string Header() const override { return ChatMessageConstants::SystemUserName; }
    std::string FormatMessage() const override;
};

/// A message from the server about a member who has joined or left.
class AllianceMessage : public BaseChatMessage {
public:
    AllianceMessage(std::string locaKey, std::string argument, Ptr<IChatMessage> message)
        : BaseChatMessage(std::move(message)), _locaKey(std::move(locaKey)), _argument(std::move(argument)) {}

    std::string Header() const override { return ChatMessageConstants::AllianceMessage; }
    std::string FormatMessage() const override;

protected:
    std::string _locaKey;
    std::string _argument;  // the name of the member
};

/// A message from the server about the quests or the raid. Its argument is the text key of a rarity, or empty.
class AllianceQuestMessage final : public AllianceMessage {
public:
    using AllianceMessage::AllianceMessage;

    std::string FormatMessage() const override;
};

}  // namespace Diza
