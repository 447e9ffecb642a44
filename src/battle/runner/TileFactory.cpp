#include "battle/runner/TileFactory.h"
#include "rules/logic/DizaBattleState.h"

namespace Diza {

using namespace BattleLogic;

namespace {

struct Ground {
    TileType type;
    bool isMovable;
    bool isHindering;
};

/// The grounds by the value of TileTypes. Bridges and towers are wrapped later.
constexpr Ground Grounds[] = {
    {TileType::Plain, true, false},    // Default
    {TileType::Village, true, false},  // Village
    {TileType::Swamp, true, true},     // Swamp
    {TileType::Forest, true, false},   // Forest
    {TileType::Bridge, true, false},   // Bridge
    {TileType::Tower, true, false},    // Tower
    {TileType::Plain, true, false},    // Road
    {TileType::Empty, false, false},   // Rock
    {TileType::Plain, true, false},    // CropField
    {TileType::Plain, false, false},   // Harbour
    {TileType::Empty, false, false},   // Water
    {TileType::Empty, false, false},   // Empty
};

const Ground* GroundOf(TileTypes type) {
    const auto at = static_cast<size_t>(type);
    return at < std::size(Grounds) ? &Grounds[at] : nullptr;
}

}  // namespace

Link<ITile> TileFactory::GetTile(PositionsContainer& positions, int x, int y, int offset) {
    const ITileDefinition& definition = At(_board.Tiles, x * _board.Height + y);
    const Ground* ground = GroundOf(definition.Type);
    if (!ground) return {};
    const double heightBonus = _gameConfig.TileHighGroundBonus;
    if (definition.Type == TileTypes::Village)
        return _state.Objects().Make<VillageTile>(positions, x, y, ground->type, definition.Height, offset, _state,
                                                  definition.Bonus, heightBonus);
    Tile& tile = _state.Objects().Make<Tile>(positions, x, y, ground->type, ground->isMovable, ground->isHindering,
                                             definition.Height, definition.Bonus, heightBonus, offset);
    if (definition.Type == TileTypes::Swamp) tile.Terrain().SwampBonus = _gameConfig.SwampDamageFactor;
    return tile;
}

TileType TileFactory::TypesToType(TileTypes type) {
    const Ground* ground = GroundOf(type);
    if (!ground) throw GameError("no kind of tile has the number " + std::to_string(static_cast<int>(type)));
    return ground->type;
}

}  // namespace Diza
