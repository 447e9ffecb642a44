#pragma once
#include "tutorial/lookups.h"
#include "ui/tutorial/MessageBoxPosition.h"
#include "ui/tutorial/TutorialCharacter.h"

namespace Diza {

enum class BoxStyle { Default, Grey };

enum class TutorialZoom { Keep, In, Out };

enum class TileIndicatorType { Highground, Forest, Swamp, Village, Tower };
ENUM_NAMES(TileIndicatorType, Highground, Forest, Swamp, Village, Tower)

/// The subjects of terrain popups.
enum class TutorialType {
    Highground,
    Forest,
    Swamp,
    Village,
    Tower,
    RPS_Simple,
    RPS_Advanced,
    LootWagon,
    Barrels,
    Mortar
};
ENUM_NAMES(TutorialType, Highground, Forest, Swamp, Village, Tower, RPS_Simple, RPS_Advanced, LootWagon, Barrels,
           Mortar)

/// Tiles of the current battle. They are determined when the step starts.
class TutorialTiles {
public:
    TutorialTiles(std::initializer_list<BattleLogic::AxialCoord> tiles)
        : _find([fixed = TutorialLookups::Tiles(tiles)] { return fixed; }) {}
    TutorialTiles(TutorialTileType kind) : _find([=] { return TutorialLookups::GetTileCoordsOfTutorialType(kind); }) {}
    /// The tiles of the player's regiments of this class.
    TutorialTiles(BattleLogic::UnitClass own)
        : _find([=] { return TutorialLookups::GetTileCoordsOfRegiment(own, true); }) {}

    /// Returns the names of the tiles' scene objects.
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const auto& [x, y] : _find()) names.push_back(TutorialLookups::TileAt(x, y));
        return names;
    }

private:
    std::function<TutorialLookups::Tiles()> _find;
};

}  // namespace Diza
