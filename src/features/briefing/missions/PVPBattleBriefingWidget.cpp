#include "features/briefing/missions/PVPBattleBriefingWidget.h"
#include "engine/ui/UIButton.h"
#include "foundation/Pair.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"
#include "model/GameModel.h"
#include "model/state/ParsedSeasonState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/pvpRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

Ptr<ParsedSeasonState> CurrentSeasonOf(const UserModel& player) {
    const auto leaderboard = player.State()->leaderboard;
    if (!leaderboard || !leaderboard->global) return nullptr;
    return leaderboard->global->seasons.Get(leaderboard->global->currentSeason);
}

}  // namespace

void PVPBattleBriefingWidget::Inject(IFeatureController& features, const GameModel& gameModel, IPopupFactory& popups,
                                     Ptr<IAutoFitTooltipManager> tooltips) {
    _features = features;
    _gameModel = gameModel;
    _popups = popups;
    _tooltips = std::move(tooltips);
}

void PVPBattleBriefingWidget::Show(Ptr<IMissionPresenter> mission, bool showDifficulty) {
    NormalBattleBriefingWidget::Show(mission, showDifficulty);
    NameLabel->SetText(engine::UILabel::Escape(mission->EnemyPVPName()));
    ScoreLabel->SetText(std::to_string(Truncate(RoundHalfEven(mission->EnemyArmyScore()))));
    PointsLabel->SetText(std::to_string(mission->EnemyPVPPoints()));
    if (!PvpPlayerInfoButton) return;
    PvpPlayerInfoButton->clicks.Replace(this, [this, mission] {
        _popups->ShowPlayerProfile(mission->EnemyPVPid(), mission->EnemyPVPName(), mission->EnemyPVPPoints());
    });
    ShowRatedBattles();
}

void PVPBattleBriefingWidget::ShowRatedBattles() {
    const Ptr<ParsedSeasonState> season = CurrentSeasonOf(_gameModel->User());
    if (!season || !_features->IsFeatureUnlocked(FeatureType::PVPBattleCount)) {
        SetActiveOf(BattleCountLabel, false);
        BattleCountInfoButton->Object().Parent()->SetActive(false);
        return;
    }
    const int rated = static_cast<int>(
        std::ranges::count_if(season->awardedBattles, [](const auto& battle) { return battle->isValidForRanking; }));
    BattleCountLabel->SetText(Localized("worldmap_battlebriefing_pvp_daily_rated_battles", rated, season->maxBattles));
    const std::string explanation =
        Localized("worldmap_battlebriefing_pvp_daily_rated_battles_tooltip", rated, season->maxBattles);
    BattleCountInfoButton->clicks.Replace(this, [this, explanation] {
        _tooltips->CreateTooltip<std::string, PlainTextTooltipWidget>(explanation, BattleCountInfoButton->Transform());
    });
}

}  // namespace Diza
