#pragma once
#include "features/chat/client/chatRecords.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class IChatService;

/// What the server writes into the metadata of its own lines.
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

/// A line of the chat as the screen shows it. Its texts are plain, without markup.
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

    /// By the time of sending, then by uuid.
    bool IsBefore(const BaseChatMessage& other) const;

private:
    bool _isRead = false;
};

using ChatMessages = std::vector<Ptr<BaseChatMessage>>;

/// What another member has written.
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

/// A notice of the client itself, which never counts as unread.
class ClientSystemMessage final : public BaseChatMessage {
public:
    /// Sent now.
    explicit ClientSystemMessage(std::string locaKey);

    bool IsRead() const override { return true; }
    std::string Header() const override { return ChatMessageConstants::SystemUserName; }
    std::string FormatMessage() const override;
};

/// The server tells of a member who has come or gone.
class AllianceMessage : public BaseChatMessage {
public:
    AllianceMessage(std::string locaKey, std::string argument, Ptr<IChatMessage> message)
        : BaseChatMessage(std::move(message)), _locaKey(std::move(locaKey)), _argument(std::move(argument)) {}

    std::string Header() const override { return ChatMessageConstants::AllianceMessage; }
    std::string FormatMessage() const override;

protected:
    std::string _locaKey;
    std::string _argument;  // the member's name
};

/// The server tells of the quests or the raid. Its argument is the text key of a rarity, or empty.
class AllianceQuestMessage final : public AllianceMessage {
public:
    using AllianceMessage::AllianceMessage;

    std::string FormatMessage() const override;
};

}  // namespace Diza
