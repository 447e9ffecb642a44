#include "features/chat/screen/ChatMediator.h"
#include "assets/IResourcesManager.h"
#include "engine/layout/LayoutBox.h"
#include "features/chat/service/ChatSettings.h"
#include "features/chat/service/IDavorudadChatService.h"
#include "features/chat/service/MessagingSpamProtector.h"
#include "features/chat/service/chatSignals.h"
#include "frame/Follow.h"
#include "model/GameModel.h"
#include "model/alliance/allianceSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "ui/popups/popupCalls.h"
#include "ui/screens/screenSignals.h"
#include <ranges>

namespace Diza {

void ChatMediator::OnEntryWithArguments(AnimationInformation animation) {
    _isEntered = true;
    if (_view) return Open(animation.Delay);
    const auto loaded = [this, animation](Ref<ChatView> source) {
        if (!_isEntered || _view) return;
        MakeView(*source);
        Open(animation.Delay);
    };
    _resources.LoadAsync<ChatView>(_chatService.AssetSettings().MainChatView, Guard(this, loaded));
}

void ChatMediator::MakeView(const ChatView& source) {
    _view = UiUtils::DuplicateIntoUIRoot(source);
    _spamProtector.OnSpamProtectionEnd.Add(_view.Get(), &ChatView::EnableMessageSending);
    _view->OnEachFrame.Add(this, &ChatMediator::CatchUp);
    _view->OnCloseButtonClicked.Add(this, &ChatMediator::OnCloseClicked);
    _view->OnNewMessageEntered.Add(this, &ChatMediator::OnNewMessageEntered);
    _view->messageList->OnMessageShownFirstTime.Add(this, &ChatMediator::OnMessageShown);
    _sending = _signalBus.Subscribe<ChatMessageSentSignal>(this, &ChatMediator::OnMessageSent);
    const auto alliance = [this] { return _gameModel.User().State()->player->allianceId; };
    FollowChanges(_view.Get(), alliance, [this] { ForgetLines(); });
}

void ChatMediator::Open(float delay) {
    _signals.clear();
    _signals.push_back(_signalBus.Subscribe<ChatMessageReceivedSignal>(this, &ChatMediator::Outdate));
    _signals.push_back(_signalBus.Subscribe<AllianceLeftSignal>(this, &ChatMediator::OnCloseClicked));
    SlideIn(delay);
    engine::LayoutBox::Refresh(_view->Object());
    Refresh();
    TrackPopup("chat_view", "open");
}

void ChatMediator::OnExit(bool isReentry) {
    if (isReentry) return;
    _isEntered = false;
    _signals.clear();
    if (!_view) return;
    MarkAsRead();
    ShowTransitionOutAnimation();
    _view->messageList->Hide();
    TrackPopup("chat_view", "hide");
}

void ChatMediator::Dispose() {
    _isEntered = false;
    _signals.clear();
    _sending = {};
    SheetScreen::Dispose();
}

void ChatMediator::CatchUp() {
    if (_isEntered && _isOutdated) Refresh();
    MarkAsRead();
}

void ChatMediator::Refresh() {
    _isOutdated = false;
    std::erase_if(_returned, [this](const OwnLine& line) {
        const bool hasArrived = TimesSaid(line.text) >= line.timesSaid;
        if (hasArrived) _view->TakeBack(line.text);
        return hasArrived;
    });
    _view->UpdateViewData({_chatService.GetAllMessages(), _chatService.MessageMaxLength(),
                           _chatService.GetUnreadMessageCount(), _chatService.GetLastReadMessageIndex()});
    _view->messageList->Show();
}

void ChatMediator::OnCloseClicked() {
    if (_isEntered) _signalBus.Fire(CloseStateSignal{});
}

void ChatMediator::OnNewMessageEntered(const std::string& text) {
    _view->ClearChatInputField();
    const auto sameUnderWay = std::ranges::count(_underWay, text, &OwnLine::text);
    _spoken = OwnLine{text, TimesSaid(text) + sameUnderWay + 1};
    _view->DisableMessageSending();
    _chatService.SendMessageAsCurrentPlayer(text);  // which may refuse it at once
    if (!_spoken) return;
    _underWay.push_back(*std::exchange(_spoken, std::nullopt));
    _returned.clear();
}

void ChatMediator::OnMessageSent(const ChatMessageSentSignal& signal) {
    if (const auto refused = std::exchange(_spoken, std::nullopt)) {
        _view->GiveBack(refused->text);
        if (_spamProtector.IsAllowedToSendPlayerMessage()) _view->EnableMessageSending();  // or once the pause ends
        return;
    }
    _view->EnableMessageSending();
    if (signal.WasSuccessful) {
        if (!_underWay.empty()) _underWay.erase(_underWay.begin());
        return;
    }
    const std::vector<OwnLine> lost = std::exchange(_underWay, {});
    for (const OwnLine& line : lost | std::views::reverse) _view->GiveBack(line.text);
    _returned.insert(_returned.begin(), lost.begin(), lost.end());
}

void ChatMediator::ForgetLines() {
    _underWay.clear();
    _returned.clear();
    _view->ClearChatInputField();
}

int64_t ChatMediator::TimesSaid(const std::string& text) const {
    return std::ranges::count_if(_chatService.GetAllMessages(), [&](const Ptr<BaseChatMessage>& line) {
        return line.As<MyChatMessage>() && line->FormatMessage() == text;
    });
}

void ChatMediator::OnMessageShown(const Ptr<BaseChatMessage>& message) {
    if (!_newestShown || message->SentAtTimestampInMilliseconds() >= _newestShown->SentAtTimestampInMilliseconds())
        _newestShown = message;
}

void ChatMediator::MarkAsRead() {
    if (const Ptr<BaseChatMessage> line = std::exchange(_newestShown, nullptr)) _chatService.MessageWasShown(*line);
}

}  // namespace Diza
