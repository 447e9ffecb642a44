#include "features/briefing/missions/PVPBattleBriefingWidget.h"
#include "engine/ui/UIButton.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/rewards/seasons/ratedBattles.h"
#include "model/state/ParsedSeasonState.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/tooltips/AutoFitTooltipManager.h"

namespace Diza {

void PVPBattleBriefingWidget::Show(Ptr<IMissionPresenter> mission, bool showDifficulty) {
    NormalBattleBriefingWidget::Show(mission, showDifficulty);
    NameLabel->SetText(engine::UILabel::Escape(mission->EnemyPVPName()));
    ScoreLabel->SetText(std::to_string(Truncate(RoundHalfEven(mission->EnemyArmyScore()))));
    PointsLabel->SetText(std::to_string(mission->EnemyPVPPoints()));
    if (!PvpPlayerInfoButton) return;
    PvpPlayerInfoButton->clicks.Replace(this, [this, mission] {
        const std::string foe = mission->EnemyPVPid();
        const auto profile = _popups->ShowPlayerProfile(foe, mission->EnemyPVPName(), mission->EnemyPVPPoints());
        profile->KeepWhile(
            [self = Ref(this), foe] { return self && self->Mission() && self->Mission()->EnemyPVPid() == foe; });
    });
    _ratedBattles = FollowRatedBattles(*this, *_leaderboards, *_tooltips, *BattleCountLabel, *BattleCountInfoButton);
}

bool PVPBattleBriefingWidget::IsRated() const {
    const auto last = _leaderboards->CurrentSeason();
    if (last && !last->IsSeasonActive()) return false;  // the next one has yet to begin
    const auto season = _leaderboards->SeasonWithBattleCount();
    return !season || season->RatedBattles() < season->maxBattles;
}

}  // namespace Diza
