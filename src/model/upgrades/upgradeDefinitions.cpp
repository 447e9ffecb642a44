#include "model/upgrades/upgradeDefinitions.h"

#include "engine/storage/KeyValueStore.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "model/regiments/StatefulRegiment.h"

namespace Diza {

RegimentUpgradeDetails::RegimentUpgradeDetails(const ParsedRegimentUpgradeDetails& record)
    : IncreaseStackSize(record.stackSizeIncrease),
      Stats(Make<UnitStats>()),
      AbilityId(record.abilityId),
      ResourceType(record.resourceType),
      ResourceBonus(record.resourceBonus),
      RecoveryBonus(record.recoveryBonus),
      XPBonus(record.bonusFactor) {
    if (!record.stats) return;
    Stats->ApplyStatChange(*record.stats);
    Stats->SetAbilitySlots(record.stats->abilitySlots);
    Stats->SetFullStackSize(0);
}

void RegimentUpgradeStats::LoadFromConfig(const ParsedRegimentUpgrade& record) {
    const auto amounts = [](const Ptr<ParsedCost>& cost) {
        OrderedMap<std::string, int> byResource;
        if (cost) byResource.Add(cost->resource, cost->amount);
        return byResource;
    };
    Id = record.id;
    UpgradeType = StringUtils::StringToRegimentUpgradeType(record.upgradeType);
    Duration = record.duration;
    Quality = record.quality;
    ArtId = record.artId;
    Tags = record.tags;
    Costs = amounts(record.cost);
    Revenue = amounts(record.revenue);
    if (!record.details) DebugLog::Warning("Regiment Upgrade Details is null for {0}", Id);
    Details = Make<RegimentUpgradeDetails>(record.details ? *record.details : ParsedRegimentUpgradeDetails());
}

void RegimentUpgradeStats::ApplyToRegiment(StatefulRegiment& regiment) const {
    if (UpgradeType == RegimentUpgradeType::GenericStack && Details->IncreaseStackSize >= 0)
        regiment.AddUnitsToStackSize(Details->IncreaseStackSize);
    if (UpgradeType == RegimentUpgradeType::RegimentStats) Apply(*regiment.Stats());
    if (UpgradeType == RegimentUpgradeType::Ability && !Details->AbilityId.empty())
        regiment.abilities.push_back(Details->AbilityId);
}

bool RegimentUpgradeStats::IsNew() const { return !engine::KeyValueStore::Has("SeenUpgrade_" + Id); }

size_t RegimentUpgradeStats::GetHashCode() const {
    return std::hash<std::string>()(StringUtils::SafeFormat("regiment_{0}_{1}", Id, UpgradeType));
}

RegimentUpgradePreconditions::RegimentUpgradePreconditions(const ParsedRegimentUpgradePreconditions& record)
    : Level(record.unitLevel) {}

void RegimentUpgradeSet::LoadFromConfig(const ParsedRegimentUpgradeSets& record) {
    *this = {record.id, record.preconditions ? record.preconditions->unitLevel : -1, record.upgrades,
             record.completionBonus, record.sortId};
}

void RegimentPromotion::LoadFromConfig(const ParsedRegimentPromotion& record) {
    *this = {record.Id, record.FormationSize, record.AppliedUpgrades, record.PromotionBonusUpgrades};
}

}  // namespace Diza
