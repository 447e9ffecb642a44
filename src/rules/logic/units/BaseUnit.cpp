/*
 * Sets up regiments and tracks their statistics, damage bonuses, losses and death. Modifiers turn
 * the base stats into cached stats that are handed to the damage system, so a change of modifiers
 * or soldiers drops the cache before passing new stats on. Incoming damage goes to the damage
 * system, then to the hit handlers, and may end in Die. One of the Begin overloads must run first,
 * because it supplies the damage system.
 */
#include "rules/logic/units/BaseUnit.h"
#include "rules/abilities/IAbility.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/MovementBFS.h"
#include <algorithm>

namespace BattleLogic {

int NameGenerator::start = 0;

std::string NameGenerator::GenerateName(const TileObject& object) {
    ++start;
    return object.ToString() + std::to_string(start);
}

namespace {

// Removes at most one occurrence, so a bonus added twice still counts once afterwards.
template <class T>
void RemoveFirst(std::vector<Ptr<T>>& list, const Ptr<T>& entry) {
    const auto found = std::find(list.begin(), list.end(), entry);
    if (found != list.end()) list.erase(found);
}

}  // namespace

BaseUnit::BaseUnit(BattleObjects& objects) : MovableUnit(objects) {}

void BaseUnit::Begin(Link<BaseDizaPlayer> owner, Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange,
                     int hp, int attack, Link<GameStateEventDispatcher> dispatcher) {
    MovableUnit::Begin(owner, tile, board, movementRange, dispatcher);
    // Replaces the stats into which MovableUnit::Begin has just written the movement range, so the
    // range is set again below.
    _baseStats = Stats::Zero();
    _baseStats->SetHP(hp);
    _baseStats->SetDamageMin(attack);
    _baseStats->SetDamageMax(attack);
    _baseStats->SetAttack(1);
    _baseStats->SetDefense(1);
    _baseStats->SetResist(1);
    _baseStats->SetMovement(movementRange);
    _baseStats->SetFullyRecoveredStackSize(1);
    _damageSystem = Make<BattleLogic::DamageSystem>(_baseStats, 1, _ownChance);
    SetCanBeRelocated(true);
    // From start = 4, this makes 5 and GenerateName makes 6, so the name ends in 6.
    ++NameGenerator::start;  // units created this way use two numbers
    Init();
}

void BaseUnit::Begin(Link<BaseDizaPlayer> owner, Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange,
                     Ptr<BattleLogic::DamageSystem> damageSystem, Link<GameStateEventDispatcher> dispatcher) {
    MovableUnit::Begin(owner, tile, board, movementRange, dispatcher);
    // The unit adopts the object that the damage system returns, not a copy, so movement and range
    // set later are written to it. If it isn't a Stats, the unit starts from zeros.
    const Ptr<const Stats> given = damageSystem->UnitStats().As<const Stats>();
    _baseStats = given ? Ptr<Stats>(std::const_pointer_cast<Stats>(given.Shared())) : Stats::Zero();
    _baseStats->SetMovement(movementRange);
    _damageSystem = std::move(damageSystem);
    Init();
}

// Comes last in both overloads of Begin, because the name is built from ToString, which reads HP
// in SimpleRanged and so needs the damage system.
void BaseUnit::Init() {
    SetName(NameGenerator::GenerateName(*this));
    PassiveAbilities.clear();
    DamagePartsModifiers.clear();
    _statModifiers.clear();
    _additiveBonusModifiers.clear();
    _multiplicativeBonusModifiers.clear();
}

Ptr<const IUnitStats> BaseUnit::BattleDefinition() const {
    return _unitDefinition ? _unitDefinition->BattleDefinition() : Ptr<const IUnitStats>();
}

std::vector<Link<INonCastable>> BaseUnit::NonCastableAbilities() const {
    std::vector<Link<INonCastable>> found;
    for (const Link<IActiveAbility> ability : Abilities)
        if (const Link<INonCastable> nonCastable = ability.As<INonCastable>()) found.push_back(nonCastable);
    return found;
}

// Statistics

void BaseUnit::SetPower(int power) {
    BaseStats()->SetDamageMin(power);
    BaseStats()->SetDamageMax(power);
}

void BaseUnit::SetSoldiers(int soldiers) {
    BaseStats()->SetStackSize(soldiers);
    _cachedModifiedStats = nullptr;
    _damageSystem->SetUnitStats(UnitStats());
    _damageSystem->SetUnitsLeft(soldiers);
    // Read back last, after the damage system has the new stats and number of soldiers.
    _damageSystem->SetOriginalHP(HP());
}

const Ptr<Stats>& BaseUnit::BaseStats() const {
    if (!_baseStats) _baseStats = Stats::Zero();
    return _baseStats;
}

// Each modifier works on the result of the one before, so their order counts. Without modifiers
// the result is the base stats object itself, and changes to it show at once.
const Ptr<const IStats>& BaseUnit::UnitStats() const {
    if (!_cachedModifiedStats) {
        Ptr<const IStats> stats = BaseStats();
        for (const Ptr<IStatsModifier>& modifier : _statModifiers) stats = modifier->Affect(stats);
        _cachedModifiedStats = std::move(stats);
    }
    return _cachedModifiedStats;
}

// The first present modifier that is immune to the new one blocks it: it is triggered, and nothing
// is added or reported. The loop ends right there, so OnTrigger may change the list.
void BaseUnit::AddModifier(Ptr<IStatsModifier> modifier) {
    _cachedModifiedStats = nullptr;
    for (const Ptr<IStatsModifier>& present : _statModifiers)
        if (const Ptr<IImmuneModifier> immune = present.As<IImmuneModifier>();
            immune && immune->IsImmuneTo(*modifier)) {
            immune->OnTrigger();
            return;
        }
    _statModifiers.push_back(modifier);
    _damageSystem->SetUnitStats(UnitStats());
    Report<BuffChangedEvent>(*this, std::move(modifier), true);
}

// Drops every occurrence, and reports the event even if there was none.
void BaseUnit::RemoveModifier(const Ptr<IStatsModifier>& modifier) {
    const Ptr<IStatsModifier> removed = modifier;  // copied, because `modifier` may refer to the list itself
    _cachedModifiedStats = nullptr;
    std::erase(_statModifiers, removed);
    _damageSystem->SetUnitStats(UnitStats());
    Report<BuffChangedEvent>(*this, removed, false);
}

// Damage modifiers

void BaseUnit::AddDamageBonus(Ptr<IDamagePartModifier> modifier) {
    _additiveBonusModifiers.push_back(std::move(modifier));
}

void BaseUnit::RemoveDamageBonus(const Ptr<IDamagePartModifier>& modifier) {
    RemoveFirst(_additiveBonusModifiers, modifier);
}

void BaseUnit::AddDamageBonus(Ptr<IDamagePostMultiplier> multiplier) {
    _multiplicativeBonusModifiers.push_back(multiplier);
    Report<BonusPostMultiplierChangedEvent>(*this, std::move(multiplier), true);
}

void BaseUnit::RemoveDamageBonus(const Ptr<IDamagePostMultiplier>& multiplier) {
    const Ptr<IDamagePostMultiplier> removed = multiplier;
    RemoveFirst(_multiplicativeBonusModifiers, removed);
    Report<BonusPostMultiplierChangedEvent>(*this, removed, false);
}

// Taking damage

void BaseUnit::TakeDamage(int32_t damage, Link<BaseUnit> attacker, const std::function<void()>& dispatchAttackEvent) {
    // Read before the damage lowers HP: a blow of 50 on 30 hit points reports 30 taken, though the
    // damage system gets the full 50.
    const int32_t taken = std::min(damage, HP());
    _damageSystem->DealDamage(damage);
    OnHitEventHandler.Raise(attacker);
    if (_damageSystem->IsDead()) Die();
    if (dispatchAttackEvent) dispatchAttackEvent();
    OnAfterTakenDamage.Raise(*this, taken);
}

void BaseUnit::Heal(int32_t amount) {
    int32_t hitpoints = 0, soldiers = 0;
    _damageSystem->Heal(amount, hitpoints, soldiers);
    Report<HealEffectEvent>(*this, hitpoints, soldiers);
}

// The flag is set before the handlers run, so a handler that hurts the unit again can't start a
// second death. They still find it on the board.
void BaseUnit::Die() {
    if (std::exchange(_hasDied, true)) return;  // pending damage may still hit a dead unit
    OnDeathEventHandler.Trigger(*this);
    RemoveUnit();
}

void BaseUnit::RemoveUnit() {
    RemoveFromBoard(Board());
    if (const Link<BaseDizaPlayer> owner = Owner()) owner->RemoveUnit(*this);
}

// An environment unit owned by A with ally B is friendly to units of both. Two environment units
// that only share an ally are not friendly.
bool BaseUnit::IsFriendly(BaseUnit& target) {
    if (Owner() == target.Owner()) return true;
    // An environment unit is on the side of its ally.
    return (AsEnvironmentUnit() && Side() == target.Owner()) ||
           (target.AsEnvironmentUnit() && target.Side() == Owner());
}

}  // namespace BattleLogic
