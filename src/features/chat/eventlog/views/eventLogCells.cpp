#include "features/chat/eventlog/views/eventLogCells.h"
#include "engine/scene/SceneObject.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/skulls.h"

namespace Diza {

void EventLogItemView::Initialize(Ptr<EventLogItemViewData> row) {
    // Only this cell's binding is removed, because another cell may show the same row by now.
    if (_row) _row->Seen.UnBind(this, &EventLogItemView::UpdateSeenFlag);
    _row = std::move(row);
    _row->Seen.Bind(this, &EventLogItemView::UpdateSeenFlag, true);
    _eventTypeIcon->SetSpriteName(_row->IconName);
    _description->SetText(_row->Description);
    _age = Follow(this, &EventLogItemView::Age, [this](const std::string& age) { _timeLabel->SetText(age); });
    OnContextUpdate();
}

std::string EventLogItemView::Age() const {
    const int since = _row->TimeStamp;  // 0 for a ship that is always on sale
    return since > 0 ? StringUtils::GetEventLogFormatTime(DizaTime::UtcNowUnix() - since) : "";
}

void PvPItemView::OnContextUpdate() {
    const PvPDataContext& row = *Data().As<PvPDataContext>();
    _defeatedPlayerName->SetText(row.Description);
    _defeatedPlayerName->Object().SetActive(row.Defeated);
    _difficultyTable->SetActive(!row.Defeated);
    _description->Object().SetActive(!row.Defeated);
    _noticeIndicator->Object().SetActive(!row.Defeated);
    if (row.Defeated) _eventTypeIcon->SetSpriteName("AllianceIndicator_accept");
    ShowSkulls(_difficultyIndicators, row.SkullRating, [this](engine::UISprite& skull, bool counts) {
        skull.SetColor(counts ? Color::White : _inactiveSkullColor);
    });
}

void AllianceItemView::OnContextUpdate() {
    const AllianceViewDataContext& row = *Data().As<AllianceViewDataContext>();
    _actionLabel->SetColor(row.ActionColor);
    _actionLabel->SetText(row.ActionLocalizeKey.empty() ? "" : Localized(row.ActionLocalizeKey));
    // A single text is centred in the row.
    SetActiveOf(_description, !row.Description.empty());
    SetActiveOf(_actionLabel, !row.ActionLocalizeKey.empty());
}

void PvEItemView::OnContextUpdate() {
    const PvEViewDataContext& row = *Data().As<PvEViewDataContext>();
    const bool isBoss = row.SubType == ItemSubType::Boss;
    _eventTypeIcon->Object().SetActive(!isBoss);
    _bossIconSprite->Object().SetActive(isBoss);
    if (isBoss) _bossIconSprite->SetSpriteName(row.IconName);
    _actionLabel->SetText(Localized(row.ActionLocaKey));
}

}  // namespace Diza
