#include "features/alliance/quests/screen/AllianceQuestMainView.h"
#include "foundation/logging/CoreLogger.h"

namespace Diza {

void AllianceQuestMainView::Initialize(AllianceQuestMainViewData viewData) {
    _viewData = std::move(viewData);
    _memberTable->SetCellSourceDelegate(this);
    const bool isActive = _viewData->SeasonActive;
    _seasonActiveTimeLabel->Object().SetActive(isActive);
    _seasonInactiveTimeLabel->Object().SetActive(!isActive);
    SelectTab(isActive ? AllianceQuestTab::Quests : AllianceQuestTab::Members);
    isActive ? UpdateQuestList(_viewData->TaskSubviewData) : UpdateMemberList();
}

void AllianceQuestMainView::SelectTab(AllianceQuestTab tab) {
    const bool showsQuests = tab == AllianceQuestTab::Quests;
    _questsTab.ActiveState->SetActive(showsQuests);
    _membersTab.ActiveState->SetActive(!showsQuests);
    _memberContainer->SetActive(!showsQuests);
    _questCardContainer->SetActive(showsQuests && _viewData->SeasonActive);
    _seasonInactiveQuestLabel->Object().SetActive(showsQuests && !_viewData->SeasonActive);
}

int AllianceQuestMainView::GetNumCells() {
    if (_viewData) return static_cast<int>(_viewData->AllianceMembers.size());
    CoreLogger::Error(LoggerDavorudad::Davorudad_AllianceQuest,
                      "AllianceQuestMainView GetNumCells called without view data.");
    return 0;
}

float AllianceQuestMainView::GetHeightForCellAtIndex(int) {
    if (!_viewData || _viewData->AllianceMemberPrefabs.empty()) return 0;
    return static_cast<float>(_viewData->AllianceMemberPrefabs.front()->Widget()->Height());
}

AllianceMemberListItemView* AllianceQuestMainView::CreateCell(int index) {
    constexpr int ranksWithOwnLook = 3;
    const std::string identifier = "AllianceQuest" + std::to_string(std::min(index, GetNumCells() - 1));
    auto* row = dynamic_cast<AllianceMemberListItemView*>(_memberTable->DequeueCellWithReuseIdentifier(identifier));
    if (!row) {
        row = engine::Instantiate(At(_viewData->AllianceMemberPrefabs, std::min(index, ranksWithOwnLook)).Get());
        row->OnClick.Add(this, &AllianceQuestMainView::OnMemberClicked);
    }
    row->Initialize(At(_viewData->AllianceMembers, index), index, identifier);
    return row;
}

}  // namespace Diza
