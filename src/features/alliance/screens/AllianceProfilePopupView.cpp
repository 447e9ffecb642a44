#include "features/alliance/screens/AllianceProfilePopupView.h"
#include "engine/layout/LayoutBox.h"
#include "features/alliance/screens/allianceLooks.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/Follow.h"
#include "ui/utils/plainLine.h"

namespace Diza {

void AllianceProfilePopupView::Initialize(AllianceProfileViewData viewData) {
    _viewData = std::move(viewData);
    nameLabel->SetText(PlainName(_viewData.AllianceName));
    tagLabel->SetText(AllianceTagText(_viewData.AllianceTag));
    rankLabel->SetText(AllianceRankText(_viewData.AllianceRank));
    descriptionLabel->SetText(PlainLine(_viewData.AllianceDescription, 200));
    allianceArmyPowerLabel->SetText(StringUtils::ArmyScoreToString(_viewData.AllianceArmyPower));
    memberCountLabel->SetText(StringUtils::SafeFormat("{0}/{1}", _viewData.MemberCount, _viewData.MaxMemberCount));
    _questPoints = Follow(
        this, [this] { return _viewData.QuestPointsNow(); },
        [this](int points) { questPointsLabel->SetText(std::to_string(points)); });
    ShowAllianceStatus(*allianceStatusLabel, *allianceStatusSprite, _viewData.Status, _viewData.IsFull());
    SetVfxSortOrder(ShowCrest(*allianceCrestContainer, _viewData.CrestPrefab, 0.75f), _viewData.CrestVfxSortOrder);
    _hasApplied = Follow(
        this, [this] { return _viewData.AppliedUntil > DizaTime::UtcNowUnix(); },
        &AllianceProfilePopupView::ShowButtons);
}

void AllianceProfilePopupView::ShowButtons(bool hasApplied) {
    const bool isCandidate =
        _viewData.AllianceProfileFor != AllianceProfile::Rank && !_viewData.IsOwnAlliance && !_viewData.IsFull();
    joinButton->SetActive(isCandidate && _viewData.Status == EAllianceStatus::open);
    applyButton->SetActive(isCandidate && !hasApplied && _viewData.Status == EAllianceStatus::application);
    appliedHint->SetActive(isCandidate && hasApplied);
    leaveButton->SetActive(_viewData.IsOwnAlliance);
    impeachButton->SetActive(_viewData.IsOwnAlliance);
}

void AllianceProfilePopupView::Show() {
    const bool isRefilled = Object().IsActive();
    Object().SetActive(true);
    engine::LayoutBox::Refresh(Object());
    scrollView->Reload(isRefilled);
}

float AllianceProfilePopupView::GetHeightForCellAtIndex(int) {
    const AllianceRowTemplates& templates = _viewData.MemberListItemPrefabs;
    return templates.empty() ? 0 : static_cast<float>(templates.front()->Widget()->Height());
}

IUITableViewCell* AllianceProfilePopupView::GetCellAtIndex(UIScrollTableView& table, int index) {
    const AllianceRowTemplates& templates = _viewData.MemberListItemPrefabs;
    if (templates.empty()) {
        CoreLogger::Error(LoggerDavorudad::Davorudad_Alliance, "Alliance Profile Popup View has invalid viewdata");
        return nullptr;
    }
    const std::string reuseId = "AllianceMemberList" + std::to_string(index);
    auto* row = dynamic_cast<AllianceMemberListItemView*>(table.DequeueCellWithReuseIdentifier(reuseId));
    if (!row) {
        row = engine::Instantiate(&*templates[std::min<size_t>(index, templates.size() - 1)]);
        SetVfxSortOrder(row->Object(), _viewData.ListItemVfxSortOrder);
        row->OnClick.Add(this, &AllianceProfilePopupView::OnMemberTapped);
    }
    row->Initialize(_viewData.AllianceMembers.at(index), index, reuseId);
    return row;
}

}  // namespace Diza
