#include "features/rewards/seasons/ratedBattles.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "model/state/ParsedSeasonState.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"

namespace Diza {

namespace {

std::string TextWithCount(const LeaderboardsController& leaderboards, const char* key) {
    const auto season = leaderboards.SeasonWithBattleCount();
    return season ? Localized(key, season->RatedBattles(), season->maxBattles) : std::string();
}

}  // namespace

std::string RatedBattlesText(const LeaderboardsController& leaderboards) {
    return TextWithCount(leaderboards, "worldmap_battlebriefing_pvp_daily_rated_battles");
}

Following FollowRatedBattles(engine::Component& view, const LeaderboardsController& leaderboards,
                             IAutoFitTooltipManager& tooltips, engine::UILabel& label, engine::UIButton& button) {
    button.clicks.Replace(&view, [&leaderboards, &button, &tooltips] {
        tooltips.CreateTooltip<std::string, PlainTextTooltipWidget>(
            TextWithCount(leaderboards, "worldmap_battlebriefing_pvp_daily_rated_battles_tooltip"), button.Transform());
    });
    return Follow(
        &view, [&leaderboards] { return RatedBattlesText(leaderboards); },
        [&label, &button](const std::string& count) {
            button.Object().Parent()->SetActive(!count.empty());
            label.SetText(count);
        });
}

}  // namespace Diza
