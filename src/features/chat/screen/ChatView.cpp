#include "features/chat/screen/ChatView.h"
#include "base/text.h"

namespace Diza {

void ChatMessageListView::Show() {
    const int end = _shownLines.value_or(0) - 1;
    const bool isAtEnd = tableView->Destination() == end || tableView->LastVisibleCellIndex() >= end;
    tableView->Reload(true);
    const int last = GetNumCells() - 1;
    const int read = _data.LastReadMessageIndex;
    const Ptr<BaseChatMessage> newest = last < 0 ? nullptr : _data.ChatMessages[last];
    const bool hasSpoken = std::exchange(_newest, newest) != newest && newest.As<MyChatMessage>();
    if (!std::exchange(_shownLines, GetNumCells()))
        tableView->ScrollToIndex(read == last ? read : read - 2, false);
    else if (isAtEnd || hasSpoken)
        tableView->ScrollToIndex(last, tableView->GetCellAtIndex(last));  // smoothly for a few lines, at once for many
}

void ChatMessageListView::Hide() {
    tableView->Clear();
    _shownLines.reset();
    _lastSeen = nullptr;
}

void ChatMessageListView::OnFrame() {
    const int seen = tableView->LastVisibleCellIndex();
    if (seen < 0 || seen >= GetNumCells()) return;
    const ChatMessages& lines = _data.ChatMessages;
    if (std::exchange(_lastSeen, lines[seen]) == lines[seen]) return;
    const auto unread =
        std::find_if(lines.rend() - seen - 1, lines.rend(), [](const auto& line) { return !line->IsRead(); });
    if (unread != lines.rend()) OnMessageShownFirstTime.Raise(*unread);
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

void ChatView::GiveBack(const std::string& line) {
    const std::string& typed = inputField->Value();
    SetMessageText(typed.empty() ? line : line + " " + typed);
}

void ChatView::TakeBack(const std::string& line) {
    const std::string text = " " + inputField->Value() + " ";
    const size_t place = text.find(" " + line + " ");
    if (place != text.npos)
        SetMessageText(std::string(Trim(text.substr(0, place) + text.substr(place + line.size() + 1))));
}

/// The player can type his next line at once.
void ChatView::OnSendMessageClicked() {
    const std::string text(Trim(inputField->Value()));
    if (text.empty()) return;
    OnNewMessageEntered.Raise(text);
    inputField->SetSelected(true);
}

}  // namespace Diza
