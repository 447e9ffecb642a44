#pragma once
#include "base/Event.h"
#include "rules/logic/damage/DamageModifiers.h"
#include "rules/logic/damage/DamageSystem.h"
#include "rules/logic/units/MovableUnit.h"
#include "rules/logic/units/StatsModifiers.h"

namespace BattleLogic {

class IActiveAbility;
class INonCastable;
class IPassiveAbility;
class UnitAttackedEvent;
enum class DamageReceivedEventType;

/// Generates unique names for units, from a text and a number that increases as long as the program runs.
struct NameGenerator {
    static int start;
    static std::string GenerateName(const TileObject& object);
};

/// The parameters of an attack besides attacker and defender.
struct AttackOptions {
    double DamageBonus = 0;  // additional share of the damage
    StatsFunction StatsModifier;
    double PreMultiplier = 1;
    BattleLogic::DamageType DamageType = BattleLogic::DamageType::Physical;
    /// A negative id stands for direct damage, and is the negated DamageReceivedEventType.
    int AnimationID = 0;
};

/// A blow uses up what protects its target. A forecast respects that, too, but computer players don't know of it.
enum class DamagePurpose { Blow, Forecast, Estimate };

/// A regiment: a stack of soldiers with statistics, abilities and modifiers.
class BaseUnit : public MovableUnit {
public:
    Link<BaseUnit> AsUnit() override { return this; }

    virtual const std::string& Name() const { return _name; }
    virtual void SetName(std::string name) { _name = std::move(name); }
    /// Throws while the unit is still being made; see HasDamageSystem.
    BattleLogic::DamageSystem& DamageSystem() const { return *_damageSystem; }
    bool HasDamageSystem() const { return static_cast<bool>(_damageSystem); }
    void SetDamageSystem(Ptr<BattleLogic::DamageSystem> damageSystem) { _damageSystem = std::move(damageSystem); }
    int32_t HP() const { return _damageSystem->HP(); }
    /// The unit that summoned this one.
    Link<BaseUnit> Spawner() const { return _spawner; }
    void SetSpawner(Link<BaseUnit> spawner) { _spawner = spawner; }
    /// Returns null for a unit that wasn't built from a definition.
    const Ptr<const IUnitDefinition>& UnitDefinition() const { return _unitDefinition; }
    void SetUnitDefinition(Ptr<const IUnitDefinition> definition) { _unitDefinition = std::move(definition); }
    virtual Ptr<const IUnitStats> BattleDefinition() const;

    // Hooks. The attacker of a hit may be null.
    EventHandler<BaseUnit> OnBeforeMoveEventHandler;
    EventHandler<BaseUnit> OnAfterMoveEventHandler;
    EventHandler<BaseUnit> OnDeathEventHandler;
    EventHandler<BaseUnit> OnAddToBoardEventHandler;
    EventHandler<BaseUnit> OnRemoveFromBoardEventHandler;
    Event<Link<BaseUnit>> OnHitEventHandler;              // attacker
    Event<BaseUnit&, int> OnAfterTakenDamage;             // this unit, hit points taken
    Event<const Ptr<UnitAttackedEvent>&> OnUnitAttacked;  // this unit has attacked

    /// The abilities in the order in which they are shown. The battle's objects own them.
    std::vector<Link<IActiveAbility>> Abilities;
    std::vector<Link<IPassiveAbility>> PassiveAbilities;
    std::vector<Link<INonCastable>> NonCastableAbilities() const;
    /// Returns the first active or passive ability of this class, or null.
    template <class A>
    Link<A> FindAbility() const {
        for (const auto& ability : Abilities)
            if (const Link<A> found = ability.template As<A>()) return found;
        for (const auto& ability : PassiveAbilities)
            if (const Link<A> found = ability.template As<A>()) return found;
        return {};
    }

    // Statistics

    int MovementRange() const override { return UnitStats()->Movement(); }
    void SetMovementRange(int range) override { BaseStats()->SetMovement(range); }
    void SetPower(int power);
    /// Changes the number of soldiers with which the unit goes into battle.
    void SetSoldiers(int soldiers);
    const Ptr<Stats>& BaseStats() const;
    void SetBaseStats(Ptr<Stats> stats) { _baseStats = std::move(stats); }
    /// The base stats with all modifiers applied. They are cached until a modifier is added or removed.
    const Ptr<const IStats>& UnitStats() const;
    /// Returns the modifiers in the order in which they are applied.
    const std::vector<Ptr<IStatsModifier>>& StatModifiers() const { return _statModifiers; }
    void AddModifier(Ptr<IStatsModifier> modifier);
    void RemoveModifier(const Ptr<IStatsModifier>& modifier);

    // Damage modifiers

    void AddDamageBonus(Ptr<IDamagePartModifier> modifier);
    void RemoveDamageBonus(const Ptr<IDamagePartModifier>& modifier);
    void AddDamageBonus(Ptr<IDamagePostMultiplier> multiplier);
    void RemoveDamageBonus(const Ptr<IDamagePostMultiplier>& multiplier);
    const std::vector<Ptr<IDamagePartModifier>>& AdditiveBonusModifiers() const { return _additiveBonusModifiers; }
    const std::vector<Ptr<IDamagePostMultiplier>>& MultiplicativeBonusModifiers() const {
        return _multiplicativeBonusModifiers;
    }
    /// The abilities that change the damage of attacks on this unit.
    std::vector<Link<IDamagePartsModifier>> DamagePartsModifiers;

    // Attacking

