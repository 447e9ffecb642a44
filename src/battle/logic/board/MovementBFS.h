#pragma once
#include "base/Ptr.h"
#include "battle/logic/board/BFS.h"

namespace BattleLogic {

class MovableUnit;
class SimpleRanged;
struct IAbilityDefinition;

/// Where a unit can go. Every step costs 1; a move never ends on an occupied tile or on empty ground.
class MovementBFS : public BFS {
public:
    /// In search order.
    Tiles MovableTiles(ITile& start, int depth, Board& board);

protected:
    explicit MovementBFS(TileObject& mover) : mover(mover) {}
    /// The tile as the effects on it present it.
    bool Hinders(ITile& tile, Board& board) const;
    /// Onto an empty tile, or one of the same side.
    bool IsFriendlyStep(ITile& parent, ITile& child, Board& board) const;

    TileObject& mover;
};

/// A movement that an ability has given to its unit; the view shows the ability when it was used.
class IAbilityMovement {
public:
    virtual ~IAbilityMovement() = default;
    virtual const Ptr<const IAbilityDefinition>& AbilityDefinition() const = 0;
};

/// Walking: through friends, and out of the hindering tile that the unit stands on.
class MovementBFSIgnoringCurrentTile final : public MovementBFS {
public:
    explicit MovementBFSIgnoringCurrentTile(MovableUnit& mover);
};

/// Flying: over everything.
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

/// Walking that no hindering ground stops.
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

/// The same, but the tile of the mover counts as empty.
class MovementBFSIgnoringMover final : public MovementBFS {
public:
    explicit MovementBFSIgnoringMover(TileObject& mover);
};

/// What a unit can attack. Next to an enemy regiment it reaches its neighbours only.
class AttackBFS : public BFS {
public:
    explicit AttackBFS(SimpleRanged& unit) : attacker(unit) {}
    Tiles Start(ITile& start, int depth, Board& board, Trail* trail = nullptr, Distances* distances = nullptr) override;

protected:
    /// A melee unit reaches only tiles that it could step on.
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
