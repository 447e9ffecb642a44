/*
 * Creates ranged, melee and environment units and enumerates what they can do in a turn. Each
 * Create hands a bare unit to the battle's objects, which own it, and only then fills it through
 * Begin. For a turn, the possible moves are computed first; AbilityActions asks the abilities for
 * casts from the current tile and from the destination of each move, and Actions adds the plain
 * moves and a final YieldAction. The lists are coroutines, so the unit, tile and board they refer
 * to must outlive the iteration.
 */
#include "rules/logic/units/SimpleRanged.h"
#include "base/format.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

namespace {

// Also goes into the unit's name, since NameGenerator calls ToString during Begin; the name keeps
// the tile and hit points of that moment. Without a tile, the part after "At=" is empty.
std::string Text(std::string_view kind, const BaseUnit& unit) {
    const Link<ITile> tile = unit.CurrentTile();
    return Format("[{0}: At={1}, HP={2}]", {kind, tile ? tile->ToString() : "", unit.HP()});
}

}  // namespace

SimpleRanged& SimpleRanged::Create(BattleObjects& objects, Link<BaseDizaPlayer> owner, Link<ITile> tile,
                                   Link<BattleLogic::Board> board, int movementRange, int hp, int attack, int range,
                                   UnitClass unitClass, Link<GameStateEventDispatcher> dispatcher,
                                   BattleLogic::MovementType movementType) {
    // The constructor is protected, so std::make_unique couldn't call it.
    auto& unit = objects.Keep(std::unique_ptr<SimpleRanged>(new SimpleRanged(objects)));
    unit.Begin(owner, tile, board, movementRange, hp, attack, range, unitClass, dispatcher, movementType);
    return unit;
}

// A unit made this way gets no attack ability, and keeps the class that its damage system already
// has.
SimpleRanged& SimpleRanged::Create(BattleObjects& objects, Link<BaseDizaPlayer> owner, Link<ITile> tile,
                                   Link<BattleLogic::Board> board, int movementRange,
                                   Ptr<BattleLogic::DamageSystem> damageSystem, int range,
                                   Link<GameStateEventDispatcher> dispatcher) {
    auto& unit = objects.Keep(std::unique_ptr<SimpleRanged>(new SimpleRanged(objects)));
    unit.Begin(owner, tile, board, movementRange, std::move(damageSystem), range, dispatcher);
    return unit;
}

void SimpleRanged::Begin(Link<BaseDizaPlayer> owner, Link<ITile> tile, Link<BattleLogic::Board> board,
                         int movementRange, int hp, int attack, int range, UnitClass unitClass,
                         Link<GameStateEventDispatcher> dispatcher, BattleLogic::MovementType movementType) {
    // Has to come first: it replaces the base stats, creates the damage system and installs the
    // default movement strategy, which the steps below change.
    BaseUnit::Begin(owner, tile, board, movementRange, hp, attack, dispatcher);
    Abilities.push_back(Objects().Make<AttackAbility>(*this));
    SetRange(range);
    DamageSystem().SetClass(unitClass);
    if (movementType == BattleLogic::MovementType::Flying) {
        SetMovementStrategy(Make<MovementBFSFlyingIgnoringCurrentTile>(*this));
        SetMovementType(movementType);
    }
}

void SimpleRanged::Begin(Link<BaseDizaPlayer> owner, Link<ITile> tile, Link<BattleLogic::Board> board,
                         int movementRange, Ptr<BattleLogic::DamageSystem> damageSystem, int range,
                         Link<GameStateEventDispatcher> dispatcher) {
    BaseUnit::Begin(owner, tile, board, movementRange, std::move(damageSystem), dispatcher);
    // Overrides the range in the stats that came with the damage system.
    SetRange(range);
}

bool SimpleRanged::HasMagicalAttack() const {
    return std::any_of(Abilities.begin(), Abilities.end(),
                       [](Link<IActiveAbility> ability) { return ability.As<MagicalAttackAbility>(); });
}

Generator<Ptr<TileObjectAction>> SimpleRanged::AbilityActionsFrom(ITile& tile, BattleLogic::Board& board) {
    const auto abilities = Abilities;  // copied, because the caller may change the unit's abilities while it iterates
    for (const Link<IActiveAbility> ability : abilities)
        for (const Ptr<TileObjectAction>& cast : ability->CastsFrom(tile, board)) co_yield cast;
}

