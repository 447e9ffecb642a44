#pragma once
#include "engine/container/SignalBus.h"
#include "features/chat/screen/ChatView.h"
#include "features/chat/screen/SheetScreen.h"

namespace Diza {

class GameModel;
class IDavorudadChatService;
class IMessagingSpamProtector;
class IResourcesManager;
struct ChatMessageSentSignal;

/// The screen of the alliance's chat. The list is updated and the read mark is stored at most once per frame.
class ChatMediator final : public SheetScreen<ChatView> {
public:
    ChatMediator(IDavorudadChatService& chatService, IResourcesManager& resources,
                 IMessagingSpamProtector& spamProtector, const GameModel& gameModel, engine::SignalBus& signalBus)
        : _chatService(chatService),
          _resources(resources),
          _spamProtector(spamProtector),
          _gameModel(gameModel),
          _signalBus(signalBus) {}

    void OnEntryWithArguments(AnimationInformation animation) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    struct OwnLine {
        std::string text;
        int64_t timesSaid = 0;  // how often the chat shows this text once the line has arrived
    };

    void MakeView(const ChatView& source);
    void Open(float delay);
    void Outdate() { _isOutdated = true; }
    void CatchUp();
    void Refresh();
    void MarkAsRead();
    void OnCloseClicked();
    void OnNewMessageEntered(const std::string& text);
    void OnMessageSent(const ChatMessageSentSignal& signal);
    /// What the player hasn't said in one alliance isn't meant for the next.
    void ForgetLines();
    void OnMessageShown(const Ptr<BaseChatMessage>& message);
    /// Counts the player's lines in the chat that say just this.
    int64_t TimesSaid(const std::string& text) const;

    IDavorudadChatService& _chatService;
    IResourcesManager& _resources;
    IMessagingSpamProtector& _spamProtector;
    const GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    bool _isEntered = false;
    bool _isOutdated = false;
    Ptr<BaseChatMessage> _newestShown;   // the newest message shown since the read mark was last stored
    std::vector<Subscription> _signals;  // set while the screen is open
    Subscription _sending;               // also while it is closed: a dead connection is noticed late
    std::optional<OwnLine> _spoken;      // while it's handed to the service
    std::vector<OwnLine> _underWay;      // without a receipt; they return to the input field if the connection breaks
    std::vector<OwnLine> _returned;      // only their receipts may have been lost
};

}  // namespace Diza
