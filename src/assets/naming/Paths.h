#pragma once
#include "battle/definitions/unitTypes.h"
#include <string>

/// The names of packaged files, models and stored values.
namespace Diza::NamingConventions::Paths {

inline constexpr const char* VideoAdsRegimentPlayerPrefPath = "videoads_redeem_regiment_id";

/// The resource with the texts of a language; English for an empty locale.
std::string BundledLocalization(std::string_view locale);
/// The model of a unit: "S02_C06_H03".
std::string UnitTypeToString(BattleLogic::SpecieTypes species, UnitType type, int head);
std::string UnitTypeToString(BattleLogic::SpecieTypes species, BattleLogic::UnitTypes type, int head);
std::string RegimentGenericSprite();
std::string VorgauntLevelSprite();

}  // namespace Diza::NamingConventions::Paths
