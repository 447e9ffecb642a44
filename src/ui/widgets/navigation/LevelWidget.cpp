#include "ui/widgets/navigation/LevelWidget.h"
#include "frame/Follow.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/economyRecords.h"
#include "model/modelSignals.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/regiments/regimentSignals.h"
#include "model/signals/shopSignals.h"
#include "model/state/ParsedUserState.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

namespace {

/// Returns the experience at which a level begins, or nothing for a level that the configuration doesn't have.
std::optional<int> XpOfPlayerLevel(const GameModel& model, int level) {
    for (const auto& entry : model.Config().ConfigFile()->vorgauntLevels)
        if (entry->level == level) return entry->xp;
    return std::nullopt;
}

}  // namespace

std::string LevelToolTipVO::XpText() const {
    return CurrentLevel == MaxLevel ? std::to_string(CurrentXp) : Format("{0}/{1}", {CurrentXp, NextLevelXp});
}

void LevelWidget::Init() {
    ToolTipButton->clicks.Replace(this, &LevelWidget::OnToolTipButtonClicked);
    Follow(
        this, [this] { return std::pair(RegimentHelper::GetVorgauntLevel(), Experience()); }, &LevelWidget::Refresh);
    _signals->Subscribe<RegimentUpgradeSuccessfullSignal>(this, &LevelWidget::OnRegimentUpgrade);
    _signals->Subscribe<PurchaseSuccessFeedbackFinishedSignal>(this, &LevelWidget::OnRegimentUpgrade);
    _signals->Subscribe<RegimentUnlockedSignal>(this, &LevelWidget::OnRegimentUpgrade);
}

int LevelWidget::Experience() const { return _gameModel->User().State()->player->vorgauntXp; }

void LevelWidget::Refresh() {
    _shown.CurrentLevel = RegimentHelper::GetVorgauntLevel();
    _shown.MaxLevel = RegimentHelper::GetMaxVorgauntLevel();
    _shown.CurrentXp = Experience();
    _shown.NextLevelXp = XpOfPlayerLevel(*_gameModel, _shown.CurrentLevel + 1)
                             .value_or(XpOfPlayerLevel(*_gameModel, _shown.MaxLevel).value_or(0));

    LevelLabel->SetText(std::to_string(_shown.CurrentLevel));
    ProgressLabel->SetText(_shown.XpText());
    const int begin = XpOfPlayerLevel(*_gameModel, _shown.CurrentLevel).value_or(0);
    const int span = _shown.NextLevelXp - begin;
    ProgressSlider->SetValue(
        IsMaxedLevel() || span <= 0 ? 1 : static_cast<float>(_shown.CurrentXp - begin) / static_cast<float>(span));
}

void LevelWidget::OnRegimentUpgrade() {
    if (!LevelEffect || _levels->CurrentVorgauntLevel > _levels->PreviousVorgauntLevel)
        return;  // a new level has its own popup
    LevelEffect->Object().SetActive(true);
    LevelEffect->Play();
}

void LevelWidget::OnToolTipButtonClicked() {
    _screenServices->TooltipManager()->CreateTooltipIfNecessary(_shown, ToolTipButton->Transform().Position());
}

void LevelToolTipWidget::Show(const LevelToolTipVO& vo) {
    Enable();
    Title->SetText(Localized(vo.TitleKey));
    FirstDescription->SetText(Localized(vo.FirstDescriptionKey));
    SecondDescription->SetText(Localized(vo.SecondDescriptionKey));
    AccountLevel->SetText(Format("({0}/{1})", {vo.CurrentLevel, vo.MaxLevel}));
    AccountXp->SetText(vo.XpText());
}

void VorgauntLevelToolTipWidget::Show(std::string_view titleKey, std::string_view descKey) {
    Title->SetText(Localized(titleKey));
    Description->SetText(Localized(descKey));
}

}  // namespace Diza
