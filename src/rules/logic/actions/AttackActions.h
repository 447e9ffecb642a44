#pragma once
#include "base/Event.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/units/BaseUnit.h"
#include "rules/logic/units/StatsModifiers.h"

namespace BattleLogic {

struct IReturnToDustDefinition;
struct ISoulTradeDefinition;

/// The default attack of a unit.
class AttackAction : public YieldAction {
public:
    /// Throws if the attacker is null.
    AttackAction(Link<BaseUnit> attacker, Link<BaseUnit> target, double bonus = 0, double preMultiplier = 1,
                 int animationID = 0, DamageType damageType = DamageType::Physical);

    Link<BaseUnit> Attacker;
    Link<BaseUnit> Target;
    /// Raised after the attack. Abilities use it to add steps of their own.
    Event<DizaBattleState&> OnAfterAttack;
    std::vector<Subscription> AfterAttackSteps;  // keeps these steps subscribed as long as the action lives

    void Apply(DizaBattleState& state) final;
    void Foresee(Forecast& forecast) final;
    /// The options of the attack.
    virtual AttackOptions Blow() const { return Options({}, _preMultiplier, damageType, _animationID); }
    DamagePrediction MyDamagePrediction(ITile& attackerTile, const StatsFunction& modifier) override;
    std::string ToString() const override;

protected:
    virtual void ApplyInternal(DizaBattleState&) { Attacker->Attack(*Target, Blow()); }
    AttackOptions Options(StatsFunction statsModifier, double preMultiplier, DamageType damageType,
                          int animationID = 0) const;

    double bonus;
    DamageType damageType;

private:
    double _preMultiplier;
    int _animationID;
};

/// Deals magical damage, but its prediction is that of a plain attack.
class MagicalAttackAction : public AttackAction {
public:
    MagicalAttackAction(Link<BaseUnit> attacker, Link<BaseUnit> target, double bonus, double preMultiplier)
        : AttackAction(attacker, target, bonus), magicalPreMultiplier(preMultiplier) {}
    std::string ToString() const override;

    AttackOptions Blow() const override { return Options({}, magicalPreMultiplier, DamageType::Magical); }

protected:
    double magicalPreMultiplier;
};

class NoCritsMagicalAttackAction final : public MagicalAttackAction {
public:
    using MagicalAttackAction::MagicalAttackAction;
    AttackOptions Blow() const override {
        return Options(NoCriticalModifier::ModifierFunc, magicalPreMultiplier, DamageType::Magical);
    }
};

/// Always deals physical damage, even if the prediction uses another type.
class NoCritsAttackAction final : public AttackAction {
public:
    NoCritsAttackAction(Link<BaseUnit> attacker, Link<BaseUnit> target, double bonus, double preMultiplier,
                        DamageType damageType);
    AttackOptions Blow() const override {
        return Options(NoCriticalModifier::ModifierFunc, _preMultiplier, DamageType::Physical);
    }
    DamagePrediction MyDamagePrediction(ITile& attackerTile, const StatsFunction& modifier) override;

private:
    double _preMultiplier;
};

class NoCritsPhysicalAttackAction final : public AttackAction {
public:
    NoCritsPhysicalAttackAction(Link<BaseUnit> attacker, Link<BaseUnit> target, double bonus, double preMultiplier);
    AttackOptions Blow() const override {
        return Options(NoCriticalModifier::ModifierFunc, _preMultiplier, DamageType::Physical);
    }
    DamagePrediction MyDamagePrediction(ITile& attackerTile, const StatsFunction& modifier) override;

private:
    double _preMultiplier;
};

/// An attack with a given base damage.
class SpecificAttackAction final : public AttackAction {
public:
    SpecificAttackAction(Link<BaseUnit> attacker, Link<BaseUnit> target, int damage, DamageType damageType,
                         double bonus, bool ignoreHeightBonus, bool ignoreAttackRating);
    AttackOptions Blow() const override { return Options(Wrapper(), 1, damageType); }
    DamagePrediction MyDamagePrediction(ITile& attackerTile, const StatsFunction& modifier) override;
    std::string ToString() const override;

private:
    StatsFunction Wrapper() const;

    int _damage;
    bool _ignoreHeightBonus;
    bool _ignoreAttackRating;
};

/// Deals as much damage as the target has hit points.
class RawKillAction final : public YieldAction {
public:
    /// Throws if the attacker is null.
    RawKillAction(Link<BaseUnit> attacker, BaseUnit& target, int animationID, DamageType damageType);
    void Apply(DizaBattleState& state) override;
    void Foresee(Forecast& forecast) override;
    DamagePrediction MyDamagePrediction(ITile& attackerTile, const StatsFunction& modifier) override;
    std::string ToString() const override;

private:
    Link<BaseUnit> _attacker;
    BaseUnit& _target;
    int _animationID;
    DamageType _damageType;
};

/// Kills a weak target and wounds a strong one.
class ReturnToDustAction final : public YieldAction {
public:
    ReturnToDustAction(BaseUnit& attacker, BaseUnit& target, Ptr<const IReturnToDustDefinition> definition);
    void Apply(DizaBattleState& state) override;
    void Foresee(Forecast& forecast) override;
    DamagePrediction MyDamagePrediction(ITile& attackerTile, const StatsFunction& modifier) override;

private:
    bool Kills() const;

    BaseUnit& _attacker;
    BaseUnit& _target;
    Ptr<const IReturnToDustDefinition> _definition;
};

/// Exchanges the health of two units, as shares of their full strength.
class SoulTradeAction final : public YieldAction {
public:
    SoulTradeAction(BaseUnit& caster, BaseUnit& target, Ptr<const ISoulTradeDefinition> definition);
    void Apply(DizaBattleState& state) override;

private:
    void ApplyHealthChange(BaseUnit& unit, float share, DizaBattleState& state);

    BaseUnit& _caster;
    BaseUnit& _target;
    Ptr<const ISoulTradeDefinition> _definition;
};

/// Heals the unit by the damage of its next attack. It listens for that attack as soon as it is created.
class HealAfterAttackAction final : public YieldAction {
public:
    explicit HealAfterAttackAction(BaseUnit& unit);
    void Apply(DizaBattleState& state) override;
    void Foresee(Forecast& forecast) override;
    std::string ToString() const override;

private:
    BaseUnit& _unit;
    int _attackDamage = 0;
    Subscription _recording;
};

/// Has no effect except for its event.
class AttackedEmptyTileAction final : public YieldAction {
public:
    AttackedEmptyTileAction(TileObject& unit, ITile& to, DizaBattleState& state);

    Link<ITile> To;

    void Apply(DizaBattleState& state) override;
    std::string ToString() const override;

private:
    DizaBattleState& _state;
};

}  // namespace BattleLogic
