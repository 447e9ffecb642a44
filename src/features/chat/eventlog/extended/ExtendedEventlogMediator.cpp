#include "features/chat/eventlog/extended/ExtendedEventlogMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/chat/eventlog/EventlogSettings.h"
#include "frame/Follow.h"
#include "frame/worldMapSignals.h"
#include "meta/contracts/IAllianceService.h"
#include "model/alliance/allianceSignals.h"
#include "model/map/IEventService.h"
#include "model/signals/eventlogSignals.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/screenSignals.h"

namespace Diza {

engine::Routine ExtendedEventlogMediator::OnPreEntry() {
    const EventlogSettings& views = *_settings.EventlogSettings;
    return _resources.PreloadAssetBundlesForAssetsEnum(
        {views.ExtendedEventlog, views.PvPScrollItem, views.PvEScrollItem, views.AllianceScrollItem});
}

void ExtendedEventlogMediator::MakeView() {
    const EventlogSettings& views = *_settings.EventlogSettings;
    _view = UiUtils::DuplicateIntoUIRoot(*_resources.Get<EventLogView>(views.ExtendedEventlog));
    _view->Init(views);
    _view->OnClose.Add(this, &ExtendedEventlogMediator::CloseState);
    _view->TabClick.Add(this, &ExtendedEventlogMediator::ShowTab);
    _view->OnItemClick.Add(this, &ExtendedEventlogMediator::OnRowClicked);
}

void ExtendedEventlogMediator::OnEntryWithArguments(AnimationInformation) {
    if (!_view) MakeView();
    SlideIn(0);
    _service.TidyRows();
    ShowTab(EventlogType::battle);
    _updates = _signalBus.Subscribe<EventlogUpdatedSignal>(this, &ExtendedEventlogMediator::Refresh);
}

void ExtendedEventlogMediator::OnExit(bool isReentry) {
    _updates = {};
    if (_view) _view->Tooltip->Hide();
    if (!isReentry) ShowTransitionOutAnimation();
}

void ExtendedEventlogMediator::Dispose() {
    _updates = {};
    SheetScreen::Dispose();
}

void ExtendedEventlogMediator::CloseState() {
    if (!OutAnimationRunning()) _signalBus.Fire(CloseStateSignal{});
}

void ExtendedEventlogMediator::ShowTab(EventlogType tab) {
    _tab = tab;
    _view->Tooltip->Hide();
    Refresh();
}

void ExtendedEventlogMediator::Refresh() {
    _times = Follow(
        _view.Get(), [this] { return Times(); }, [this](const EventLogTimes& times) { _view->ShowTimes(times); });
    _view->Show(_tab, _service.GetEventsByType(_tab));
}

EventLogTimes ExtendedEventlogMediator::Times() const {
    if (_tab == EventlogType::battle) return {.Invasion = _service.GetNextInvasionTime()};
    if (_tab != EventlogType::pve) return {};
    return {.Bandits = _service.GetNextBanditsTime(), .Invaders = _service.GetNextInvadersTime()};
}

void ExtendedEventlogMediator::OnRowClicked(EventLogItemView& cell) {
    const Ptr<EventLogItemViewData> row = cell.Data();
    if (const auto aboutAlliance = row.As<AllianceViewDataContext>())
        return OnAllianceRowClicked(aboutAlliance, cell.Transform().Position());
    MarkAsSeen(*row);
    const auto site = row.As<PvEViewDataContext>();
    if (site && site->SubType == ItemSubType::BrigandStrongholdDaily) return OpenGiftOfTheDay();
    _signalBus.Fire(FocusShireSignal{row->TargetShireId});
}

/// The gift has no place on the map. It waits beside the wheel.
void ExtendedEventlogMediator::OpenGiftOfTheDay() {
    constexpr auto Wheel = DavorudadEventType::dazerudEvent19;
    if (_events.IsEventRunningAndAccessible(Wheel)) _executor.OpenEventView(Wheel);
}

void ExtendedEventlogMediator::OnAllianceRowClicked(const Ptr<AllianceViewDataContext>& row, const Vec3& position) {
    if (!_allianceService.IsInAlliance()) _signalBus.Fire(FocusShireSignal{row->TargetShireId});
    GeneralTextTooltipWidget& tooltip = *_view->Tooltip;
    if (tooltip.IsActiveAndEnabled() || row->PopupActionLocalizeKey.empty())
        tooltip.Hide();
    else
        tooltip.Show(position, row->TimeStamp, row->ActionSourceName, row->PopupActionLocalizeKey);

    if (!MarkAsSeen(*row) || row->ActionType != ParsedEventlogAllianceActionType::application_accepted) return;
    tooltip.Hide();
    _signalBus.Fire(ShowWelcomeToAllianceScreenOnAcceptedSignal{});
}

bool ExtendedEventlogMediator::MarkAsSeen(const EventLogItemViewData& row) {
    if (row.Seen.Value()) return false;
    _service.UpdateItem(row.TargetShireId, row.TimeStamp, row.Type(), true);
    _signalBus.Fire(EventLogSeenSignal{});
    return true;
}

}  // namespace Diza
