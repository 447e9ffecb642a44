#include "features/alliance/members/MemberProfileView.h"
#include "assets/templates/UiUtils.h"
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "features/rewards/rankings/profileParts.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/naming/MetaGameConstants.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/plainLine.h"

namespace Diza {

void MemberProfileView::Initialize(const MemberProfileViewData& viewData) {
    nameLabel->SetText(PlainName(viewData.PlayerName));
    allianceTagLabel->SetText(viewData.AllianceTag.empty() ? "-" : PlainLine(viewData.AllianceTag, 4));
    pointsLabel->SetText(viewData.PvpPoints);
    rankLabel->SetText(ProfileRankText(viewData.Rank, viewData.EstimatedRankBracket));
    armyScoreLabel->SetText(Localized(ARMY_SCORE_LOCALE) + " " + StringUtils::ArmyScoreToString(viewData.ArmyScore));
    const auto isNewSeason = [reset = viewData.QuestReset] { return reset != 0 && reset <= DizaTime::UtcNowUnix(); };
    _questSeason = Follow(this, isNewSeason, [this, medals = viewData.Medals](bool isNew) mutable {
        if (isNew) medals["Medal_QuestPoints"] = Make<ParsedResource>(ParsedResource{.stock = 0});
        ShowMedals(medals);
    });
    ShowProfilePortraits(*regimentsGrid, viewData.Regiments, [this]() -> ITooltipManager& { return *_tooltips; });
}

void MemberProfileView::ShowMedals(const OrderedMap<std::string, Ptr<ParsedResource>>& medals) {
    const auto& types = NamingConventions::MetaGameConstants::MedalTypes;
    for (size_t i = 0; i < std::min(types.size(), medalPrefabList.size()); ++i) {
        engine::SceneObject& object = *medalPrefabList[i];
        if (object.Name() != types[i]) {
            object.SetActive(false);
            continue;
        }
        const auto medal = medals.Get(types[i]);
        Ref(object.GetInChildren<engine::UILabel>(engine::Search::All))
            ->SetText(medal ? std::to_string(medal->stock) : "-");
    }
    medalsGrid->Reposition();
}

void MemberProfileView::Show() {
    Object().SetActive(true);
    regimentsScrollView->ResetPosition();
}

void MemberProfileView::Hide() {
    Object().SetActive(false);
    OnHide.Raise();
}

}  // namespace Diza
