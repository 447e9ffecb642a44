#include "features/chat/screen/ChatView.h"
#include "base/text.h"

namespace Diza {

void ChatMessageListView::Show() {
    const bool isOnItsWay = _shownLines && tableView->Destination() == *_shownLines - 1;
    tableView->Reload(true);
    const int last = GetNumCells() - 1;
    const int read = _data.LastReadMessageIndex;
    const std::optional<int> firstNew = std::exchange(_shownLines, GetNumCells());
    const int lastVisible = tableView->LastVisibleCellIndex();
    if (!firstNew)
        tableView->ScrollToIndex(read == last ? read : read - 2, false);
    else if (isOnItsWay || lastVisible >= std::min(*firstNew, last))
        tableView->ScrollToIndex(last, lastVisible >= last);  // smoothly for a few lines, at once for many
}

void ChatMessageListView::Hide() {
    tableView->Clear();
    _shownLines.reset();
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
    const BaseChatMessage& message = *_data.ChatMessages.at(index);
    if (!message.IsRead()) OnMessageShownFirstTime.Raise(_data.ChatMessages[index]);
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
