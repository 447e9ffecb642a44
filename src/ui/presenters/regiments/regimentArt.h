#pragma once
#include "assets/references/AssetReference.h"
#include "rules/definitions/unitTypes.h"

namespace Diza {

// The pictures of a regiment, as the settings name them. Each is empty when the settings have no entry.

AssetReference PortraitAtlasOf(BattleLogic::SpecieTypes species);
AssetReference GreyPortraitAtlasOf(BattleLogic::SpecieTypes species);
AssetReference RegimentAtlasOf(BattleLogic::SpecieTypes species, UnitType type, int head);
/// The atlas with the portraits and illustrations of regiments that are only announced.
AssetReference PlaceholderIconAtlas();
AssetReference PlaceholderIllustrationOf(UnitType type);

}  // namespace Diza
