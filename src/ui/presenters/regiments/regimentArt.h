#pragma once
#include "assets/references/AssetReference.h"
#include "battle/definitions/unitTypes.h"

namespace Diza {

// The pictures of a regiment, as the settings name them. Each is none where the settings have no entry.

AssetReference PortraitAtlasOf(BattleLogic::SpecieTypes species);
AssetReference GreyPortraitAtlasOf(BattleLogic::SpecieTypes species);
AssetReference RegimentAtlasOf(BattleLogic::SpecieTypes species, UnitType type, int head);
/// The portraits and the illustration of regiments that are only announced.
AssetReference PlaceholderIconAtlas();
AssetReference PlaceholderIllustrationOf(UnitType type);

}  // namespace Diza
