#pragma once
#include "features/chat/eventlog/views/eventLogCells.h"
#include "features/chat/screen/SlidingSheet.h"
#include "ui/table/UIScrollTableView.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

class EventlogSettings;

/// The countdowns above the rows, in seconds. Those of other tabs are absent.
struct EventLogTimes {
    std::optional<int> Invasion, Bandits, Invaders;
    bool operator==(const EventLogTimes&) const = default;
};

/// A tab of the extended event log.
class TabView final : public engine::Component {
public:
    EventlogType Tab = EventlogType::battle;
    Event<EventlogType> OnTabClick;

    void SetToggleValue(bool isOn) { _activeMark->SetActive(isOn); }
    void OnTabButtonClick() { OnTabClick.Raise(Tab); }

    FIELDS(Tab, _activeMark)
    ACTIONS(OnTabButtonClick)

private:
    Ref<engine::SceneObject> _activeMark;
};

class EventLogView final : public AUITableViewCellSource {
public:
    Ref<SlidingSheet> sheet;
    Ref<GeneralTextTooltipWidget> Tooltip;

    Event<> OnClose;
    Event<EventlogType> TabClick;
    Event<EventLogItemView&> OnItemClick;

    /// Must be called once before the first Show.
    void Init(const EventlogSettings& settings);
    /// A tab that is shown already keeps its place.
    void Show(EventlogType tab, EventLogRows rows);
    void ShowTimes(const EventLogTimes& times);
    void Close() { OnClose.Raise(); }

    int GetNumCells() override { return static_cast<int>(_rows.size()); }
    float GetHeightForCellAtIndex(int) override;
    std::string GetIdForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) override;

    FIELDS_OF(AUITableViewCellSource, sheet, Tooltip, _tabs, _scrollTableView, _emptyNote, _invasionTimer,
              _banditsTimer, _invadersTimer)
    ACTIONS(Close)

private:
    void OnTabClicked(EventlogType tab) { TabClick.Raise(tab); }
    void OnRowClicked(EventLogItemView& cell) { OnItemClick.Raise(cell); }

    std::vector<Ref<TabView>> _tabs;
    Ref<UIScrollTableView> _scrollTableView;
    Ref<engine::SceneObject> _emptyNote;
    Ref<TimerWidget> _invasionTimer, _banditsTimer, _invadersTimer;
    std::map<EventlogType, Ref<EventLogItemView>> _cellTemplates;
    EventlogType _tab = EventlogType::battle;
    EventLogRows _rows;
};

}  // namespace Diza
