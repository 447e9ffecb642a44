#include "features/alliance/screens/AllianceMainView.h"
#include "engine/layout/LayoutBox.h"
#include "features/alliance/crests/CrestStorage.h"
#include "features/alliance/screens/allianceLooks.h"
#include "foundation/StringUtils.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/plainLine.h"
#include "ui/widgets/tabs.h"

namespace Diza {

void AllianceMainView::Initialize(AllianceMainViewData viewData) {
    _viewData = std::move(viewData);
    allianceNamelabel->SetText(PlainName(_viewData.AllianceName));
    ShowCrest(*crestTransform, _viewData.CrestPrefab);
    UpdateMemberCount(_viewData.CurrentMembers, _viewData.MaxAllowedMembers);
    if (!Object().IsActive()) SwitchTo(AllianceTab::Members);
}

void AllianceMainView::Show() {
    Object().SetActive(true);
    engine::LayoutBox::Refresh(Object());
    UpdateRequestTab(_viewData.AmIAllianceLeader);
}

void AllianceMainView::OnCloseTapped() {
    Hide();
    OnClose.Raise();
}

void AllianceMainView::RefreshScrollViewData(std::vector<AllianceMemberViewData> data) {
    const bool isRefilled = !_rows.empty();  // another tab begins without rows
    _rows = std::move(data);
    noApplicationsHint->SetActive(_rows.empty() && _selectedTab == AllianceTab::Applications);
    scrollView->Reload(isRefilled);
    ShowFeast();
}

void AllianceMainView::ShowFeast() {
    constexpr size_t RowsAbove = 6;
    feast->SetActive(_rows.size() <= RowsAbove);
    const int free = _viewData.MaxAllowedMembers - _viewData.CurrentMembers;
    SetActiveOf(freePlacesLabel, _selectedTab == AllianceTab::Members && !_rows.empty() && free > 0);
    freePlacesLabel->SetText(Localized("alliance_main_free_places", free));
}

void AllianceMainView::UpdateMemberCount(int currentAmount, int maxAmount) {
    _viewData.CurrentMembers = currentAmount;
    _viewData.MaxAllowedMembers = maxAmount;
    memberCountLabel->SetText(StringUtils::SafeFormat("{0} / {1}", currentAmount, maxAmount));
    ShowFeast();
}

void AllianceMainView::UpdateRequestTab(bool isEnabled) {
    _showRequestTab = isEnabled;
    requestTab.Button->SetState(isEnabled ? engine::UIButtonState::Normal : engine::UIButtonState::Disabled, true);
    requestTab.DisabledState->SetActive(!isEnabled);
}

void AllianceMainView::ShowTooltipOnRequestTab(ITooltipManager& tooltipManagerDown, std::string localizedTooltipText) {
    tooltipManagerDown.CreateTooltipIfNecessary(std::move(localizedTooltipText),
                                                requestTab.InActiveIconTransform->Transform().Position(), "");
}

bool AllianceMainView::IsRankingSelected() const {
    return _selectedTab != AllianceTab::Members && _selectedTab != AllianceTab::Applications;
}

void AllianceMainView::Select(AllianceTab tab, const Event<>& selected) {
    if (tab == _selectedTab) return;
    SwitchTo(tab);
    selected.Raise();
}

void AllianceMainView::SelectApplications() {
    if (_selectedTab == AllianceTab::Applications) return;
    if (_showRequestTab) SwitchTo(AllianceTab::Applications);
    UpdateRequestTab(_showRequestTab);  // The tap has reset the colour of a disabled tab.
    OnApplicationsClicked.Raise(_viewData.AllianceId);
}

void AllianceMainView::SwitchTo(AllianceTab tab) {
    using enum AllianceTab;
    _selectedTab = tab;
    RefreshScrollViewData({});
    noApplicationsHint->SetActive(false);

    const bool ranks = IsRankingSelected();
    membersModeTabButton->SetActive(ranks);
    rankingsModeTabButton->SetActive(!ranks);
    for (const auto& [which, button, isShown] : {std::tuple{Members, membersTabButton, !ranks},
                                                 {Applications, requestTab.Button, !ranks},
                                                 {Ranking, rankingTabButton, ranks},
                                                 {RankingPvP, rankingPvPTabButton, ranks},
                                                 {RankingSeasonPvP, rankingSeasonPvPTabButton, ranks}}) {
        SetActiveOf(button, isShown);
        ShowAsChosen(*button, which == tab, OptionLook);
    }
}

float AllianceMainView::GetHeightForCellAtIndex(int) {
    return static_cast<float>(_viewData.MemberListItemPrefabs.at(0)->Widget()->Height());
}

IUITableViewCell* AllianceMainView::GetCellAtIndex(UIScrollTableView& table, int index) {
    Ref<AllianceMemberListItemView> source = _viewData.ApplicationsMemberListItemPrefabs;
    std::string reuseId = "Applications";
    if (_selectedTab != AllianceTab::Applications) {
        const bool ranks = IsRankingSelected();
        const size_t place = std::min<size_t>(index, _viewData.MemberListItemPrefabs.size() - 1);
        source = (ranks ? _viewData.AllianceRankListItemPrefabs : _viewData.MemberListItemPrefabs).at(place);
        reuseId = (ranks ? "Ranking" : "Members") + std::to_string(place);
    }
    auto* row = dynamic_cast<AllianceMemberListItemView*>(table.DequeueCellWithReuseIdentifier(reuseId));
    if (!row) {
        row = engine::Instantiate(&*source);
        row->OnClick.Add(this, &AllianceMainView::OnRowTapped);
    }
    row->Initialize(_rows.at(index), index, reuseId);
    return row;
}

}  // namespace Diza
