#pragma once

#include "features/briefing/missions/NormalBattleBriefingWidget.h"

namespace engine {
class UIButton;
}

namespace Diza {

class IAutoFitTooltipManager;
class IMissionPresenter;
class IPopupFactory;
class LeaderboardsController;

/// The briefing of another player's army.
class PVPBattleBriefingWidget final : public NormalBattleBriefingWidget {
public:
    void Inject(const LeaderboardsController& leaderboards, IPopupFactory& popups,
                Ptr<IAutoFitTooltipManager> tooltips);

    void Show(Ptr<IMissionPresenter> mission, bool showDifficulty) override;

    Ref<engine::UILabel> NameLabel, ScoreLabel, PointsLabel, BattleCountLabel;
    Ref<engine::UIButton> BattleCountInfoButton, PvpPlayerInfoButton;

    FIELDS_OF(NormalBattleBriefingWidget, NameLabel, ScoreLabel, PointsLabel, BattleCountLabel, BattleCountInfoButton,
              PvpPlayerInfoButton)

private:
    Ref<const LeaderboardsController> _leaderboards;
    Ref<IPopupFactory> _popups;
    Ptr<IAutoFitTooltipManager> _tooltips;
    Subscription _ratedBattles;
};

}  // namespace Diza
