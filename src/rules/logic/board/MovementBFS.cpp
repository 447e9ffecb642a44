#include "rules/logic/board/MovementBFS.h"
#include "rules/abilities/IAbility.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"
#include <algorithm>

namespace BattleLogic {

Tiles MovementBFS::MovableTiles(ITile& start, int depth, Board& board) {
    Tiles tiles = Start(start, depth, board);
    std::erase_if(tiles,
                  [&](Link<ITile> tile) { return tile->GetContent(board) || tile->TileType() == TileType::Empty; });
    return tiles;
}

bool MovementBFS::Hinders(ITile& tile, Board& board) const { return AffectedTile(tile, board)->Hinders(mover); }

bool MovementBFS::IsFriendlyStep(ITile& parent, ITile& child, Board& board) const {
    const Link<TileObject> occupant = child.GetContent(board);
    return (!occupant || occupant == &mover || occupant->Owner() == mover.Owner()) &&
           TileHelpers::AreSymetricallyConnected(parent, child);
}

MovementBFSIgnoringCurrentTile::MovementBFSIgnoringCurrentTile(MovableUnit& mover) : MovementBFS(mover) {
    ParentFilter = [this](ITile& tile, Board& board) {
        return this->mover.CurrentTile() == &tile || !Hinders(tile, board);
    };
    ChildrenFilter = [this](ITile& parent, ITile& child, Board& board) { return IsFriendlyStep(parent, child, board); };
}

MovementBFSFlyingIgnoringCurrentTile::MovementBFSFlyingIgnoringCurrentTile(MovableUnit& mover) : MovementBFS(mover) {}

MovementBFSBreakThrough::MovementBFSBreakThrough(BaseUnit& unitMover, Ptr<const IAbilityDefinition> definition)
    : MovementBFS(unitMover), _unitMover(unitMover), _abilityDefinition(std::move(definition)) {
    ParentFilter = [this](ITile& tile, Board& board) {
        return this->mover.CurrentTile() == &tile || !Hinders(tile, board);
    };
    ChildrenFilter = [](ITile& parent, ITile& child, Board&) {
        return TileHelpers::AreSymetricallyConnected(parent, child);
    };
}

bool MovementBFSBreakThrough::FeatureActivated(const Tiles& path, Board& board) {
    return std::any_of(path.begin(), path.end(), [&](Link<ITile> tile) {
        const Link<BaseUnit> unit = TileHelpers::UnitOn(*tile, board);
        return unit && !_unitMover.IsFriendly(*unit);
    });
}

MovementBFSRestlessMarch::MovementBFSRestlessMarch(TileObject& mover, Ptr<const IAbilityDefinition> definition)
    : MovementBFS(mover), _abilityDefinition(std::move(definition)) {
    ChildrenFilter = [this](ITile& parent, ITile& child, Board& board) { return IsFriendlyStep(parent, child, board); };
}

bool MovementBFSRestlessMarch::FeatureActivated(const Tiles& path, Board&) {
    return std::any_of(path.begin(), path.end(), [&](Link<ITile> tile) { return tile->Hinders(mover); });
}

DefaultMovementBFS::DefaultMovementBFS(MovableUnit& mover) : MovementBFS(mover) {
    ParentFilter = [this](ITile& tile, Board& board) { return !Hinders(tile, board); };
    ChildrenFilter = [](ITile& parent, ITile& child, Board& board) {
        return !child.GetContent(board) && TileHelpers::AreSymetricallyConnected(parent, child);
    };
}

MovementBFSIgnoringMover::MovementBFSIgnoringMover(TileObject& mover) : MovementBFS(mover) {
    ParentFilter = [this](ITile& tile, Board& board) { return !Hinders(tile, board); };
    ChildrenFilter = [this](ITile& parent, ITile& child, Board& board) {
        const Link<TileObject> occupant = child.GetContent(board);
        return (!occupant || occupant == &this->mover) && TileHelpers::AreSymetricallyConnected(parent, child);
    };
}

Tiles AttackBFS::Start(ITile& start, int depth, Board& board, Trail*, Distances*) {
    if (depth > 1) {
        Tiles near = TileHelpers::AttackableBy(TileHelpers::ConnectedNeighbors(start), attacker, board);
        const bool isEngaged = std::any_of(
            near.begin(), near.end(), [&](Link<ITile> tile) { return !tile->GetContent(board)->AsEnvironmentUnit(); });
        if (isEngaged) return near;
    }
    return FilterResult(BFS::Start(start, depth, board), start);
}

std::vector<InvalidAction> AttackBFS::RefusedInMelee(ITile& start, int depth, Board& board) {
    const Tiles reached = Start(start, depth, board);
    std::vector<InvalidAction> refused;
    for (const Link<ITile> tile : FilterResult(BFS::Start(start, depth, board), start))
        if (std::ranges::find(reached, tile) == reached.end())
            refused.push_back({tile, InvalidActionType::RangeInMelee});
    return refused;
}

Tiles AttackBFS::FilterResult(Tiles result, ITile& start) {
    if (attacker.Range() <= 1)
        std::erase_if(result, [&](Link<ITile> tile) { return !TileHelpers::AreSymetricallyConnected(*tile, start); });
    return result;
}

}  // namespace BattleLogic
