#include "features/briefing/missions/islandBriefings.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "foundation/Pair.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/registries/GameConfig.h"
#include "model/state/PVSEMetaDataBattle.h"
#include "model/state/ParsedTransientState.h"
#include "ui/cards/portraits/RegimentPreviewPortraitWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/tooltips/contents/briefingTooltipPresenters.h"
#include "ui/tooltips/contents/enemyTooltipPresenters.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

void BattleMissionPreviewWidget::ShowPreview(Ptr<PVSEMetaDataBattle> preview, int index) {
    _battlePreview = preview;
    const int ownRegiments = static_cast<int>(_regiments->GetPlayerRegiments().size());
    const int players = std::min(
        {preview->spawnPointSetData->playerSpawnPointCount, ownRegiments, _gameConfig->MaxUnitsToBringByPlayer()});
    const int enemies =
        std::min(preview->spawnPointSetData->aiSpawnPointCount, static_cast<int>(preview->regiments.size()));
    regimentInfoLabel->SetText(Localized("Battle_UnitAmountDisplay", players, enemies));
    titleLabel->SetText(Localized("BrigandIsland_Assault_BattleTitle", index + 1));

    ShowEnemies();
    _showDifficulty = !preview->IsBossBattle();
    FitPanelToPortraits();
    UpdateDifficultyIndicators();
}

void BattleMissionPreviewWidget::ShowEnemies() {
    const auto& regiments = _battlePreview->regiments;
    while (_enemyPortraits.size() < regiments.size())
        _enemyPortraits.push_back(
            UiUtils::ResourcesManager().GetInstance<RegimentPreviewPortraitWidget>(portraitTable->Object(), Vec3{}));

    for (size_t i = 0; i < _enemyPortraits.size(); ++i) {
        const auto portrait = _enemyPortraits[i].As<RegimentPreviewPortraitWidget>();
        SetActiveOf(portrait, i < regiments.size());
        if (i >= regiments.size()) continue;
        portrait->Show(regiments[i], EnemyOptions);
        portrait->LookLikeEnemy();
        portrait->Get<engine::UIButton>()->clicks.Replace(this, [this, portrait, regiment = regiments[i]] {
            const Ptr<IBattleBriefingRegimentPresenter> enemy =
                Make<BattleBriefingRegimentPreviewPresenter>(*regiment, *portrait->RudavudRegiment);
            _screenServices->TooltipManager()->CreateTooltipIfNecessary(enemy, portrait->Transform().Position());
        });
    }
    if (portraitTable->MaxPerLine() > 0)  // a card shows two lines, as even as possible
        portraitTable->SetMaxPerLine(static_cast<int>(regiments.size() + 1) / 2);
    portraitTable->Reposition();
}

int BattleMissionPreviewWidget::MissionDifficulty() const {
    std::vector<double> scores;
    for (const auto& regiment : _presenter->GetUnlockedPlayerRegiments()) scores.push_back(regiment->RegimentScore());
    std::ranges::sort(scores, std::greater{});
    scores.resize(std::max(_battlePreview->spawnPointSetData->playerSpawnPointCount, 0));

    double own = 0, enemy = 0;
    for (const double score : scores) own += score;
    for (const auto& regiment : _battlePreview->regiments) enemy += regiment->regimentScore;
    return _presenter->CalculateSkullRating(own == 0 ? 0 : enemy / own);
}

void BattleMissionPreviewWidget::ShowUnLockLabel(bool won, int prevIndex) {
    if (!UnlockLabel) return;
    UnlockLabel->SetText(won ? Localized("BrigandIsland_Assault_WonBattle")
                             : Localized("BrigandIsland_Assault_UnlockBattle", prevIndex));
    UnlockLabel->SetColor(won ? CompletedColor : NotCompletedColor);
}

void BattleMissionPreviewWidget::MoveTooltip(Vec2) {
    if (BriefingArrow) FitPanelToPortraits();
}

void BattleMissionTooltipWidget::MoveTooltip(Vec2) {
    if (BriefingArrow) FitPanelToPortraits();
}

void BattleMissionTooltipWidget::UpdateTitle() {
    titleLabel->SetText(Localized("BrigandIsland_Assault_BattleTitle", _battleIndex + 1));
}

}  // namespace Diza
