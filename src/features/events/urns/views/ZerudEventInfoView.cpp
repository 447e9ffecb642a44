#include "features/events/urns/views/ZerudEventInfoView.h"
#include "base/numbers.h"
#include "foundation/time/DizaTime.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void ZerudEventInfoView::OnStart() {
    _closeButton->clicks.Add(this, [this] { OnClose.Raise(); });
}

void ZerudEventInfoView::OnDataContextUpdate(const ZerudEventInfoViewData& data) {
    _timerHeader->SetText(Localized(data.EventIsRunning ? "zerud_event_info_0_header_running"
                                                        : "zerud_event_info_0_header_announcement"));
    _timerWidget->StartTimer(
        [target = data.TargetTime] { return Truncate((target - DizaTime::UtcNow()).TotalSeconds()); }, true);
}

}  // namespace Diza
