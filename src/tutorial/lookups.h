#pragma once
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/damage/DamageTypes.h"
#include <span>

namespace BattleLogic {
class BaseUnit;
enum class AbilityTypes;
}  // namespace BattleLogic

namespace Diza {

class BattleRunnerView;

enum class TutorialTileType { EmptyPlacement, Forest, Village, Swamp, Empty, FriendlyUnitWithActionLeft, EnemyUnit };

/// Functions through which tutorials read the state of the game. They look everything up on each call, because batches
/// can outlive battles and reloads.
namespace TutorialLookups {

using Tiles = std::vector<BattleLogic::AxialCoord>;

/// Looks in the container of the meta game, and then in the root container. Returns null if neither has the service.
template <class T>
T* FindService() {
    T* service = MetaGameInstaller::TryResolve<T>();
    return service ? service : MainGameInstaller::TryResolve<T>();
}

/// Returns null outside battles.
BattleRunnerView* FindBattle();
/// Returns the name of the tile's scene object.
std::string TileAt(int x, int y);
/// An empty name stands for any of the `usual` types.
bool HasAbility(const BattleLogic::BaseUnit& unit, std::string_view name,
                std::span<const BattleLogic::AbilityTypes> usual);

// These functions return tiles column by column, and none outside battles.
Tiles GetTileCoordsOfType(BattleLogic::TileTypes tileType);
std::optional<BattleLogic::AxialCoord> GetATileOfType(BattleLogic::TileTypes tileType);
Tiles GetTileCoordsOfRegiment(BattleLogic::UnitClass regimentType, bool isHuman);
Tiles GetTileCoordsOfItemId(std::string_view itemId);
Tiles GetTileCoordsOfTutorialType(TutorialTileType kind);

// These functions search the missions on reachable shires, in the order of the map. An empty type matches all. Without
// a result they return an empty string.
std::vector<std::string> GetReachableShireIdsForType(std::string_view missionType, bool includeBossShires);
std::string GetReachableShireIdForType(std::string_view missionType, bool includeBossShires);
std::string GetReachableShireIdForMission(std::string_view missionId);
std::string GetReachableMissionIdForType(std::string_view missionType);
int CountReachableMissions(std::string_view missionType);
/// A condition for the step that points at a foe: another device may beat him while the lesson still talks of him.
std::function<bool()> FoeIn(std::string shireId);

}  // namespace TutorialLookups

}  // namespace Diza
