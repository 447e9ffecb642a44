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
    void Show(Ptr<IMissionPresenter> mission, bool showDifficulty) override;

    Ref<engine::UILabel> NameLabel, ScoreLabel, PointsLabel, BattleCountLabel;
    Ref<engine::UIButton> BattleCountInfoButton, PvpPlayerInfoButton;

    FIELDS_OF(NormalBattleBriefingWidget, NameLabel, ScoreLabel, PointsLabel, BattleCountLabel, BattleCountInfoButton,
              PvpPlayerInfoButton)

private:
    bool IsRated() const override;

    engine::Service<const LeaderboardsController> _leaderboards{this};
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<IAutoFitTooltipManager> _tooltips{this};
    Subscription _ratedBattles;
};

}  // namespace Diza
