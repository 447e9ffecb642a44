#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "foundation/time/DizaTime.h"
#include "frame/naming/Localization.h"
#include "frame/naming/MetaGameConstants.h"
#include "meta/forge/IUltraProgressionService.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/cards/regimentTooltips.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

std::string DustDescription(IUltraProgressionService& paragon) {
    const int levels = paragon.GetUltraProgressionLevelSumForAllPlayerRegiments();
    return Localized("rewards_tooltip_resource_dust") +
           (levels > 0 ? "\n\n" + Localized("total_ultraprogression_level", levels) : "");
}

}  // namespace

std::string GoldEasterEgg::Tap(std::string_view resourceType, std::string description) {
    const int now = DizaTime::UtcNowUnix();
    const bool goesOn = resourceType == NamingConventions::MetaGameConstants::SOFT_CURRENCY &&
                        now - _lastTapTime <= GOLD_TOOLTIP_EASTEREGG_TIMEOUT;
    _taps = goesOn ? _taps + 1 : 0;
    _lastTapTime = now;
    return _taps >= GOLD_TOOLTIP_EASTEREGG_TAPS_NEEDED ? Localized("Rewards_Tooltip_EasterEggResource") : description;
}

void ShowRewardSource(const Ref<engine::UILabel>& sourceLabel, const std::string& category) {
    SetActiveOf(sourceLabel, !category.empty());
    if (!category.empty()) SetTextOf(sourceLabel, Localized("RewardCategory_" + category + "_title"));
}

void RewardTooltipWidget::SetSource(const std::string& category) {
    if (!sourceLabel) return;
    SetActiveOf(titleBackground, !category.empty());
    ShowRewardSource(sourceLabel, category);
}

void RewardTooltipWidget::SetTexts(std::string name, std::string type, std::string description) {
    rewardNameLabel->SetText(std::move(name));
    SetActiveOf(rewardTypeLabel, !type.empty());
    rewardTypeLabel->SetText(std::move(type));
    rewardDescriptionLabel->SetText(std::move(description));
}

void RewardTooltipWidget::SetResourceTexts(const IResourcePresenter& resource, std::string description) {
    SetTexts(Localized(resource.TypeName()),
             resource.Type() == NamingConventions::MetaGameConstants::RANKING_POINTS
                 ? ""
                 : Localized("Rewards_Tooltip_Resource"),
             std::move(description));
}

void RewardTooltipWidget::SetDataContext(Ptr<IRegimentPresenter> regiment) {
    RegimentPresenterExtensions::SetDetailedTooltip(*regiment, *this);
}
void RewardTooltipWidget::SetDataContext(Ptr<ISimpleRegimentPresenter> regiment) {
    RegimentPresenterExtensions::SetTooltip(*regiment, *this);
}

void RewardTooltipWidget::SetDataContext(FeatureType feature) {
    SetTexts(Localized(NamingConventions::Localization::FeatureTitle(feature)), {},
             Localized(NamingConventions::Localization::FeatureTooltip(feature)));
}

void RewardTooltipWidget::ShowResource(const IResourcePresenter& resource, const std::string& category) {
    SetSource(category);
    const std::string type = resource.Type();
    SetResourceTexts(resource, _easterEgg.Tap(type, type == NamingConventions::MetaGameConstants::DUST
                                                        ? DustDescription(*_paragon)
                                                        : Localized(resource.Description())));
}

}  // namespace Diza
