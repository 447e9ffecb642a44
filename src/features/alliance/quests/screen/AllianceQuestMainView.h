#pragma once
#include "engine/ui/UIButton.h"
#include "features/alliance/members/AllianceMemberListItemView.h"
#include "features/alliance/quests/cards/AllianceQuestTaskSubview.h"
#include "features/alliance/quests/progress/AllianceQuestProgressView.h"

namespace Diza {

enum class AllianceQuestTab { Quests, Members };
ENUM_NAMES(AllianceQuestTab, Quests, Members)

struct AllianceQuestViewTab {
    Ref<engine::UIButton> Button;
    Ref<engine::SceneObject> ActiveState;

    FIELDS(Button, ActiveState)
};

struct AllianceQuestMainViewData {
    int FinishedQuestAmount = 0;
    int MaximumQuestAmount = 3;
    int LastWeekDayOfSeason = 0;
    int QuestRerollCost = 0;
    DateTime NextSpawn, NextReset;
    bool SeasonActive = false;
    std::vector<AllianceMemberViewData> AllianceMembers;
    AllianceRowTemplates AllianceMemberPrefabs;
    AllianceQuestTaskSubviewData TaskSubviewData;
};

/// The frame of the quest screen. It shows the season's timer and progress, above a tab with quests and one with ranked
/// members.
class AllianceQuestMainView final : public AUITableViewCellSource, public IView<AllianceQuestMainViewData> {
public:
    Event<> OnClose, OnQuestsClicked, OnMembersClicked;
    Event<const std::string&> OnShowPlayerProfile;

    /// Selects the tab of quests, or that of members outside a season.
    void Initialize(AllianceQuestMainViewData viewData) override;
    engine::Transform& Transform() const override { return Component::Transform(); }
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }
    void SelectTab(AllianceQuestTab tab);
    void UpdateQuestList(AllianceQuestTaskSubviewData data) { _taskSubview->Initialize(std::move(data)); }
    void UpdateMemberList() { _memberTable->Reload(true); }
    void SetTimerLabel(std::string text) { _seasonTimerLabel->SetText(std::move(text)); }

    AllianceQuestTaskSubview& TaskSubview() const { return *_taskSubview; }
    AllianceQuestProgressView& ProgressView() const { return *_progressView; }

    int GetNumCells() override;
    float GetHeightForCellAtIndex(int index) override;
    std::string GetIdForCellAtIndex(int index) override { return _viewData->AllianceMembers.at(index).Id; }
    IUITableViewCell* GetCellAtIndex(UIScrollTableView&, int index) override { return CreateCell(index); }

    void OnCloseButton() { OnClose.Raise(); }
    void OnQuestsTab() { OnQuestsClicked.Raise(); }
    void OnMembersTab() { OnMembersClicked.Raise(); }

    FIELDS_OF(AUITableViewCellSource, _seasonActiveTimeLabel, _seasonInactiveTimeLabel, _seasonInactiveQuestLabel,
              _seasonTimerLabel, _questCardContainer, _memberContainer, _memberTable, _taskSubview, _progressView,
              _questsTab, _membersTab)
    ACTIONS(OnCloseButton, OnQuestsTab, OnMembersTab)

private:
    AllianceMemberListItemView* CreateCell(int index);
    void OnMemberClicked(const std::string& playerId) { OnShowPlayerProfile.Raise(playerId); }

    Ref<engine::UILabel> _seasonActiveTimeLabel, _seasonInactiveTimeLabel, _seasonInactiveQuestLabel, _seasonTimerLabel;
    Ref<engine::SceneObject> _questCardContainer, _memberContainer;
    Ref<UIScrollTableView> _memberTable;
    Ref<AllianceQuestTaskSubview> _taskSubview;
    Ref<AllianceQuestProgressView> _progressView;
    AllianceQuestViewTab _questsTab, _membersTab;
    std::optional<AllianceQuestMainViewData> _viewData;
};

}  // namespace Diza
