#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIInput.h"
#include "features/chat/screen/SlidingSheet.h"
#include "features/chat/screen/chatCells.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

struct ChatViewData {
    ::Diza::ChatMessages ChatMessages;  // from the oldest to the newest
    int MaxMessageLength = 0;
    int UnreadMessageCount = 0;
    int LastReadMessageIndex = 0;
};

/// The list of messages. It opens where the player has stopped reading. It scrolls to new messages while the end can be
/// seen, and to the player's own.
class ChatMessageListView final : public AUITableViewCellSource {
public:
    /// The player has come to an unread message, and so past those above it.
    Event<const Ptr<BaseChatMessage>&> OnMessageShownFirstTime;

    void UpdateViewData(ChatViewData data) { _data = std::move(data); }
    void Show();
    void Hide();
    void OnFrame() override;

    int GetNumCells() override { return static_cast<int>(_data.ChatMessages.size()); }
    float GetHeightForCellAtIndex(int index) override;
    std::string GetIdForCellAtIndex(int index) override { return _data.ChatMessages.at(index)->Uuid(); }
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) override;

    FIELDS_OF(AUITableViewCellSource, tableView, OwnMessageItemPrefab, OtherPlayerMessageItemPrefab,
              ClientSystemMessageItemPrefab, AllianceMessageItemPrefab)

private:
    const ChatMessageItemViewBase& TemplateFor(const BaseChatMessage& message) const;

    Ref<UIScrollTableView> tableView;
    Ref<ChatMessageItemViewBase> OwnMessageItemPrefab;
    Ref<ChatMessageItemViewOtherPlayer> OtherPlayerMessageItemPrefab;
    Ref<ChatMessageItemViewSystem> ClientSystemMessageItemPrefab;
    Ref<ChatMessageItemViewAlliance> AllianceMessageItemPrefab;
    ChatViewData _data;
    std::optional<int> _shownLines;  // empty while the list is hidden
    Ptr<BaseChatMessage> _newest;
    Ptr<BaseChatMessage> _lastSeen;  // the lowest message in the window
};

class ChatView final : public engine::Component {
public:
    Ref<SlidingSheet> sheet;
    Ref<ChatMessageListView> messageList;

    Event<> OnEachFrame;
    Event<> OnCloseButtonClicked;
    /// The text is trimmed and not empty.
    Event<const std::string&> OnNewMessageEntered;

    void OnFrame() override { OnEachFrame.Raise(); }
    void UpdateViewData(ChatViewData data);
    void SetMessageText(std::string text) { inputField->SetValue(std::move(text)); }
    /// Puts a line that couldn't be sent before what the player has typed meanwhile.
    void GiveBack(const std::string& line);
    /// Removes a line that has arrived after all, and leaves what the player has typed beside it.
    void TakeBack(const std::string& line);
    void ClearChatInputField() { SetMessageText({}); }
    void EnableMessageSending() { sendButton->SetClickable(true); }
    void DisableMessageSending() { sendButton->SetClickable(false); }

    void OnCloseClicked() { OnCloseButtonClicked.Raise(); }
    void OnSendMessageClicked();

    FIELDS(sheet, messageList, inputField, sendButton)
    ACTIONS(OnCloseClicked, OnSendMessageClicked)

private:
    Ref<engine::UIInput> inputField;
    Ref<engine::UIButton> sendButton;
};

}  // namespace Diza
