#include "features/chat/eventlog/classic/EventlogPanel.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/widgets/skulls.h"

namespace Diza {

void EventlogListItemView::Initialize(const Ptr<EventlogItem>& item) {
    _dataContext = item;
    descriptionLabel->SetText(item->TranslatedDescription);
    newMarker->SetActive(!item->WasSeenByPlayer && item->IsActiveBattle);
    iconSprite->SetSpriteName(item->IconName);
    const auto age = [since = item->CreatedAt()] {
        return Localized("EventLog_ElapsedTime",
                         StringUtils::TransformSecondsIntoTimeString2(DizaTime::UtcNowUnix() - since));
    };
    _age = Follow(this, age, [this](const std::string& text) { timeLabel->SetText(text); });
}

void EventlogListItemViewBattle::Initialize(const Ptr<EventlogItem>& item) {
    EventlogListItemView::Initialize(item);
    defeatMarker->SetActive(!item->IsActiveBattle);
    ShowSkulls(skulls, item->SkullRating);
}

void EventlogPanel::UpdateList(EventlogItemList items, bool keepPosition) {
    _items = std::move(items);
    tableView->Reload(keepPosition);
}

std::string EventlogPanel::GetIdForCellAtIndex(int index) {
    const EventlogItem& item = *_items.at(index);
    return item.TargetShire + " " + std::to_string(item.CreatedAt());
}

IUITableViewCell* EventlogPanel::GetCellAtIndex(UIScrollTableView& scrollView, int index) {
    const Ptr<EventlogItem>& item = _items.at(index);
    const std::string kind(NameOf(item->HistoryType()));
    auto* cell = dynamic_cast<EventlogListItemView*>(scrollView.DequeueCellWithReuseIdentifier(kind));
    if (!cell) {
        cell = engine::Instantiate(item->HistoryType() == EventlogType::alliance ? AlliancePrefab.Get()
                                                                                 : StandardPrefab.Get());
        cell->OnClick.Add(this, &EventlogPanel::OnRowClicked);
    }
    cell->Initialize(item);
    return cell;
}

}  // namespace Diza
