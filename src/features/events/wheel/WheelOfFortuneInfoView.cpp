#include "features/events/wheel/WheelOfFortuneInfoView.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "model/map/IEventService.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void WheelOfFortuneInfoView::OnStart() {
    _closeButton->clicks.Add(this, [this] { OnClose.Raise(); });
    Follow(this, &WheelOfFortuneInfoView::SecondsToStart, &WheelOfFortuneInfoView::ShowTimeToStart);
}

int WheelOfFortuneInfoView::SecondsToStart() const {
    constexpr auto Wheel = DavorudadEventType::dazerudEvent19;
    return _events->IsAnnouncementRunning(Wheel) ? _events->GetEventStartTime(Wheel) - DizaTime::UtcNowUnix() : 0;
}

void WheelOfFortuneInfoView::ShowTimeToStart(int seconds) {
    _timeToStart->Object().SetActive(seconds > 0);
    _timeToStart->SetText(Localized("wheel_info_start", StringUtils::TransformSecondsIntoTimeString2(seconds)));
}

}  // namespace Diza
