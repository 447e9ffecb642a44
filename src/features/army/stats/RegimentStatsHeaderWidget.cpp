#include "features/army/stats/RegimentStatsHeaderWidget.h"
#include "app/composition/MainGameInstaller.h"
#include "app/composition/MetaGameInstaller.h"
#include "features/army/helpers/RegimentHelper.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

namespace {

const Color ExperienceBarColor(0.318f, 0.49f, 1, 1);
const Color ParagonBarColor(1, 0.882f, 0, 1);
const Color FullBarColor(1, 0.318f, 0.318f, 1);

/// The keys of the title and the text that say what a regiment lacks to grow.
std::pair<const char*, const char*> GrowthHint(const ConsumableViewData& growth) {
    if (!growth.MaxRankReached) return {"max_xp", "consumable_button_potions_missing_tooltip"};
    if (!growth.HasUltraProgressionFeature)
        return {"regiment_progress_max_rank_reached_title", "regiment_progress_max_rank_reached_description"};
    if (!growth.MaxParagonReached) return {"dust_application_popup_title", "consumable_button_dust_missing_tooltip"};
    return {"regiment_progress_max_paragon_reached_title", "regiment_progress_max_paragon_reached_description"};
}

}  // namespace

void RegimentStatsHeaderWidget::ShowRegiment(const Ptr<IRegimentPresenter>& regiment) {
    RegimentTitle->SetText(Localized(regiment->Name()));
    RegimentRank->SetText(
        Localized("Barracks_StatHeader_RegimentRankAndLevel", Localized(regiment->ClassName()), regiment->Level()));
    ClassIcon->SetSpriteName(regiment->ClassIcon());

    const bool hasRanks = regiment->MaxLevelXP() >= 1;
    SetActiveOf(RegimentXP, hasRanks);
    SetActiveOf(LevelProgress, hasRanks);
    if (hasRanks) SetXPProgress(*regiment);
}

void RegimentStatsHeaderWidget::SetXPProgress(const IRegimentPresenter& regiment) {
    _growth = MetaGameInstaller::Resolve<IUltraProgressionMediator>().GetConsumableViewData(regiment.Id());
    if (_growth.HasUltraProgressionFeature && _growth.MaxRankReached)
        return ShowBar(Localized("dust_application_paragon_level", _growth.CurrentLevel, _growth.ConfigMaximumLevel),
                       static_cast<float>(_growth.CurrentLevel) /
                           static_cast<float>(std::max(1, _growth.ConfigMaximumLevel)),
                       ParagonBarColor, true);
    if (RegimentHelper::MaxXpReached(regiment)) return ShowBar(Localized("max_xp"), 1, FullBarColor, true);
    ShowBar(regiment.XPProgressString(), regiment.LevelProgress(), ExperienceBarColor, false);
}

void RegimentStatsHeaderWidget::ShowBar(std::string text, float share, const Color& color, bool hasInfo) {
    RegimentXP->SetText(std::move(text));
    LevelProgress->SetValue(share);
    LevelProgress->Foreground()->SetColor(color);
    SetActiveOf(MaxLevelInfoButton, hasInfo);
}

void RegimentStatsHeaderWidget::OnMaxLevelInfoButton() {
    const auto [title, text] = GrowthHint(_growth);
    const Ptr<ITooltipManager> tooltips = MainGameInstaller::Resolve<ScreenServices>().TooltipManager();
    tooltips->CreateTooltipIfNecessary(std::string(title), std::string(text),
                                       MaxLevelInfoButton->Transform().Position());
}

}  // namespace Diza