// The moves are taken by value because the coroutine keeps using them after the call returns;
// AttackActions passes a temporary, which a reference might not keep alive.
Generator<Ptr<TileObjectAction>> SimpleRanged::AbilityActions(std::vector<Ptr<MoveAction>> moves,
                                                              BattleLogic::Board& board) {
    for (const Ptr<TileObjectAction>& cast : AbilityActionsFrom(*CurrentTile(), board)) co_yield cast;
    for (const Ptr<MoveAction>& move : moves)
        for (const Ptr<TileObjectAction>& cast : AbilityActionsFrom(*move->To, board))
            co_yield SequenceAction::MoveAndAbility(move, cast);
}

// With two moves and an ability that has one cast from each tile, this yields 3 casts, 2 moves and
// the YieldAction. After the unit has moved, only casts from its own tile and the YieldAction
// remain.
Generator<Ptr<TileObjectAction>> SimpleRanged::Actions(BattleLogic::Board& board) {
    const std::vector<Ptr<MoveAction>> moves = Moves(board);
    for (const Ptr<TileObjectAction>& cast : AbilityActions(moves, board)) co_yield cast;
    for (const Ptr<MoveAction>& move : moves) co_yield move;
    co_yield Make<YieldAction>(*this);
}

// Plain moves and the YieldAction don't come up here, because the source is AbilityActions rather
// than Actions.
Generator<Ptr<TileObjectAction>> SimpleRanged::AttackActions(BattleLogic::Board& board) {
    for (const Ptr<TileObjectAction>& cast : AbilityActions(Moves(board), board))
        if (ActionExtensions::IsDefaultAttack(cast.Get())) co_yield cast;
}

std::string SimpleRanged::ToString() const { return Text("Ranged", *this); }

SimpleMelee& SimpleMelee::Create(BattleObjects& objects, Link<BaseDizaPlayer> owner, Link<ITile> tile,
                                 Link<BattleLogic::Board> board, int movementRange, int hp, int attack,
                                 Link<GameStateEventDispatcher> dispatcher) {
    auto& unit = objects.Keep(std::unique_ptr<SimpleMelee>(new SimpleMelee(objects)));
    unit.Begin(owner, tile, board, movementRange, hp, attack, 1, UnitClass::Guardian, dispatcher,
               BattleLogic::MovementType::Walking);
    return unit;
}

std::string SimpleMelee::ToString() const { return Text("Melee", *this); }

// Ally and owner have the same type, so swapped arguments still compile: the owner goes to Begin,
// and the ally becomes the unit's Side.
EnvironmentUnit& EnvironmentUnit::Create(BattleObjects& objects, Link<BaseDizaPlayer> ally, Link<BaseDizaPlayer> owner,
                                         Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange, int hp,
                                         int attack, int range, UnitClass unitClass,
                                         Link<GameStateEventDispatcher> dispatcher,
                                         Ptr<const IUnitStats> battleDefinition) {
    auto& unit = objects.Keep(std::unique_ptr<EnvironmentUnit>(new EnvironmentUnit(objects)));
    unit.Begin(owner, tile, board, movementRange, hp, attack, range, unitClass, dispatcher,
               BattleLogic::MovementType::Walking);
    // Set after Begin, so Side() is still null while Begin runs.
    unit._ally = ally;
    // Drops the attack that Begin has added, so the unit starts without abilities.
    unit.Abilities.clear();
    unit._battleDefinition = std::move(battleDefinition);
    // Must follow Begin, which allows relocation.
    unit.SetCanBeRelocated(false);
    return unit;
}

// This Begin adds no attack, so there is nothing to clear. The relocation flag is left as it is,
// and BattleDefinition returns null.
EnvironmentUnit& EnvironmentUnit::Create(BattleObjects& objects, Link<BaseDizaPlayer> ally, Link<BaseDizaPlayer> owner,
                                         Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange,
                                         Ptr<BattleLogic::DamageSystem> damageSystem, int range,
                                         Link<GameStateEventDispatcher> dispatcher) {
    auto& unit = objects.Keep(std::unique_ptr<EnvironmentUnit>(new EnvironmentUnit(objects)));
    unit.Begin(owner, tile, board, movementRange, std::move(damageSystem), range, dispatcher);
    unit._ally = ally;
    return unit;
}

std::string EnvironmentUnit::ToString() const { return Text("EnvironmentUnit", *this); }

}  // namespace BattleLogic
