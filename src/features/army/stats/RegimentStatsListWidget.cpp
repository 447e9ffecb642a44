#include "features/army/stats/RegimentStatsListWidget.h"
#include "app/composition/MainGameInstaller.h"
#include "app/composition/MetaGameInstaller.h"
#include "engine/scene/Routine.h"
#include "features/army/stats/statRows.h"
#include "features/army/widgets/stats/RegimentStatWidget.h"
#include "features/forge/equipment/IEquipmentService.h"
#include "features/shop/pages/PageScreen.h"
#include "model/regiments/IRegimentsModel.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/stats/StatsPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

Ptr<IStatsPresenter> RegimentStatsListWidget::GetStatsForRegiment(const IRegimentPresenter& regiment) {
    if (!MainGameInstaller::Resolve<IRegimentsModel>().IsRegimentUnlocked(regiment.Id())) return regiment.Stats();
    return Make<StatsPresenter>(
        *MetaGameInstaller::Resolve<IEquipmentService>().GetRegimentAndItemsStats(regiment.Id()), regiment);
}

void RegimentStatsListWidget::Init() {
    using enum StatType;
    for (const StatType type :
         {Stacksize, AverageAttackPower, Hitpoints, AttackRating, Armor, Resistance, CriticalChance, CriticalBonus,
          MovementRange, AttackRange, Decimate, LightningBonusMinMax, LightningJumpChance})
        _statLabels.Set(type, CreateView<RegimentStatWidget>(&StatsWeaponTable->Object()));
}

void RegimentStatsListWidget::ShowRegiment(const Ptr<IRegimentPresenter>& regiment) {
    if (_statLabels.IsEmpty()) Init();
    const StatPresenters stats = RowsOf(*GetStatsForRegiment(*regiment));
    for (const auto& [type, row] : _statLabels) {
        const auto found = std::ranges::find_if(stats, [&](const auto& stat) { return stat->Type() == type; });
        const bool isLightning = type == StatType::LightningBonusMinMax || type == StatType::LightningJumpChance;
        const bool isShown = found != stats.end() && (!isLightning || (*found)->Value() > 0);
        SetActiveOf(row, isShown);
        if (!isShown) continue;
        const IStatPresenter& stat = **found;
        const std::string value =
            type == StatType::Stacksize ? std::to_string(regiment->RecoveredStackSize()) : stat.StringValue();
        row->SetContent(value, stat.ShortTitle(), stat.Description(), stat.IconName(), stat.Comparision());
    }
    StatsWeaponTable->Reposition();

    std::vector<std::string> targets;
    for (const Ptr<IDecimatePresenter>& target : regiment->DecimateTargets()) targets.push_back(target->IconName());
    SetActiveOf(DecimateTargets, !targets.empty());
    DecimateTargets->SetContent(Localized("army_strong_against"), "", targets);
}

void RegimentStatsListWidget::FlashStats(const StatPresenters& stats) {
    for (const auto& stat : stats)
        for (const auto& [type, row] : _statLabels)
            if (type == stat->Type()) row->ShowFlash();
}

}  // namespace Diza
