#include "model/upgrades/upgradeLogic.h"

#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "model/regiments/StatefulRegiment.h"

namespace Diza {

namespace {

void AddStats(ParsedRegimentTemplateStats& stats, const ParsedRegimentTemplateStats& change) {
    using Stats = ParsedRegimentTemplateStats;
    for (const auto stat :
         {&Stats::hp, &Stats::attackRating, &Stats::armor, &Stats::resistance, &Stats::move, &Stats::range,
          &Stats::minA, &Stats::maxA, &Stats::criticalMultiplier, &Stats::criticalBonus, &Stats::stackSize})
        stats.*stat += change.*stat;
    stats.criticalChance += change.criticalChance;
    stats.decimate += change.decimate;
}

/// Returns the upgrade's type, or None when it changes nothing in a regiment.
RegimentUpgradeType EffectOf(const ParsedRegimentUpgrade& upgrade) {
    const RegimentUpgradeType type = StringUtils::StringToRegimentUpgradeType(upgrade.upgradeType);
    const auto& details = upgrade.details;
    if (!details) return RegimentUpgradeType::None;
    if (type == RegimentUpgradeType::GenericStack && details->stackSizeIncrease >= 0)
        DebugLog::Info("Apply Stack Size Increase: {0}", details->stackSizeIncrease);
    else if (type == RegimentUpgradeType::RegimentStats && details->stats)
        DebugLog::Info("Apply Stats upgrade");
    else if (type == RegimentUpgradeType::Ability && !details->abilityId.empty())
        DebugLog::Info("Apply Ability");
    else
        return RegimentUpgradeType::None;
    return type;
}

}  // namespace

// A record stores no abilities. A record without statistics uses those of its template.
void RegimentUpgradeLogic::ApplyToRegiment(const ParsedRegimentUpgrade& upgrade,
                                           const Ptr<ParsedStatefulRegiment>& regiment) {
    if (!regiment) return;
    DebugLog::Info("applying upgrade to regiment in model");
    const RegimentUpgradeType effect = EffectOf(upgrade);
    if (effect == RegimentUpgradeType::GenericStack) regiment->stackSize += upgrade.details->stackSizeIncrease;
    if (!regiment->stats) return;
    if (effect == RegimentUpgradeType::GenericStack) regiment->stats->stackSize += upgrade.details->stackSizeIncrease;
    if (effect == RegimentUpgradeType::RegimentStats) AddStats(*regiment->stats, *upgrade.details->stats);
}

void LegacyRegimentUpgradeLogic::ApplyToRegiment(const ParsedRegimentUpgrade& upgrade,
                                                 const Ptr<StatefulRegiment>& regiment) {
    if (!regiment) return;
    DebugLog::Info("applying upgrade to legacy regiment");
    const RegimentUpgradeType effect = EffectOf(upgrade);
    if (effect == RegimentUpgradeType::GenericStack) regiment->AddUnitsToStackSize(upgrade.details->stackSizeIncrease);
    if (effect == RegimentUpgradeType::RegimentStats) regiment->Stats()->ApplyStatChange(*upgrade.details->stats);
    if (effect == RegimentUpgradeType::Ability) regiment->abilities.push_back(upgrade.details->abilityId);
}

}  // namespace Diza
