#include "frame/naming/Paths.h"
#include "frame/naming/Assets.h"
#include "frame/naming/nameBuilding.h"

namespace Diza::NamingConventions::Paths {

std::string BundledLocalization(std::string_view locale) {
    return Concat("Localization.", locale.empty() ? "en" : locale);
}
std::string UnitTypeToString(BattleLogic::SpecieTypes species, UnitType type, int head) {
    return Assets::RegimentIcon(species, type, head, false);
}
std::string UnitTypeToString(BattleLogic::SpecieTypes species, BattleLogic::UnitTypes type, int head) {
    return Concat(Assets::SpeciesName(species), "_", Assets::ClassName(type), "_", Assets::HeadName(head));
}
std::string RegimentGenericSprite() { return "Regiment_Placeholder"; }
std::string VorgauntLevelSprite() { return "illustration_vg_levelup"; }

}  // namespace Diza::NamingConventions::Paths
