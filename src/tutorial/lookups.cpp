#include "tutorial/lookups.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/view/board/BoardView.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/logging/DebugLog.h"
#include "frame/lookups.h"
#include "frame/naming/Localization.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "rules/abilities/IAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/damage/DamageSystem.h"
#include "rules/logic/units/BaseUnit.h"

namespace Diza::TutorialLookups {

namespace {

using BattleLogic::TileTypes;

/// A tile of the current battle.
struct SeenTile {
    TileTypes type;
    bool isSpawnPoint;
    Link<BattleLogic::TileObject> content;

    Link<BattleLogic::BaseUnit> Unit() const { return content ? content->AsUnit() : nullptr; }
    bool IsHumans() const { return content && content->Owner() && content->Owner()->IsHumanPlayer(); }
};

Tiles TilesWhere(const std::function<bool(const SeenTile&)>& matches) {
    Tiles tiles;
    const BattleRunnerView* battle = FindBattle();
    if (!battle) return tiles;
    const BattleLogic::IBoardDefinition& board = *battle->BattleDefinition().Board;
    for (int x = 0; x < board.Width; ++x)
        for (int y = 0; y < board.Height; ++y) {
            const Link<BattleLogic::ITile> tile = battle->BattleRunner().GetTile(x, y);
            if (tile && matches({board.Tiles.at(x * board.Height + y).Type, battle->BoardView().isSpawnPoint(*tile),
                                 battle->BattleRunner().GetContent(*tile)}))
                tiles.push_back({x, y});
        }
    return tiles;
}

std::vector<Ptr<APlayableMission>> ReachableMissions(std::string_view missionType) {
    std::vector<Ptr<APlayableMission>> missions;
    if (const auto* map = FindService<WorldMapController>())
        for (const auto& [shireId, mission] : map->PlayableMissions())
            if (mission->Shire()->Reachable && (missionType.empty() || mission->BattleType() == missionType))
                missions.push_back(mission);
    return missions;
}

}  // namespace

BattleRunnerView* FindBattle() {
    const engine::SceneObject* object = engine::SceneObject::Find("BattleRunner");
    BattleRunnerView* view = object ? object->Get<BattleRunnerView>() : nullptr;
    return view && view->HasBattle() ? view : nullptr;
}

std::string TileAt(int x, int y) { return Format("Collision_{0}_{1}", {x, y}); }

bool HasAbility(const BattleLogic::BaseUnit& unit, std::string_view name,
                std::span<const BattleLogic::AbilityTypes> usual) {
    return std::ranges::any_of(unit.Abilities, [&](const auto& ability) {
        const auto type = NamingConventions::Localization::AbilityType(*ability);
        if (!type) return name.empty();
        return name.empty() ? std::ranges::count(usual, *type) > 0 : NameOf(*type) == name;
    });
}

Tiles GetTileCoordsOfType(TileTypes tileType) {
    return TilesWhere([&](const SeenTile& tile) { return tile.type == tileType; });
}

std::optional<BattleLogic::AxialCoord> GetATileOfType(TileTypes tileType) {
    const Tiles tiles = GetTileCoordsOfType(tileType);
    return tiles.empty() ? std::nullopt : std::optional(tiles.front());
}

Tiles GetTileCoordsOfRegiment(BattleLogic::UnitClass regimentType, bool isHuman) {
    return TilesWhere([&](const SeenTile& tile) {
        return tile.Unit() && tile.Unit()->DamageSystem().Class() == regimentType && tile.IsHumans() == isHuman;
    });
}

Tiles GetTileCoordsOfItemId(std::string_view itemId) {
    Tiles tiles;
    const BattleRunnerView* battle = FindBattle();
    if (!battle || !battle->BattleDefinition().Board->ItemData) return tiles;
    for (const BattleLogic::IItemData& item : *battle->BattleDefinition().Board->ItemData) {
        if (item.ItemId != itemId) continue;
        DebugLog::Info("Tutorial.Triggers: found itemId {0}", item.ItemId);
        tiles.push_back({item.X, item.Y});
    }
    return tiles;
}

Tiles GetTileCoordsOfTutorialType(TutorialTileType kind) {
    return TilesWhere([&](const SeenTile& tile) {
        switch (kind) {
        case TutorialTileType::EmptyPlacement:
            return !tile.content && tile.isSpawnPoint;
        case TutorialTileType::Forest:
            return tile.type == TileTypes::Forest;
        case TutorialTileType::Village:
            return tile.type == TileTypes::Village;
        case TutorialTileType::Swamp:
            return tile.type == TileTypes::Swamp;
        case TutorialTileType::Empty:
            return !tile.content;
        case TutorialTileType::FriendlyUnitWithActionLeft:
            return tile.Unit() && tile.IsHumans() && !tile.content->TurnFinished();
        case TutorialTileType::EnemyUnit:
            return tile.content && !tile.IsHumans();
        }
        throw GameError("no such kind of tile");
    });
}

std::vector<std::string> GetReachableShireIdsForType(std::string_view missionType, bool includeBossShires) {
    std::vector<std::string> ids;
    for (const auto& mission : ReachableMissions(missionType))
        if (mission->IsBoss() == includeBossShires) ids.push_back(mission->ShireId());
    return ids;
}

std::string GetReachableShireIdForType(std::string_view missionType, bool includeBossShires) {
    const auto ids = GetReachableShireIdsForType(missionType, includeBossShires);
    return ids.empty() ? "" : ids.front();
}

std::string GetReachableShireIdForMission(std::string_view missionId) {
    for (const auto& mission : ReachableMissions(""))
        if (mission->MissionInfo()->MissionId() == missionId) return mission->ShireId();
    return "";
}

std::string GetReachableMissionIdForType(std::string_view missionType) {
    const auto missions = ReachableMissions(missionType);
    return missions.empty() ? "" : missions.front()->MissionInfo()->MissionId();
}

int CountReachableMissions(std::string_view missionType) {
    return static_cast<int>(ReachableMissions(missionType).size());
}

std::function<bool()> FoeIn(std::string shireId) {
    return [shireId = std::move(shireId)] {
        return FirstWith(ReachableMissions(""), &APlayableMission::ShireId, shireId) != nullptr;
    };
}

}  // namespace Diza::TutorialLookups
