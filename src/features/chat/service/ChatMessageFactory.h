#pragma once
#include "features/chat/service/chatMessages.h"

namespace Diza {

class GameModel;
class IChatConnectionService;
class IChatMessageReadService;

/// Turns a line of the chat client into a message of the right kind.
class IChatMessageFactory {
public:
    virtual ~IChatMessageFactory() = default;

    /// None, and an error in the log, for a line that can't be shown.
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
    GameModel& _gameModel;
    IChatMessageReadService& _readService;
    IChatConnectionService& _connection;
};

}  // namespace Diza
