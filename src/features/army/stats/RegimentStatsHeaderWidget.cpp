#include "features/army/stats/RegimentStatsHeaderWidget.h"
#include "base/Random.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/portraits/BattleRegimentPresenter.h"
#include "battle/ui/states/IUnit.h"
#include "meta/forge/IUltraProgressionMediator.h"
#include "model/missions/APlayableMission.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/UIElementsHelper.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

namespace {

constexpr std::string_view ExperienceHexColor = "#517DFFFF";
constexpr std::string_view FinalBossShire = "C01_S102";

/// Returns the keys of the title and the text that explain what a regiment needs to improve further.
std::pair<std::string, std::string> GrowthHint(const ConsumableViewData& growth) {
    if (!growth.MaxRankReached) return {"max_xp", "consumable_button_potions_missing_tooltip"};
    if (!growth.HasUltraProgressionFeature)
        return {"regiment_progress_max_rank_reached_title", "regiment_progress_max_rank_reached_description"};
    if (!growth.MaxParagonReached) return {"dust_application_popup_title", "consumable_button_dust_missing_tooltip"};
    return {"regiment_progress_max_paragon_reached_title", "regiment_progress_max_paragon_reached_description"};
}

bool IsInFinalBossBattle(const IStartNewBattleService& battles) {
    if (!BattleInstaller::Instance()) return false;
    const Ptr<APlayableMission> mission = battles.ActiveMission();
    return mission && mission->ShireId() == FinalBossShire;
}

}  // namespace

void RegimentStatsHeaderWidget::ShowRegiment(const Ptr<IRegimentPresenter>& regiment) {
    const std::string className = Localized(regiment->ClassName());
    SetRegimentTitle(Localized(regiment->Name()));
    SetRankName(regiment->Level(), className);
    SetClassIcon(regiment->ClassIcon());
    if (regiment->MaxLevelXP() < 1) {
        SetActiveOf(RegimentXP, false);
        SetActiveOf(LevelProgress, false);
        SetTextOf(RegimentRank, Format("{0} - {1} {2}", {className, Localized("Unit_Rank"), regiment->Level()}));
    } else {
        SetXPProgress(regiment);
    }
    SetFinalBossBattleName(regiment);
    Show();
}

void RegimentStatsHeaderWidget::Show() {
    if (MaxLevelInfoButton) MaxLevelInfoButton->clicks.Replace(this, &RegimentStatsHeaderWidget::OnMaxLevelInfoButton);
    Enable();
}

void RegimentStatsHeaderWidget::Close() {
    Hide();
    if (MaxLevelInfoButton) MaxLevelInfoButton->clicks.Remove(this, &RegimentStatsHeaderWidget::OnMaxLevelInfoButton);
}

void RegimentStatsHeaderWidget::SetRegimentTitle(std::string title) { SetTextOf(RegimentTitle, std::move(title)); }

void RegimentStatsHeaderWidget::SetRankName(int level, const std::string& className) {
    SetTextOf(RegimentRank, Localized("Barracks_StatHeader_RegimentRankAndLevel", className, level));
}

void RegimentStatsHeaderWidget::SetClassIcon(std::string spriteName) { SetSpriteOf(ClassIcon, std::move(spriteName)); }

void RegimentStatsHeaderWidget::SetXPProgress(const Ptr<IRegimentPresenter>& regiment) {
    _currentRegiment = regiment;
    if (!LevelProgress || !RegimentXP) return;
    const ConsumableViewData growth = _paragonViews->GetConsumableViewData(regiment->Id());
    if (growth.HasUltraProgressionFeature && growth.MaxRankReached) return ShowParagonBar(growth);
    ShowXpBar();
}

void RegimentStatsHeaderWidget::ShowXpBar() {
    if (RegimentHelper::MaxXpReached(*_currentRegiment)) return ShowMaxXpReached();
    ShowBar(_currentRegiment->XPProgressString(), _currentRegiment->LevelProgress(), ExperienceHexColor, false);
}

void RegimentStatsHeaderWidget::ShowMaxXpReached() {
    ShowBar(Localized("max_xp"), 1, UIElementsHelper::RED_HEX_COLOR, true);
}

void RegimentStatsHeaderWidget::ShowParagonBar(const ConsumableViewData& growth) {
    const float share =
        static_cast<float>(growth.CurrentLevel) / static_cast<float>(std::max(1, growth.ConfigMaximumLevel));
    ShowBar(Localized("dust_application_paragon_level", growth.CurrentLevel, growth.ConfigMaximumLevel), share,
            UIElementsHelper::MYTHICAL_HEX_COLOR, true);
}

void RegimentStatsHeaderWidget::ShowBar(std::string text, float share, std::string_view hexColor, bool hasInfo) {
    RegimentXP->SetText(std::move(text));
    LevelProgress->SetValue(share);
    UIElementsHelper::ChangeWidgetColorWithHex(LevelProgress->Foreground(), hexColor);
    SetActiveOf(MaxLevelInfoButton, hasInfo);
}

void RegimentStatsHeaderWidget::OnMaxLevelInfoButton() {
    if (!_currentRegiment) return;
    const auto [title, text] = GrowthHint(_paragonViews->GetConsumableViewData(_currentRegiment->Id()));
    _screenServices->TooltipManager()->CreateTooltipIfNecessary(title, text,
                                                                MaxLevelInfoButton->Transform().Position());
}

void RegimentStatsHeaderWidget::SetFinalBossBattleName(const Ptr<IRegimentPresenter>& regiment) {
    if (!_addTeamNamesToFinalBossBattle || !BonusInfo) return;
    SetActiveOf(BonusInfo, false);
    const auto inBattle = regiment.As<BattleRegimentPresenter>();
    if (!inBattle || regiment->MaxLevelXP() > 0 || !IsInFinalBossBattle(*_battles) ||
        regiment->Id().starts_with("KerozardBoss"))
        return;
    std::string name = FinalBossNameOf(*inBattle->BattleUnit());
    if (name.empty()) return;

    SetActiveOf(BonusInfo, true);
    BonusInfo->SetText(RegimentRank->Text());
    RegimentRank->SetText(RegimentTitle->Text());
    RegimentTitle->SetText(std::move(name));
}

std::string RegimentStatsHeaderWidget::FinalBossNameOf(const IUnit& unit) {
    std::string& name = _usedFinalBossNames[&unit.Base()];
    if (name.empty() && !_teamMembers.empty()) {
        name = _teamMembers.at(Random::Range(0, static_cast<int>(_teamMembers.size())));
        std::erase(_teamMembers, name);
    }
    return name;
}

}  // namespace Diza
