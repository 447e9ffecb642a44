#include "features/chat/eventlog/views/EventLogView.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/layout/LayoutBox.h"
#include "features/chat/eventlog/EventlogSettings.h"
#include "foundation/StringUtils.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

namespace {

/// Shows a time without counting down. The timer is hidden when there is no time.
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

void EventLogView::Show(ExtendedEventLogData data) {
    _dataContext = std::move(data);
    for (const Ref<TabView>& tab : _tabs) tab->SetToggleValue(tab->Tab == _dataContext.Tab);
    UpdateTimers();
    _emptyNote->SetActive(_dataContext.Events.empty());
    engine::LayoutBox::Refresh(Object());
    _scrollTableView->Reload(false);
}

void EventLogView::UpdateTimers() {
    const auto on = [this](EventlogType tab, std::optional<int> seconds) {
        return tab == _dataContext.Tab ? seconds : std::nullopt;
    };
    ShowTime(*_invasionTimer, on(EventlogType::battle, _dataContext.NextInvasion),
             [](int seconds) { return StringUtils::GetEventLogInvasionFormatTime(seconds, "timedisplay_invasion"); });
    ShowTime(*_banditsTimer, on(EventlogType::pve, _dataContext.NextBandits), UntilReturnOf("bandits_battle_title"));
    ShowTime(*_invadersTimer, on(EventlogType::pve, _dataContext.NextInvaders), UntilReturnOf("invaders_battle_title"));
}

float EventLogView::GetHeightForCellAtIndex(int) {
    return static_cast<float>(_cellTemplates.at(_dataContext.Tab)->Widget()->Height());
}

IUITableViewCell* EventLogView::GetCellAtIndex(UIScrollTableView& scrollView, int index) {
    const Ptr<EventLogItemViewData>& row = _dataContext.Events.at(index);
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
