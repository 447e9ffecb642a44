#include "features/chat/eventlog/views/EventLogView.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/layout/LayoutBox.h"
#include "features/chat/eventlog/EventlogSettings.h"
#include "foundation/StringUtils.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

namespace {

/// The timer is hidden when there is no time.
void ShowTime(TimerWidget& timer, std::optional<int> seconds, std::function<std::string(int)> format) {
    timer.Object().SetActive(seconds.has_value());
    if (!seconds) return;
    timer.SetFormater(std::move(format));
    timer.SetTimeLabel(*seconds);
}

std::function<std::string(int)> UntilReturnOf(const char* titleKey) {
    return [titleKey](int seconds) {
        return Localized(titleKey) + ": " +
               (seconds < 1 ? Localized("eventlog_spawned") : StringUtils::TransformSecondsIntoTimeString2(seconds));
    };
}

}  // namespace

void EventLogView::Init(const EventlogSettings& settings) {
    for (const Ref<TabView>& tab : _tabs) {
        tab->OnTabClick.Add(this, &EventLogView::OnTabClicked);
        _cellTemplates[tab->Tab] = UiUtils::ResourcesManager().Get<EventLogItemView>(settings.GetItemByType(tab->Tab));
    }
    _scrollTableView->dragStarted.Add(Tooltip.Get(), &GeneralTextTooltipWidget::Hide);
}

void EventLogView::Show(EventlogType tab, EventLogRows rows) {
    const bool isShown = std::exchange(_tab, tab) == tab;
    _rows = std::move(rows);
    for (const Ref<TabView>& each : _tabs) each->SetToggleValue(each->Tab == tab);
    _emptyNote->SetActive(_rows.empty());
    engine::LayoutBox::Refresh(Object());
    _scrollTableView->Reload(isShown);
}

void EventLogView::ShowTimes(const EventLogTimes& times) {
    ShowTime(*_invasionTimer, times.Invasion,
             [](int seconds) { return StringUtils::GetEventLogInvasionFormatTime(seconds, "timedisplay_invasion"); });
    ShowTime(*_banditsTimer, times.Bandits, UntilReturnOf("bandits_battle_title"));
    ShowTime(*_invadersTimer, times.Invaders, UntilReturnOf("invaders_battle_title"));
}

float EventLogView::GetHeightForCellAtIndex(int) {
    return static_cast<float>(_cellTemplates.at(_tab)->Widget()->Height());
}

std::string EventLogView::GetIdForCellAtIndex(int index) {
    const EventLogItemViewData& row = *_rows.at(index);
    return row.TargetShireId + " " + std::to_string(row.TimeStamp);
}

IUITableViewCell* EventLogView::GetCellAtIndex(UIScrollTableView& scrollView, int index) {
    const Ptr<EventLogItemViewData>& row = _rows.at(index);
    const std::string kind(NameOf(row->Type()));
    auto* cell = dynamic_cast<EventLogItemView*>(scrollView.DequeueCellWithReuseIdentifier(kind));
    if (!cell) {
        cell = engine::Instantiate(_cellTemplates.at(row->Type()).Get());
        cell->OnItemClick.Add(this, &EventLogView::OnRowClicked);
    }
    cell->Initialize(row);
    return cell;
}

}  // namespace Diza
