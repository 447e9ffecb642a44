#pragma once
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

/// Adds a buff to a unit and removes it when its time is up.
class ExpireBuffAction : public YieldAction, public IRemovable, public IHelpful {
public:
    Link<BaseUnit> Caster;
    Link<BaseUnit> Target;

    void Apply(DizaBattleState& state) final;
    void RemoveSelf() final;
    Link<ITile> Tile() const final { return Target->CurrentTile(); }
    /// Returns the buffs whose time is running, the oldest first.
    static std::vector<Ptr<ExpireBuffAction>> Running(const DizaBattleState& state);

protected:
    /// A negative number of turns means forever. Either every turn change counts, or only the turns of the target's
    /// owner.
    ExpireBuffAction(BaseUnit& caster, BaseUnit& target, DizaBattleState& turnSystem, int expireAfterTurns,
                     bool countOnEachTurnChange);

    virtual void AddBuff() = 0;
    virtual void RemoveBuff() = 0;
    /// Called when the time of the buff is up.
    virtual void Expire() { RemoveBuff(); }

    DizaBattleState& TurnSystem;

private:
    void OnTurnChanged(DizaBattleState& state);
    void AddBuffToTurnSystem();
    void RemoveBuffFromTurnSystem();

    int _expireAfterTurns;
    bool _countOnEachTurnChange;
};

class AddStatsBuffAction final : public ExpireBuffAction {
public:
    AddStatsBuffAction(BaseUnit& caster, BaseUnit& target, Ptr<IStatsModifier> buff, DizaBattleState& turnSystem,
                       int expireAfterTurns, bool countOnEachTurnChange);

    Ptr<IStatsModifier> Buff;

    void Foresee(Forecast& forecast) override;
    bool IsHelpful() const override;
    std::string ToString() const override;

private:
    void AddBuff() override;
    void RemoveBuff() override;
};

class AddDamageBuffAction final : public ExpireBuffAction {
public:
    AddDamageBuffAction(BaseUnit& caster, BaseUnit& target, Ptr<IDamagePostMultiplier> damageMultiplier,
                        DizaBattleState& turnSystem, int expireAfterTurns, bool countOnEachTurnChange);
    void Foresee(Forecast& forecast) override;
    bool IsHelpful() const override;
    std::string ToString() const override;

private:
    void AddBuff() override;
    void RemoveBuff() override;

    Ptr<IDamagePostMultiplier> _damageMultiplier;
};

/// Allows or forbids other units to push, pull or swap the target.
class AddRelocationBuffAction final : public ExpireBuffAction {
public:
    AddRelocationBuffAction(BaseUnit& caster, BaseUnit& target, bool canBeRelocated, DizaBattleState& turnSystem,
                            int expireAfterTurns, bool countOnEachTurnChange);
    bool IsHelpful() const override { return _canBeRelocated; }
    std::string ToString() const override;

private:
    void AddBuff() override;
    void RemoveBuff() override;

    bool _canBeRelocated;
};

/// Bleeding: the target loses hit points at the start of each turn of another side, the last time after the turn in
/// which the buff expires. It ends at once if it is dispelled or if the target leaves the board.
class AddMovementDamageBuffAction final : public ExpireBuffAction {
public:
    AddMovementDamageBuffAction(BaseUnit& caster, BaseUnit& target, DizaBattleState& turnSystem, int damage,
                                int expireAfterTurns, bool countOnEachTurnChange);
    bool IsHelpful() const override { return false; }
    static bool IsBleeding(const BaseUnit& unit, const DizaBattleState& state);
    std::string ToString() const override;

private:
    void AddBuff() override;
    void RemoveBuff() override;
    void Expire() override { _isLastTime = true; }
    void Bleed(DizaBattleState& state);
    void OnTargetRemoved(BaseUnit&) { RemoveSelf(); }

    int _damage;
    bool _isLastTime = false;
};

class RemoveBuffAction final : public YieldAction {
public:
    RemoveBuffAction(BaseUnit& caster, BaseUnit& buffedUnit, Ptr<IStatsModifier> buff);

    Link<BaseUnit> Caster;
    Link<BaseUnit> BuffedUnit;
    Ptr<IStatsModifier> Buff;

    void Apply(DizaBattleState& state) override;
    std::string ToString() const override;
};

/// Removes timed buffs of one class. T is ExpireBuffAction or a subclass.
template <class T>
class DispelBuffAction final : public YieldAction {
public:
    using Condition = std::function<bool(T&)>;

    DispelBuffAction(TileObject& unit, Condition condition) : YieldAction(&unit), _condition(std::move(condition)) {}

    static std::vector<Ptr<T>> GetRemovables(DizaBattleState& state, const Condition& condition) {
        std::vector<Ptr<T>> found;
        for (const Ptr<ExpireBuffAction>& buff : ExpireBuffAction::Running(state))
            if (const Ptr<T> removable = buff.As<T>(); removable && condition(*removable)) found.push_back(removable);
        return found;
    }
    static Tiles GetTiles(DizaBattleState& state, const Condition& condition) {
        Tiles tiles;
        for (const Ptr<T>& buff : GetRemovables(state, condition)) tiles.push_back(buff->Tile());
        return TileHelpers::Distinct(tiles);
    }

    void Apply(DizaBattleState& state) override {
        for (const Ptr<T>& buff : GetRemovables(state, _condition)) buff->RemoveSelf();
    }

private:
    Condition _condition;
};

/// Removes terrain effects of one class, such as fire.
template <class T>
class DispelEffectAction final : public YieldAction {
public:
    explicit DispelEffectAction(TileObject& unit) : YieldAction(&unit) {}

    static std::vector<Link<T>> GetEffects(DizaBattleState& state) {
        std::vector<Link<T>> effects;
        for (const Link<ITile> tile : state.Board().Tiles())
            for (const Link<TerrainEffect> effect : tile->TerrainEffects(state.Board()))
                if (const Link<T> found = effect.As<T>()) effects.push_back(found);
        return effects;
    }
    static Tiles GetTiles(DizaBattleState& state) {
        Tiles tiles;
        for (const Link<T> effect : GetEffects(state)) tiles.push_back(effect->Tile());
        return TileHelpers::Distinct(tiles);
    }

    void Apply(DizaBattleState& state) override {
        for (const Link<T> effect : GetEffects(state)) effect->RemoveSelf();
    }
};

/// Sets a tile on fire. The fire's damage is based on the unit's stack when the action was created, without critical
/// hits.
class AddFireEffectAction final : public YieldAction {
public:
    AddFireEffectAction(BaseUnit& unit, ITile& to, DizaBattleState& turnSystem, double damagePercentage = 0.25);

    Link<ITile> To;
    Link<BaseUnit> Unit;

    void Apply(DizaBattleState& state) override;
    /// Tells what the fire takes in one turn.
    void Foresee(Forecast& forecast) override;
    std::string ToString() const override;

private:
    DizaBattleState& _turnSystem;
    Ptr<DamageSystem> _damageSystem;
    double _damagePercentage;
};

class RemoveAllUnitsWithCondition final : public YieldAction {
public:
    using Condition = std::function<bool(BaseUnit&)>;

    RemoveAllUnitsWithCondition(TileObject& unit, Condition condition);
    static std::vector<Link<BaseUnit>> GetUnits(DizaBattleState& state, const Condition& condition);
    static Tiles GetTiles(DizaBattleState& state, const Condition& condition);

    void Apply(DizaBattleState& state) override;

private:
    Condition _condition;
};

}  // namespace BattleLogic
