#include "features/army/stats/UnitStatsDetailScreenView.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "features/army/stats/statDescriptions.h"
#include "foundation/enumerations.h"
#include "ui/cards/RegimentIllustration.h"
#include "ui/cards/stats/armyDescriptions.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

void UnitStatsDetailScreenView::ShowRegiment(const Ptr<IRegimentPresenter>& regiment) {
    Clear();
    StatsHeader->SetRegimentTitle(Localized(regiment->Name()));
    StatsHeader->SetRankName(regiment->Level(), Localized(regiment->ClassName()));
    StatsHeader->SetClassIcon(regiment->ClassIcon());
    StatsHeader->SetXPProgress(regiment);
    RegimentIllustration::Show(RegimentBackground, *regiment, "[UnitStatsDetailScreenView]",
                               "Could not load asset with id {0}. Trying to load fallback ");
    SetTextOf(Narrative, Localized(regiment->Narrative()));

    const Ptr<IStatsPresenter> sheet = regiment->Stats();
    for (const Ptr<IStatPresenter>& stat : sheet->Stats().Values()) {
        const StatType type = stat->Type();
        if (type == StatType::Name || type == StatType::LightningBonusMinMax || type == StatType::LightningJumpChance)
            continue;
        if (type == StatType::Decimate) AddDecimateTargetsLine(*regiment);
        AddStatLine(*stat);
    }
    StatsTable->Reposition();
}

void UnitStatsDetailScreenView::Clear() { DisposeAll(_lines); }

void UnitStatsDetailScreenView::Hide() {
    Clear();
    DizaUIWidget::Hide();
}

template <class TLine>
TLine& UnitStatsDetailScreenView::AddLine() {
    const Ref<TLine> line = UiUtils::ResourcesManager().GetInstance<TLine>(StatsTable->Object(), Vec3());
    _lines.push_back(line);
    return *line;
}

void UnitStatsDetailScreenView::AddStatLine(const IStatPresenter& stat) {
    if (stat.IconName().empty())
        AddLine<RegimentStatDescriptionNoIconWidget>().SetContent(stat.Title(), stat.Description());
    else
        AddLine<RegimentStatDescriptionWidget>().SetContent(stat.Title(), stat.Description(), stat.IconName());
}

void UnitStatsDetailScreenView::AddDecimateTargetsLine(const IRegimentPresenter& regiment) {
    std::vector<std::string> icons;
    for (const Ptr<IDecimatePresenter>& target : regiment.DecimateTargets()) icons.push_back(target->IconName());
    AddLine<DecimateTargetsDescriptionWidget>().SetContent(
        Localized("Stats_DecimateTarget"), Localized("Stats_DecimateTarget_Desc", regiment.DecimateTargetsCSV()), icons,
        std::nullopt);
}

}  // namespace Diza
