#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIInput.h"
#include "features/chat/screen/SlidingSheet.h"
#include "features/chat/screen/chatCells.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

struct ChatViewData {
    ::Diza::ChatMessages ChatMessages;  // the oldest first
    int MaxMessageLength = 0;
    int UnreadMessageCount = 0;
    int LastReadMessageIndex = 0;
};

/// The chat's list. It opens at the end, and follows new lines while the end is in view.
class ChatMessageListView final : public AUITableViewCellSource {
public:
    Event<const Ptr<BaseChatMessage>&> OnMessageShownFirstTime;

    void UpdateViewData(ChatViewData data) { _data = std::move(data); }
    void Show();
    void Hide();

    int GetNumCells() override { return static_cast<int>(_data.ChatMessages.size()); }
    float GetHeightForCellAtIndex(int index) override;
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
    std::optional<int> _shownLines;  // none while it is hidden
};

class ChatView final : public engine::Component {
public:
    Ref<SlidingSheet> sheet;
    Ref<ChatMessageListView> messageList;

    Event<> OnEachFrame;
    Event<> OnCloseButtonClicked;
    /// Trimmed, and never empty.
    Event<const std::string&> OnNewMessageEntered;

    void OnFrame() override { OnEachFrame.Raise(); }
    void UpdateViewData(ChatViewData data);
    void SetMessageText(std::string text) { inputField->SetValue(std::move(text)); }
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
