#pragma once
#include "engine/ui/UIButton.h"
#include "features/alliance/members/AllianceMemberListItemView.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

class ITooltipManager;

struct AllianceMainViewData {
    std::string AllianceId, AllianceName;
    bool AmIAllianceLeader = false;
    int CurrentMembers = 0;
    int MaxAllowedMembers = 0;
    Ptr<ParsedAllianceRaidData> AllianceRaidData;
    Ref<engine::SceneObject> CrestPrefab;
    AllianceRowTemplates MemberListItemPrefabs, AllianceRankListItemPrefabs;
    Ref<AllianceMemberListItemView> ApplicationsMemberListItemPrefabs;
};

/// The tab of the applications. Only the leader can open it.
struct AllianceViewTab {
    Ref<engine::UIButton> Button;
    Ref<engine::SceneObject> DisabledState;
    Ref<engine::SceneObject> InActiveIconTransform;  // shown to members who can't open the tab

    FIELDS(Button, DisabledState, InActiveIconTransform)
};

/// The view of the player's own alliance. It reports which list is selected, and receives the rows.
class AllianceMainView final : public AUITableViewCellSource {
public:
    enum class AllianceTab { Members, Ranking, Applications, RankingPvP, RankingSeasonPvP };

    Event<> OnClose, OnEditAllianceInfoClicked, OnMembersClicked, OnRaidClicked;
    Event<> OnAllianceRankClicked, OnAlliancePvPRankClicked, OnAllianceSeasonPvPRankClicked;
    /// The argument is the alliance's id. Also raised while the tab is disabled.
    Event<const std::string&> OnApplicationsClicked;
    Event<const std::string&, AllianceTab> OnShowPlayerOrAllianceProfile;

    /// Starts with the list of members. If the view is on show already, it keeps its tab.
    void Initialize(AllianceMainViewData viewData);
    void Show();
    void Hide() { Object().SetActive(false); }
    AllianceTab SelectedTab() const { return _selectedTab; }
    bool IsRankingSelected() const;

    void RefreshScrollViewData(std::vector<AllianceMemberViewData> data);
    void UpdateMemberCount(int currentAmount, int maxAmount);
    void UpdateRequestTab(bool isEnabled);
    void ShowRaidButton(bool show) { raidTabButton->SetActive(show); }
    void ShowTooltipOnRequestTab(ITooltipManager& tooltipManagerDown, std::string localizedTooltipText);

    int GetNumCells() override { return static_cast<int>(_rows.size()); }
    float GetHeightForCellAtIndex(int index) override;
    std::string GetIdForCellAtIndex(int index) override { return _rows.at(index).Id; }
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& table, int index) override;

    void SelectMembers() { Select(AllianceTab::Members, OnMembersClicked); }
    void SelectRanking() { Select(AllianceTab::Ranking, OnAllianceRankClicked); }
    void SelectRankingPvP() { Select(AllianceTab::RankingPvP, OnAlliancePvPRankClicked); }
    void SelectRankingSeasonPvP() { Select(AllianceTab::RankingSeasonPvP, OnAllianceSeasonPvPRankClicked); }
    void SelectApplications();
    void OnRaidTapped() { OnRaidClicked.Raise(); }
    void OnEditTapped() { OnEditAllianceInfoClicked.Raise(); }
    void OnCloseTapped();

    FIELDS_OF(AUITableViewCellSource, allianceNamelabel, crestTransform, memberCountLabel, membersModeTabButton,
              rankingsModeTabButton, raidTabButton, membersTabButton, rankingTabButton, rankingPvPTabButton,
              rankingSeasonPvPTabButton, requestTab, noApplicationsHint, feast, freePlacesLabel, scrollView)
    ACTIONS(SelectMembers, SelectRanking, SelectRankingPvP, SelectRankingSeasonPvP, SelectApplications, OnRaidTapped,
            OnEditTapped, OnCloseTapped)

private:
    void Select(AllianceTab tab, const Event<>& selected);
    /// Clears the list, and shows the tabs for members or those for rankings.
    void SwitchTo(AllianceTab tab);
    /// The table of the hall fills the page below a short list.
    void ShowFeast();
    void OnRowTapped(const std::string& id) { OnShowPlayerOrAllianceProfile.Raise(id, _selectedTab); }

    Ref<engine::UILabel> allianceNamelabel, memberCountLabel;
    Ref<engine::SceneObject> crestTransform, membersModeTabButton, rankingsModeTabButton, raidTabButton;
    Ref<engine::UIButton> membersTabButton, rankingTabButton, rankingPvPTabButton, rankingSeasonPvPTabButton;
    AllianceViewTab requestTab;
    Ref<engine::SceneObject> noApplicationsHint, feast;
    Ref<engine::UILabel> freePlacesLabel;
    Ref<UIScrollTableView> scrollView;

    AllianceMainViewData _viewData;
    AllianceTab _selectedTab = AllianceTab::Members;
    std::vector<AllianceMemberViewData> _rows;
    bool _showRequestTab = false;
};

}  // namespace Diza
