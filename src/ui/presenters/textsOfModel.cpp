// The keys that depend on enumerations of the model and the presenters, and the finished texts.
#include "foundation/logging/DebugLog.h"
#include "frame/features/FeatureType.h"
#include "frame/naming/Localization.h"
#include "frame/naming/nameBuilding.h"
#include "model/items/Rarity.h"
#include "model/items/Slot.h"
#include "model/items/StatefulItem.h"
#include "model/stats/ModifiedUnitStats.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/world/IPVSEPresenter.h"

namespace Diza::NamingConventions::Localization {

std::string ItemSlot(Slot slot) { return Concat("ItemSlot_", NameOf(slot)); }
std::string Rarity(Diza::Rarity rarity) { return Rarity(NameOf(rarity)); }
std::string ItemWaiting(ItemWaitingType type) { return std::string(NameOf(type)); }
std::string FeatureTitle(FeatureType feature) { return Concat("Reward_", NameOf(feature), "Title"); }
std::string FeatureTooltip(FeatureType feature) { return Concat("Reward_", NameOf(feature), "Tooltip"); }
std::string BrigandIslandTimerName(PVSEAccessState state) {
    return Concat("BrigandIsland_", NameOf(state), "_TimeRemaining");
}

std::string StatTitle(AffectedStats stat) {
    DebugLog::Warning("Deprecation: StatTitle (AffectedStats)");
    return Concat("Stats_", NameOf(stat));
}

std::string StatDescription(AffectedStats stat) {
    DebugLog::Warning("Deprecation: StatDescription (AffectedStats)");
    return Concat("Stats_", NameOf(stat), "_Desc");
}

std::string LocalizedRegimentRankAsNumber(int level) {
    return LocalizationManager::GetLocalizedStringWithFormat("Unit_Rank_WithLevel", level);
}

std::string LocalizedRegimentRank(Diza::UnitType, int level) { return LocalizedRegimentRankAsNumber(level); }

std::string LocalizedRegimentNextRank(std::string_view rankKey) {
    return LocalizationManager::GetLocalizedStringWithFormat("Barracks_Next_Rank",
                                                             LocalizationManager::GetLocalizedString(rankKey));
}

std::string LocalizedRegimentMaxRankReached(std::string_view regimentNameKey) {
    return LocalizationManager::GetLocalizedStringWithFormat("Battle_Regiment_Maximum_Level",
                                                             LocalizationManager::GetLocalizedString(regimentNameKey));
}

std::string LocalizedItemLevel(int level) {
    return LocalizationManager::GetLocalizedStringWithFormat("Unit_Item_Level", level);
}

}  // namespace Diza::NamingConventions::Localization
