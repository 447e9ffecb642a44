#pragma once
#include "app/composition/MainGameInstaller.h"
#include "app/composition/MetaGameInstaller.h"
#include "battle/definitions/AbilityTypes.h"
#include "battle/definitions/IBattleDefinition.h"
#include "battle/logic/board/HexMath.h"
#include "battle/logic/damage/DamageTypes.h"
#include <span>

namespace BattleLogic {
class BaseUnit;
}

namespace Diza {

class BattleRunnerView;

enum class TutorialTileType { EmptyPlacement, Forest, Village, Swamp, Empty, FriendlyUnitWithActionLeft, EnemyUnit };

/// What tutorials ask of the game. Every answer is of this moment: batches outlive battles and reloads.
namespace TutorialLookups {

using Tiles = std::vector<BattleLogic::AxialCoord>;

/// Of the meta game or of the root; null when neither has it now.
template <class T>
T* FindService() {
    T* service = MetaGameInstaller::TryResolve<T>();
    return service ? service : MainGameInstaller::TryResolve<T>();
}

/// Null outside a battle.
BattleRunnerView* FindBattle();
/// The name of the tile's scene object.
std::string TileAt(int x, int y);
/// An empty name stands for any of the `usual` types.
bool HasAbility(const BattleLogic::BaseUnit& unit, std::string_view name,
                std::span<const BattleLogic::AbilityTypes> usual);

// Column by column; none outside a battle.
Tiles GetTileCoordsOfType(BattleLogic::TileTypes tileType);
std::optional<BattleLogic::AxialCoord> GetATileOfType(BattleLogic::TileTypes tileType);
Tiles GetTileCoordsOfRegiment(BattleLogic::UnitClass regimentType, bool isHuman);
Tiles GetTileCoordsOfItemId(std::string_view itemId);
Tiles GetTileCoordsOfTutorialType(TutorialTileType kind);

// Of the missions on reachable shires, in the map's order. An empty type is any; a miss gives the empty text.
std::vector<std::string> GetReachableShireIdsForType(std::string_view missionType, bool includeBossShires);
std::string GetReachableShireIdForType(std::string_view missionType, bool includeBossShires);
std::string GetReachableShireIdForMission(std::string_view missionId);
std::string GetReachableMissionIdForType(std::string_view missionType);
int CountReachableMissions(std::string_view missionType);

}  // namespace TutorialLookups

}  // namespace Diza
