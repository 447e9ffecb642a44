#pragma once
#include "battle/logic/DizaBattleState.h"
#include "battle/logic/actions/PlayerAction.h"
#include "battle/logic/board/Board.h"
#include "battle/logic/board/TerrainEffects.h"
#include "battle/logic/units/BaseUnit.h"

namespace BattleLogic {

/// Puts a change on a unit and takes it away when its time is up. While the time runs, the battle's turn-will-change
/// list holds the action: that is how dispelling finds it.
class ExpireBuffAction : public YieldAction, public IRemovable, public IHelpful {
public:
    Link<BaseUnit> Caster;
    Link<BaseUnit> Target;

    void Apply(DizaBattleState& state) final;
    void RemoveSelf() final;
    Link<ITile> Tile() const final { return Target->CurrentTile(); }

protected:
    /// Below 0 turns it stays for good. Counts every turn change, or the turns of the target's owner.
    ExpireBuffAction(BaseUnit& caster, BaseUnit& target, DizaBattleState& turnSystem, int expireAfterTurns,
                     bool countOnEachTurnChange);

    virtual void AddBuff() = 0;
    virtual void RemoveBuff() = 0;
    /// Its time is up.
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
    bool IsHelpful() const override;
    std::string ToString() const override;

private:
    void AddBuff() override;
    void RemoveBuff() override;

    Ptr<IDamagePostMultiplier> _damageMultiplier;
};

/// Decides whether the target can be pushed, pulled or swapped.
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

/// Bleeding: the target loses hit points whenever another side's turn begins, the last time when the turn in which its
/// time runs out has ended. Dispelling it, or the end of the target, ends it at once.
class AddMovementDamageBuffAction final : public ExpireBuffAction {
public:
    AddMovementDamageBuffAction(BaseUnit& caster, BaseUnit& target, DizaBattleState& turnSystem, int damage,
                                int expireAfterTurns, bool countOnEachTurnChange);
    bool IsHelpful() const override { return false; }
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

/// Takes timed buffs of one class away; T is ExpireBuffAction or one of its kinds.
template <class T>
class DispelBuffAction final : public YieldAction {
public:
    using Condition = std::function<bool(T&)>;

    DispelBuffAction(TileObject& unit, Condition condition) : YieldAction(&unit), _condition(std::move(condition)) {}

    static std::vector<Ptr<T>> GetRemovables(DizaBattleState& state, const Condition& condition) {
        auto buffs = state.OnTurnWillChangeEventHandler.template BoundObjects<T>();
        std::erase_if(buffs, [&](const Ptr<T>& buff) { return !condition(*buff); });
        return buffs;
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

/// Takes terrain effects of one class away, like fire.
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

/// Sets a tile on fire. The fire burns with the stack that the unit had when the action was built, without critical
/// hits.
class AddFireEffectAction final : public YieldAction {
public:
    AddFireEffectAction(BaseUnit& unit, ITile& to, DizaBattleState& turnSystem, double damagePercentage = 0.25);

    Link<ITile> To;
    Link<BaseUnit> Unit;

    void Apply(DizaBattleState& state) override;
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
