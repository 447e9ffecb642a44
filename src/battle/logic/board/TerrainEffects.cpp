/*
 * Lets effects on a tile change attacks on the unit there, burn it or heal it. The protective
 * effects are passive: GetDamagePart looks up who stands on the tile and answers with one share,
 * or with DamagePart::None when a condition fails. Fire and healing are active instead: their
 * constructors hook a method into the battle state's turn-change event, and that method acts only
 * on a unit whose owner is the current player. Fire counts down and unhooks itself, while healing
 * stays hooked.
 */
#include "battle/logic/board/TerrainEffects.h"
#include "base/numbers.h"
#include "battle/abilities/auras/DivinePresenceAbility.h"
#include "battle/abilities/auras/SandStormAbility.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/events/EffectEvents.h"
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/logic/DizaBattleState.h"
#include "battle/logic/DizaGameModelException.h"
#include "battle/logic/board/Board.h"
#include "battle/logic/board/HexMath.h"
#include "battle/logic/units/BaseUnit.h"

namespace BattleLogic {

// Effects that only change how the tile is seen keep this default, fire among them, since its
// damage comes from DamagePerTurn.
DamagePart TerrainEffect::GetDamagePart(Board&, ITile&, int, DamageType, Link<BaseUnit>) const {
    return DamagePart::None;
}

// Caster must be set by now, although the constructor lets it be empty. Hinders gets here only
// when the inner tile does not hinder already.
bool BattlefieldControlTile::IsHinderedBy(const TileObject& unit) const { return unit.Owner() != Caster->Owner(); }

DivinePresenceEffect::DivinePresenceEffect(Ptr<const IDivinePresenceDefinition> definition, BaseUnit& caster)
    : _definition(std::move(definition)), _caster(caster) {}

DamagePart DivinePresenceEffect::GetDamagePart(Board& board, ITile& tile, int, DamageType,
                                               Link<BaseUnit> attacker) const {
    const Ptr<const IUnitStats> stats = attacker ? attacker->BattleDefinition() : Ptr<const IUnitStats>();
    const Link<BaseUnit> unit = TileHelpers::UnitOn(tile, board);
    // The null tests come first because HasTag dereferences the stats. The caster's own tile
    // qualifies too, as only owners are compared.
    if (!stats || !unit || unit->Owner() != _caster.Owner() ||
        !UnitStatsExtension::HasTag(*stats, AffectedAttackerType))
        return DamagePart::None;
    return DamagePart::Share(DamagePartType::DivinePresence, _definition->DamageReductionPercentage,
                             DamagePartApplyType::PostMultiplicative);
}

DamagePart MagicalAuraEffect::GetDamagePart(Board& board, ITile& tile, int, DamageType type, Link<BaseUnit>) const {
    const Link<TileObject> content = tile.GetContent(board);
    // The attacker plays no part here, so magical damage without one, such as fire, is reduced as
    // well.
    if (type != DamageType::Magical || !content || content->Owner() != Owner->Owner()) return DamagePart::None;
    // The sign is turned: a Bonus of 20 gives a share of -20.
    return DamagePart::Share(DamagePartType::MagicalAura, -static_cast<float>(Bonus),
                             DamagePartApplyType::AdditivePercentage);
}

SandStormEffect::SandStormEffect(Ptr<const ISandStormDefinition> definition, BaseUnit& caster)
    : _definition(std::move(definition)), _caster(caster) {}

DamagePart SandStormEffect::GetDamagePart(Board& board, ITile& tile, int, DamageType, Link<BaseUnit> attacker) const {
    const Link<BaseUnit> unit = TileHelpers::UnitOn(tile, board);
    // Distance 1 is a neighbour and gets no reduction; from distance 2 on the storm protects.
    if (!attacker || !unit || !unit->IsFriendly(_caster) || HexMath::Distance(*attacker->CurrentTile(), tile) <= 1)
        return DamagePart::None;
    return DamagePart::Share(DamagePartType::SandStorm, _definition->DamageReductionPercentage,
                             DamagePartApplyType::PostMultiplicative);
}

FireEffect::FireEffect(ITile& tile, DizaBattleState& state, Ptr<DamageSystem> damageSystem,
                       BaseDizaPlayer& owningPlayer, double damagePercentage)
    : _damagePercentage(damagePercentage),
      _damageSystem(std::move(damageSystem)),
      _tile(tile),
      _owningPlayer(owningPlayer),
      _battleState(state) {
    // Only the hook is set here; whoever creates the fire must also add it to the tile. The object
    // has to stay alive until RemoveSelf has taken the hook off.
    state.OnTurnWillChangeEventHandler.AddAction(this, &FireEffect::DamagePerTurn);
}

void FireEffect::RemoveSelf() {
    _battleState.OnTurnWillChangeEventHandler.RemoveAction(this, &FireEffect::DamagePerTurn);
    _tile.RemoveTerrainEffect(_battleState.Board(), *this);
    // Emitted last, so listeners find the tile already without the fire.
    if (const auto dispatcher = _battleState.EventDispatcher()) dispatcher->Emit<FireEffectDeactivatedEvent>(_tile);
}

void FireEffect::DamagePerTurn(DizaBattleState& state) {
    // With TurnsRemaining at 2, two turn starts of the owning side bring it to 0, and the next
    // turn start of either side removes the fire without burning.
    if (TurnsRemaining < 1) {
        RemoveSelf();
        return;
    }
    const BaseDizaPlayer& beginning = state.CurrentPlayer();
    if (const Link<BaseUnit> unit = TileHelpers::UnitOn(_tile, state.Board()); unit && unit->Owner() == &beginning) {
        const int32_t damage =
            RoundToInt(_damagePercentage * _damageSystem->MagicalDamageAgainst(unit->DamageSystem()));
        DamagePartList bonuses = CalculateBonusDamage(state, damage, *unit);
        int32_t total = damage;
        // The parts are plain amounts by now: damage 40 with parts 5 and -10 makes 35. The sum is
        // taken before the list is moved away.
        for (const DamagePart& bonus : bonuses) total += bonus.Amount();
        state.FireDamageScheduler.AddDamageToTile(*unit, {total, std::move(bonuses)});
    }
    if (&beginning == &_owningPlayer) --TurnsRemaining;
}

DamagePartList FireEffect::CalculateBonusDamage(DizaBattleState& state, int baseDamage, BaseUnit& unit) {
    DamagePartList parts = _tile.DamageParts(state.Board(), _tile, baseDamage, DamageType::Magical, {});
    // Fire has no attacker, so the unit takes both roles.
    const auto& modifiers = unit.AdditiveBonusModifiers();
    const DamagePartList own = BaseUnit::CalculateAdditiveBonuses(modifiers, modifiers, baseDamage, unit, _tile, unit,
                                                                  _tile, DamageType::Magical);
    parts.insert(parts.end(), own.begin(), own.end());
    const double multiplier = _damageSystem->UnitStats()->BonusesMultiplier();
    // Each part is rewritten as a fixed amount, whatever its apply type was, so that DamagePerTurn
    // can simply add them up. The multiplier scales the parts but not the base damage.
    for (DamagePart& part : parts)
        part = DamagePart::Exact(part.Type(), DamageResult::ScaledBonus(part.Amount(), multiplier),
                                 DamagePartApplyType::AdditiveAmount);
    return parts;
}

DamagePrediction FireEffect::DamagePrediction(BaseUnit& defender) {
    // The type needs its namespace because the method of the same name hides it. Bonus parts are
    // not included, so the damage dealt can lie outside this range.
    BattleLogic::DamagePrediction prediction = _damageSystem->MagicalDamagePrediction(defender.DamageSystem());
    prediction.Max = RoundToInt(_damagePercentage * prediction.Max);
    prediction.Min = RoundToInt(_damagePercentage * prediction.Min);
    return prediction;
}

HealEffect::HealEffect(Link<ITile> tile, DizaBattleState& state, double healPercentage)
    : HealPercentage(healPercentage), _tile(tile), _state(state) {
    // Checked before hooking in, so a failed construction leaves no handler behind.
    if (!tile) throw DizaGameModelException("Can't add village to null Tile");
    state.OnTurnWillChangeEventHandler.AddAction(this, &HealEffect::OnTurnChanged);
}

void HealEffect::OnTurnChanged(DizaBattleState& state) {
    if (const Link<BaseUnit> unit = TileHelpers::UnitOn(*_tile, state.Board());
        unit && unit->Owner() == &state.CurrentPlayer())
        OnUnitInTileTurn(*unit);
}

void HealEffect::OnUnitInTileTurn(BaseUnit& unit) {
    DamageSystem& stack = unit.DamageSystem();
    // Counted before Heal, which can bring units back: 7 before and 9 after are reported as 2.
    const int32_t before = stack.UnitsLeft();
    const int32_t healed = stack.Heal(HealPercentage);
    if (const auto dispatcher = _state.EventDispatcher())
        dispatcher->Emit<HealEffectEvent>(unit, healed, stack.UnitsLeft() - before);
}

}  // namespace BattleLogic
