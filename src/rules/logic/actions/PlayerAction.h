#pragma once
#include "rules/logic/board/TileObject.h"
#include "rules/logic/damage/DamageResult.h"
#include "rules/logic/units/Stats.h"

namespace BattleLogic {

class DizaBattleState;
class Forecast;

/// An action that changes the battle. All changes are made by actions: sides create them, the runner executes them, and
/// computer players compare them. Actions are shared, and don't own the units and tiles that they refer to.
class PlayerAction : public BattleObject, public std::enable_shared_from_this<PlayerAction> {
public:
    virtual Link<BaseDizaPlayer> Player() const = 0;
    virtual void Apply(DizaBattleState& state) = 0;
    /// Called before Apply when a side plays the action, but not for side effects.
    virtual void FinishTurn() {}
    virtual std::string ToString() const { return "PlayerAction"; }

protected:
    /// Returns a Ptr to an action from within its own member functions.
    template <class A>
    static Ptr<A> Self(A* action) {
        return Ptr<A>(std::static_pointer_cast<A>(action->shared_from_this()));
    }
    /// Describes a unit, a tile or an action. Returns an empty string for null.
    template <class T>
    static std::string TextOf(const T& thing) {
        return thing ? thing->ToString() : std::string();
    }
};

/// An action of one unit. It usually ends the unit's turn.
class TileObjectAction : public PlayerAction {
public:
    explicit TileObjectAction(Link<TileObject> source) : Source(source) {}

    Link<TileObject> Source;  // may be null

    Link<BaseDizaPlayer> Player() const override { return Source->Owner(); }
    void FinishTurn() override;
    /// Tells the forecast what Apply would do. By default that harms and heals nobody.
    virtual void Foresee(Forecast&) {}
};

/// Ends the unit's turn without doing anything else. Also the base class of actions that can predict their damage.
class YieldAction : public TileObjectAction {
public:
    using TileObjectAction::TileObjectAction;

    void Apply(DizaBattleState&) override {}
    virtual DamagePrediction MyDamagePrediction(ITile&, const StatsFunction&) { return DamagePrediction::Zero(); }
    std::string ToString() const override;

protected:
    static Link<TileObject> ContentFrom(DizaBattleState& state, ITile& tile);
    Link<TileObject> SourceFrom(DizaBattleState& state) const;
};

class MoveAction : public YieldAction {
public:
    MoveAction(TileObject& unit, ITile& to, MoveFlags flags) : YieldAction(&unit), To(&to), _moveFlags(flags) {}

    Link<ITile> To;

    void Apply(DizaBattleState& state) override;
    void Foresee(Forecast& forecast) override;
    std::string ToString() const override;

private:
    MoveFlags _moveFlags;
};

/// Moves the unit only if it is still on the board.
class ConditionalMoveAction final : public MoveAction {
public:
    ConditionalMoveAction(TileObject& unit, ITile& to) : MoveAction(unit, to, MoveFlags::Normal) {}
    void Apply(DizaBattleState& state) override;
    std::string ToString() const override;
};

class SwapAction final : public YieldAction {
public:
    SwapAction(TileObject& unit, TileObject& with) : YieldAction(&unit), With(&with) {}

    Link<TileObject> With;

    void Apply(DizaBattleState& state) override;
    void Foresee(Forecast& forecast) override;
    std::string ToString() const override;
};

/// Combines several actions. Only the turn of the source unit ends.
class SequenceAction final : public TileObjectAction {
public:
    using List = std::vector<Ptr<TileObjectAction>>;

    /// The source is that of the first action.
    explicit SequenceAction(List actions);
    SequenceAction(List actions, Link<TileObject> source);

    static Ptr<SequenceAction> MoveAndAttack(Ptr<TileObjectAction> move, Ptr<TileObjectAction> attack);
    static Ptr<SequenceAction> MoveAndAbility(Ptr<TileObjectAction> move, Ptr<TileObjectAction> ability);

    List Actions;

    void Apply(DizaBattleState& state) override;
    void Foresee(Forecast& forecast) override;
    std::string ToString() const override;
};

class GenericUnitAction final : public TileObjectAction {
public:
    GenericUnitAction(Link<TileObject> unit, std::function<void()> action,
                      std::function<void(Forecast&)> foresight = {})
        : TileObjectAction(unit), _action(std::move(action)), _foresight(std::move(foresight)) {}
    void Apply(DizaBattleState& state) override;
    void Foresee(Forecast& forecast) override;

private:
    std::function<void()> _action;
    std::function<void(Forecast&)> _foresight;
};

class GenericAction final : public PlayerAction {
public:
    GenericAction(Link<BaseDizaPlayer> player, std::function<void()> action)
        : _player(player), _action(std::move(action)) {}
    Link<BaseDizaPlayer> Player() const override { return _player; }
    void Apply(DizaBattleState& state) override;

private:
    Link<BaseDizaPlayer> _player;
    std::function<void()> _action;
};

class SurrenderAction final : public PlayerAction {
public:
    explicit SurrenderAction(BaseDizaPlayer& player) : _player(&player) {}
    Link<BaseDizaPlayer> Player() const override { return _player; }
    void Apply(DizaBattleState& state) override;

private:
    Link<BaseDizaPlayer> _player;
};

/// Classifies actions for computer players. All functions return false for null.
struct ActionExtensions {
    static bool IsOffensive(const PlayerAction* action);
    /// Returns true for an attack, with or without a move before it.
    static bool IsDefaultAttack(const PlayerAction* action);
    static bool IsAbilityAction(const PlayerAction* action);
    /// Returns true for a sequence in which all moves lead to items.
    static bool IsMoveToItem(const PlayerAction* action);
};

}  // namespace BattleLogic
