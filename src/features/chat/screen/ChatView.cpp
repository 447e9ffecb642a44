#include "features/chat/screen/ChatView.h"
#include "base/text.h"

namespace Diza {

void ChatMessageListView::Show() {
    tableView->Reload(true);
    const int last = GetNumCells() - 1;
    const int read = _data.LastReadMessageIndex;
    if (!std::exchange(_isShown, true))
        tableView->ScrollToIndex(read == last ? read : read - 2, false);
    else if (tableView->LastVisibleCellIndex() >= last)
        tableView->ScrollToIndex(last, true);
}

void ChatMessageListView::Hide() {
    tableView->Clear();
    _isShown = false;
}

const ChatMessageItemViewBase& ChatMessageListView::TemplateFor(const BaseChatMessage& message) const {
    if (dynamic_cast<const MyChatMessage*>(&message)) return *OwnMessageItemPrefab;
    if (dynamic_cast<const AllianceMessage*>(&message)) return *AllianceMessageItemPrefab;
    if (dynamic_cast<const ClientSystemMessage*>(&message)) return *ClientSystemMessageItemPrefab;
    return *OtherPlayerMessageItemPrefab;
}

float ChatMessageListView::GetHeightForCellAtIndex(int index) {
    return static_cast<float>(TemplateFor(*_data.ChatMessages.at(index)).Widget()->Height());
}

IUITableViewCell* ChatMessageListView::GetCellAtIndex(UIScrollTableView& scrollView, int index) {
    BaseChatMessage& message = *_data.ChatMessages.at(index);
    if (!message.IsRead()) OnMessageShownFirstTime.Raise(message);
    const ChatMessageItemViewBase& source = TemplateFor(message);
    auto* cell =
        dynamic_cast<ChatMessageItemViewBase*>(scrollView.DequeueCellWithReuseIdentifier(source.ReuseIdentifier()));
    if (!cell) cell = engine::Instantiate(&source);
    cell->Initialize(message);
    return cell;
}

void ChatView::UpdateViewData(ChatViewData data) {
    inputField->SetLimit(data.MaxMessageLength);
    messageList->UpdateViewData(std::move(data));
}

void ChatView::OnSendMessageClicked() {
    if (const std::string text(Trim(inputField->Value())); !text.empty()) OnNewMessageEntered.Raise(text);
}

}  // namespace Diza
