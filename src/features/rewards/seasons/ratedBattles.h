#pragma once
#include "frame/Follow.h"

namespace engine {
class Component;
class UIButton;
class UILabel;
}  // namespace engine

namespace Diza {

class IAutoFitTooltipManager;
class LeaderboardsController;

/// Returns an empty text while the season's rated battles aren't counted.
std::string RatedBattlesText(const LeaderboardsController& leaderboards);

/// Keeps the number of rated battles on a view's label, and explains it at a tap on the button. Their row is hidden
/// while they aren't counted. The services must outlive the view.
Following FollowRatedBattles(engine::Component& view, const LeaderboardsController& leaderboards,
                             IAutoFitTooltipManager& tooltips, engine::UILabel& label, engine::UIButton& button);

}  // namespace Diza