    /// Returns the parts of the damage, or none if the defender was already dead.
    virtual DamagePartList Attack(BaseUnit& defender, const AttackOptions& options = {});
    /// `multipliers` receives the factors that were applied to the damage.
    Ptr<DamageResult> ComputeDamageTo(DamagePurpose purpose, ITile& attackerTile, ITile& defenderTile,
                                      std::vector<DamageMultiplier>& multipliers, BaseUnit& defender,
                                      const AttackOptions& options);
    /// Returns the final damage of this unit's last attack.
    int32_t LastDamageDealt() const { return _lastDamageDealt; }
    void DispatchAttackEvent(BaseUnit& defender, int32_t totalDamage, DamageType type, const DamagePartList& parts,
                             bool triggerPostEvents, const std::vector<DamageMultiplier>& postMultipliers,
                             int animationID);

    // Damage without an attack roll
    Ptr<DamageResult> DealDirectDamage(int32_t baseDamage, BaseUnit& defender, DamageType damageType,
                                       DamageReceivedEventType eventType);
    /// The unit takes damage without an attacker, for example from fire or bleeding.
    Ptr<DamageResult> GetDirectDamage(int32_t baseDamage, DamageReceivedEventType eventType);
    void RawAttack(BaseUnit& defender, DamageType damageType, float multiplier, int animationID);
    void RawKill(BaseUnit& defender, int animationID);

    // Predictions, which deal no damage and draw no random numbers. Null tiles stand for the units' current tiles.
    int32_t ComputeAttackDamage(BaseUnit& defender, const AttackOptions& options = {});
    BattleLogic::DamagePrediction DamagePrediction(BaseUnit& defender, const AttackOptions& options = {},
                                                   Link<ITile> attackerTile = {}, Link<ITile> defenderTile = {});
    BattleLogic::DamagePrediction RawDamagePrediction(BaseUnit& defender, float multiplier, DamageType damageType);
    int32_t ComputeFakeAttackDamage(double preMultiplier, const StatsFunction& statsModifier = {});

    // For forecasts, which load the dice: the damage of Attack and of RawAttack, and what direct damage takes from this
    // unit
    int32_t ForeseenDamage(BaseUnit& defender, const AttackOptions& options);
    int32_t RawDamage(BaseUnit& defender, DamageType damageType, float multiplier);
    int32_t ForeseenLoss(int32_t directDamage);

    /// Applies the offensive modifiers of the first list, and then the defensive ones of the second.
    static DamagePartList CalculateAdditiveBonuses(const std::vector<Ptr<IDamagePartModifier>>& attackerModifiers,
                                                   const std::vector<Ptr<IDamagePartModifier>>& defenderModifiers,
                                                   int32_t baseDamage, BaseUnit& unit, ITile& attackerTile,
                                                   BaseUnit& defender, ITile& defenderTile, DamageType type);

    // Taking damage

    /// `dispatchAttackEvent` is called to report the hit, after the unit's death if it dies.
    virtual void TakeDamage(int32_t damage, Link<BaseUnit> attacker, const std::function<void()>& dispatchAttackEvent);
    void Heal(int32_t amount);
    void Die();
    /// Removes the unit from the board and from its side.
    void RemoveUnit();

    bool IsFriendly(BaseUnit& target);

    void OnBeforeMove() override { OnBeforeMoveEventHandler.Trigger(*this); }
    void OnAddToBoard() override { OnAddToBoardEventHandler.Trigger(*this); }
    void OnRemoveFromBoard() override { OnRemoveFromBoardEventHandler.Trigger(*this); }
    void OnAfterMove() override { OnAfterMoveEventHandler.Trigger(*this); }

protected:
    explicit BaseUnit(BattleObjects& objects);
    // The two ways to initialize a unit. The order of their steps matters for events and names.
    void Begin(Link<BaseDizaPlayer> owner, Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange, int hp,
               int attack, Link<GameStateEventDispatcher> dispatcher);
    void Begin(Link<BaseDizaPlayer> owner, Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange,
               Ptr<BattleLogic::DamageSystem> damageSystem, Link<GameStateEventDispatcher> dispatcher);

private:
    void Init();
    double ComputeMultipliers(const IStats& unitStats, BaseUnit& defender, ITile& attackerTile,
                              double initialMultiplier, std::vector<DamageMultiplier>& multipliers);
    void DealDamageTo(BaseUnit& defender, DamageType damageType, int animationID, const Ptr<DamageResult>& result,
                      const std::vector<DamageMultiplier>& multipliers);
    /// Returns the damage that results from a fixed amount on this defender.
    static Ptr<DamageResult> FixedDamage(int32_t amount, BaseUnit& defender, bool isForecast = false);
    void RawAttackInternal(BaseUnit& defender, int32_t damage, int animationID);
    void ApplyDamagePartsModifiers(DamageResult& result, bool isForecast);

    std::string _name;
    DetRNG _ownChance{0};  // used until the unit gets the battle's generator
    Ptr<BattleLogic::DamageSystem> _damageSystem;
    Link<BaseUnit> _spawner;
    mutable Ptr<Stats> _baseStats;
    Ptr<const IUnitDefinition> _unitDefinition;
    std::vector<Ptr<IDamagePartModifier>> _additiveBonusModifiers;
    std::vector<Ptr<IDamagePostMultiplier>> _multiplicativeBonusModifiers;
    mutable Ptr<const IStats> _cachedModifiedStats;
    bool _hasDied = false;
    std::vector<Ptr<IStatsModifier>> _statModifiers;
    int32_t _lastDamageDealt = 0;
};

}  // namespace BattleLogic
