#pragma once

#include "features/briefing/missions/NormalBattleBriefingWidget.h"

namespace engine {
class UIButton;
}

namespace Diza {

class GameModel;
class IAutoFitTooltipManager;
class IFeatureController;
class IMissionPresenter;
class IPopupFactory;

/// The briefing of another player's army.
class PVPBattleBriefingWidget final : public NormalBattleBriefingWidget {
public:
    void Inject(IFeatureController& features, const GameModel& gameModel, IPopupFactory& popups,
                Ptr<IAutoFitTooltipManager> tooltips);

    void Show(Ptr<IMissionPresenter> mission, bool showDifficulty) override;

    Ref<engine::UILabel> NameLabel, ScoreLabel, PointsLabel, BattleCountLabel;
    Ref<engine::UIButton> BattleCountInfoButton, PvpPlayerInfoButton;

    FIELDS_OF(NormalBattleBriefingWidget, NameLabel, ScoreLabel, PointsLabel, BattleCountLabel, BattleCountInfoButton,
              PvpPlayerInfoButton)

private:
    void ShowRatedBattles();

    Ref<IFeatureController> _features;
    Ref<const GameModel> _gameModel;
    Ref<IPopupFactory> _popups;
    Ptr<IAutoFitTooltipManager> _tooltips;
};

}  // namespace Diza
