#pragma once
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

/// The class of all regiments that are built from a definition, both ranged and melee.
class SimpleRanged : public BaseUnit, public IRangeProvider {
public:
    /// Creates a unit with a default attack.
    static SimpleRanged& Create(BattleObjects& objects, Link<BaseDizaPlayer> owner, Link<ITile> tile,
                                Link<BattleLogic::Board> board, int movementRange, int hp, int attack, int range,
                                UnitClass unitClass = UnitClass::Guardian,
                                Link<GameStateEventDispatcher> dispatcher = {},
                                BattleLogic::MovementType movementType = BattleLogic::MovementType::Walking);
    static SimpleRanged& Create(BattleObjects& objects, Link<BaseDizaPlayer> owner, Link<ITile> tile,
                                Link<BattleLogic::Board> board, int movementRange,
                                Ptr<BattleLogic::DamageSystem> damageSystem, int range,
                                Link<GameStateEventDispatcher> dispatcher = {});

    int Range() const override { return UnitStats()->Range(); }
    void SetRange(int range) { BaseStats()->SetRange(range); }
    bool IsLongRanged() const { return Range() > 1; }
    bool HasMagicalAttack() const;

    /// Yields all casts of the unit's abilities from this tile.
    Generator<Ptr<TileObjectAction>> AbilityActionsFrom(ITile& tile, BattleLogic::Board& board);
    /// Yields all casts from the unit's own tile, and then those after each of the moves.
    Generator<Ptr<TileObjectAction>> AbilityActions(std::vector<Ptr<MoveAction>> moves, BattleLogic::Board& board);
    /// Yields all casts, then all moves, and then the action that does nothing.
    Generator<Ptr<TileObjectAction>> Actions(BattleLogic::Board& board) override;
    /// Yields only default attacks, with and without a move.
    Generator<Ptr<TileObjectAction>> AttackActions(BattleLogic::Board& board);

    std::string ToString() const override;

protected:
    explicit SimpleRanged(BattleObjects& objects) : BaseUnit(objects) {}
    void Begin(Link<BaseDizaPlayer> owner, Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange, int hp,
               int attack, int range, UnitClass unitClass, Link<GameStateEventDispatcher> dispatcher,
               BattleLogic::MovementType movementType);
    void Begin(Link<BaseDizaPlayer> owner, Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange,
               Ptr<BattleLogic::DamageSystem> damageSystem, int range, Link<GameStateEventDispatcher> dispatcher);
};

/// A walking guardian that can attack its neighbours.
class SimpleMelee final : public SimpleRanged {
public:
    static SimpleMelee& Create(BattleObjects& objects, Link<BaseDizaPlayer> owner, Link<ITile> tile,
                               Link<BattleLogic::Board> board, int movementRange, int hp, int attack,
                               Link<GameStateEventDispatcher> dispatcher = {});
    std::string ToString() const override;

private:
    using SimpleRanged::SimpleRanged;
};

/// Barrels, trees, mortars and spawned creatures. They belong to one side and fight for another.
class EnvironmentUnit final : public SimpleRanged {
public:
    static EnvironmentUnit& Create(BattleObjects& objects, Link<BaseDizaPlayer> ally, Link<BaseDizaPlayer> owner,
                                   Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange, int hp,
                                   int attack, int range, UnitClass unitClass,
                                   Link<GameStateEventDispatcher> dispatcher = {},
                                   Ptr<const IUnitStats> battleDefinition = {});
    static EnvironmentUnit& Create(BattleObjects& objects, Link<BaseDizaPlayer> ally, Link<BaseDizaPlayer> owner,
                                   Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange,
                                   Ptr<BattleLogic::DamageSystem> damageSystem, int range,
                                   Link<GameStateEventDispatcher> dispatcher = {});

    Link<EnvironmentUnit> AsEnvironmentUnit() override { return this; }
    Link<BaseDizaPlayer> Ally() const { return _ally; }
    void SetAlly(Link<BaseDizaPlayer> ally) { _ally = ally; }
    Link<BaseDizaPlayer> Side() const override { return _ally; }
    Ptr<const IUnitStats> BattleDefinition() const override { return _battleDefinition; }

    std::string ToString() const override;

private:
    using SimpleRanged::SimpleRanged;

    Link<BaseDizaPlayer> _ally;
    Ptr<const IUnitStats> _battleDefinition;
};

}  // namespace BattleLogic
