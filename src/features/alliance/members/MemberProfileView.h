#pragma once
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIScrollView.h"
#include "features/alliance/members/MemberProfileAdminPanel.h"

namespace Diza {

/// The popup with the rank, army and medals of a member or an applicant.
class MemberProfileView final : public engine::Component {
public:
    static constexpr const char* ARMY_SCORE_LOCALE = "playerProfile_army_score";

    Ref<MemberProfileAdminPanel> adminPanel;
    Event<> OnHide;

    void Initialize(const MemberProfileViewData& viewData);
    void SetTooltipManager(Ptr<ITooltipManager> tooltipManagerDown) { _tooltips = std::move(tooltipManagerDown); }
    void Show();
    void Hide();

    FIELDS(adminPanel, nameLabel, allianceTagLabel, pointsLabel, rankLabel, armyScoreLabel, regimentsGrid,
           regimentsScrollView, medalsGrid, medalPrefabList)
    ACTIONS(Hide)

private:
    void ShowMedals(const OrderedMap<std::string, Ptr<ParsedResource>>& medals);

    Ref<engine::UILabel> nameLabel, allianceTagLabel, pointsLabel, rankLabel, armyScoreLabel;
    Ref<engine::UIGrid> regimentsGrid, medalsGrid;
    Ref<engine::UIScrollView> regimentsScrollView;
    std::vector<Ref<engine::SceneObject>> medalPrefabList;  // names and order are those of the medal types
    Ptr<ITooltipManager> _tooltips;
    Subscription _questSeason;
};

}  // namespace Diza
