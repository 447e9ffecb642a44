#pragma once
#include "base/Ptr.h"
#include "rules/logic/board/BFS.h"

namespace BattleLogic {

class MovableUnit;
class SimpleRanged;
struct IAbilityDefinition;
struct InvalidAction;

/// Finds the tiles to which a unit can move. Every step costs 1. A move never ends on an occupied tile or on empty
/// ground.
class MovementBFS : public BFS {
public:
    /// Returns the tiles in the order of the search.
    Tiles MovableTiles(ITile& start, int depth, Board& board);

protected:
    explicit MovementBFS(TileObject& mover) : mover(mover) {}
    /// Returns true if the tile, including the effects on it, stops the unit.
    bool Hinders(ITile& tile, Board& board) const;
    /// Returns true for a step onto an empty tile or a tile with a unit of the same side.
    bool IsFriendlyStep(ITile& parent, ITile& child, Board& board) const;

    TileObject& mover;
};

/// A movement that comes from an ability. The view shows the ability when the movement is used.
class IAbilityMovement {
public:
    virtual ~IAbilityMovement() = default;
    virtual const Ptr<const IAbilityDefinition>& AbilityDefinition() const = 0;
};

/// Walking through friends. A hindering tile doesn't affect a unit that starts on it.
class MovementBFSIgnoringCurrentTile final : public MovementBFS {
public:
    explicit MovementBFSIgnoringCurrentTile(MovableUnit& mover);
};

/// Flying over everything.
class MovementBFSFlyingIgnoringCurrentTile final : public MovementBFS {
public:
    explicit MovementBFSFlyingIgnoringCurrentTile(MovableUnit& mover);
};

/// Walking through enemies.
class MovementBFSBreakThrough final : public MovementBFS, public IAbilityMovement {
public:
    MovementBFSBreakThrough(BaseUnit& unitMover, Ptr<const IAbilityDefinition> definition);
    const Ptr<const IAbilityDefinition>& AbilityDefinition() const override { return _abilityDefinition; }
    bool FeatureActivated(const Tiles& path, Board& board) override;

private:
    BaseUnit& _unitMover;
    Ptr<const IAbilityDefinition> _abilityDefinition;
};

/// Walking without being stopped by hindering ground.
class MovementBFSRestlessMarch final : public MovementBFS, public IAbilityMovement {
public:
    MovementBFSRestlessMarch(TileObject& mover, Ptr<const IAbilityDefinition> definition);
    const Ptr<const IAbilityDefinition>& AbilityDefinition() const override { return _abilityDefinition; }
    bool FeatureActivated(const Tiles& path, Board& board) override;

private:
    Ptr<const IAbilityDefinition> _abilityDefinition;
};

/// Walking through empty tiles only.
class DefaultMovementBFS final : public MovementBFS {
public:
    explicit DefaultMovementBFS(MovableUnit& mover);
};

/// Walking through empty tiles only, where the mover's own tile also counts as empty.
class MovementBFSIgnoringMover final : public MovementBFS {
public:
    explicit MovementBFSIgnoringMover(TileObject& mover);
};

/// Finds the tiles that a unit can attack. If an enemy regiment is adjacent, these are only the neighbours.
class AttackBFS : public BFS {
public:
    explicit AttackBFS(SimpleRanged& unit) : attacker(unit) {}
    Tiles Start(ITile& start, int depth, Board& board, Trail* trail = nullptr, Distances* distances = nullptr) override;
    /// Returns the tiles that only the adjacent enemy keeps out of reach.
    std::vector<InvalidAction> RefusedInMelee(ITile& start, int depth, Board& board);

protected:
    /// Removes the tiles that a melee unit couldn't step on.
    virtual Tiles FilterResult(Tiles result, ITile& start);

    SimpleRanged& attacker;
};

class LongRangeAttackBFS final : public AttackBFS {
public:
    using AttackBFS::AttackBFS;

private:
    Tiles FilterResult(Tiles result, ITile&) override { return result; }
};

}  // namespace BattleLogic
