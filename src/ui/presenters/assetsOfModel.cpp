// The names of assets that depend on the model and the presenters.
#include "base/text.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/Assets.h"
#include "frame/naming/nameBuilding.h"
#include "model/items/Item.h"
#include "model/items/StatefulItem.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/stats/ModifiedUnitStats.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "model/upgrades/upgradeDefinitions.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include <charconv>

namespace Diza::NamingConventions::Assets {
namespace {

constexpr std::pair<ItemSlot, const char*> itemSlotSuffixes[] = {
    {ItemSlot::Weapon, "_"}, {ItemSlot::Armor, "_A"}, {ItemSlot::Banner, "_B"}, {ItemSlot::Relic, "_R"}};

constexpr std::pair<AffectedStats, const char*> affectedStatWords[] = {
    {AffectedStats::HP, "Hitpoints"},          {AffectedStats::MovementPoints, "Move"},
    {AffectedStats::Armor, "Defense"},         {AffectedStats::Damage, "Damage"},
    {AffectedStats::DamageMin, "Damage"},      {AffectedStats::DamageMax, "Damage"},
    {AffectedStats::Range, "Range"},           {AffectedStats::CriticalMultiplier, "CriticalMultiplier"},
    {AffectedStats::Resistance, "Resistance"}, {AffectedStats::AttackRating, "Attack"},
};

}  // namespace

std::string RegimentIllustrationTexture(IRegimentPresenter& regiment) { return "Regiment_" + regiment.PortraitIcon(); }

std::string RegimentUpgradeStatsIncrease(const RegimentUpgradeStats& upgrade) { return upgrade.ArtId; }

std::string RegimentUpgradePromotionIcon(const RegimentUpgradeStats& upgrade) {
    const std::string_view name = Trim(upgrade.Name);
    int number = 0;
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
    if (error != std::errc() || end != name.data() + name.size()) {
        DebugLog::Error("NamingConventions - invalid promotion id: {0}", upgrade.Name);
        number = 0;
    }
    return "Regiment_Promotion_" + AddLeadingZeroIfNecessary(number);
}

std::string UpgradeSetStateIconName(UpgradeSetState state) { return Concat("upgrade_", NameOf(state)); }

std::string ItemIcon(const Item& item) {
    const auto* suffix = FindPair(itemSlotSuffixes, item.Slot());
    if (!suffix)
        DebugLog::Warning("Naming Convention - ItemIcon: Unknown item slot. Item: {0}, slot: {1}", item.Id(),
                          item.Slot());
    return Concat(item.ArtCategoryID(), suffix ? suffix->second : "", AddLeadingZeroIfNecessary(item.ArtPackageID()));
}

std::string ItemWaitingIcon(ItemWaitingType type) {
    return type == ItemWaitingType::Forging ? "Generic_Icon_Upgrade" : "Generic_Icon_";
}

std::string WeaponName(StatefulRegiment& regiment) {
    const Ptr<StatefulItem> weapon = regiment.GetItemInSlot(ItemSlot::Weapon);
    return weapon ? WeaponName(weapon->BaseItem()->ArtCategoryID(), weapon->BaseItem()->ArtPackageID()) : "";
}

std::string StatsIcon(AffectedStats stat) {
    if (const auto* row = FindPair(affectedStatWords, stat)) return StatsIcon(row->second);
    DebugLog::Warning("2D Assets.StatsIcon: No icon for stat {0}", stat);
    return {};
}

Vec3 ItemRecoveryColor(ItemWaitingType type) {
    if (type == ItemWaitingType::Forging) return {1, 0, 0};
    DebugLog::Warning("NamingConventions - requesting unknown ItemWaitingType color");
    return {1, 1, 1};
}

}  // namespace Diza::NamingConventions::Assets
