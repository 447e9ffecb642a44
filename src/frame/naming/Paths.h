#pragma once
#include "rules/definitions/unitTypes.h"
#include <string>

/// The names of packaged files, models and stored values.
namespace Diza::NamingConventions::Paths {

inline constexpr const char* VideoAdsRegimentPlayerPrefPath = "videoads_redeem_regiment_id";

/// Returns the resource with the texts of a language. An empty locale means English.
std::string BundledLocalization(std::string_view locale);
/// Returns the name of a unit's model, such as "S02_C06_H03".
std::string UnitTypeToString(BattleLogic::SpecieTypes species, UnitType type, int head);
std::string UnitTypeToString(BattleLogic::SpecieTypes species, BattleLogic::UnitTypes type, int head);
std::string RegimentGenericSprite();
std::string VorgauntLevelSprite();

}  // namespace Diza::NamingConventions::Paths
