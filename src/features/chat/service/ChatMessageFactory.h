#pragma once
#include "features/chat/service/chatMessages.h"

namespace Diza {

class GameModel;
class IChatConnectionService;
class IChatMessageReadService;

/// Turns a message of the chat client into one of the right class.
class IChatMessageFactory {
public:
    virtual ~IChatMessageFactory() = default;

    /// Returns null and logs an error for a message that can't be shown.
    virtual Ptr<BaseChatMessage> Create(const Ptr<IChatMessage>& message) const = 0;
    virtual Ptr<ClientSystemMessage> CreateClientSystemMessage(const std::string& locaKey) const = 0;
};

class ChatMessageFactory final : public base::Object, public IChatMessageFactory {
public:
    ChatMessageFactory(GameModel& gameModel, IChatMessageReadService& readService, IChatConnectionService& connection)
        : _gameModel(gameModel), _readService(readService), _connection(connection) {}

    Ptr<BaseChatMessage> Create(const Ptr<IChatMessage>& message) const override;
    Ptr<ClientSystemMessage> CreateClientSystemMessage(const std::string& locaKey) const override {
        return Make<ClientSystemMessage>(locaKey);
    }

private:
    Ptr<BaseChatMessage> MakeLine(const Ptr<IChatMessage>& message) const;

    GameModel& _gameModel;
    IChatMessageReadService& _readService;
    IChatConnectionService& _connection;
};

}  // namespace Diza
