/*
 * Works out how effects on a tile change damage there, and runs the two effects that act by
 * themselves at turn changes. The auras are passive: the tile's damage computation asks them for a
 * part, and they answer with one or with DamagePart::None. Fire and healing instead subscribe to
 * OnTurnWillChangeEventHandler and act on a unit of the current player. Fire also goes through the
 * tile's damage computation, without an attacker, so the auras must cope with a null one.
 */
#include "rules/logic/board/TerrainEffects.h"
#include "base/numbers.h"
#include "rules/abilities/auras/DivinePresenceAbility.h"
#include "rules/abilities/auras/SandStormAbility.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

// The default for effects that only wrap the tile, such as hindering and fire: they leave the
// damage of attacks alone.
DamagePart TerrainEffect::GetDamagePart(Board&, ITile&, int, DamageType, Link<BaseUnit>) const {
    return DamagePart::None;
}

// Compares owners, so the caster's whole side passes freely. Caster must be set, because it is
// dereferenced here.
bool BattlefieldControlTile::IsHinderedBy(const TileObject& unit) const { return unit.Owner() != Caster->Owner(); }

DivinePresenceEffect::DivinePresenceEffect(Ptr<const IDivinePresenceDefinition> definition, BaseUnit& caster)
    : _definition(std::move(definition)), _caster(caster) {}

DamagePart DivinePresenceEffect::GetDamagePart(Board& board, ITile& tile, int, DamageType,
                                               Link<BaseUnit> attacker) const {
    // Without an attacker the stats stay null, so the check below lets fire damage through
    // unreduced.
    const Ptr<const IUnitStats> stats = attacker ? attacker->BattleDefinition() : Ptr<const IUnitStats>();
    const Link<BaseUnit> unit = TileHelpers::UnitOn(tile, board);
    if (!stats || !unit || unit->Owner() != _caster.Owner() ||
        !UnitStatsExtension::HasTag(*stats, AffectedAttackerType))
        return DamagePart::None;
    return DamagePart::Share(DamagePartType::DivinePresence, _definition->DamageReductionPercentage,
                             DamagePartApplyType::PostMultiplicative);
}

// The attacker is ignored, so the aura also works against fire, which asks with magical damage and
// a null attacker.
DamagePart MagicalAuraEffect::GetDamagePart(Board& board, ITile& tile, int, DamageType type, Link<BaseUnit>) const {
    const Link<TileObject> content = tile.GetContent(board);
    if (type != DamageType::Magical || !content || !Protects(*content)) return DamagePart::None;
    // The bonus is negated to make it a reduction: a Bonus of 0.25 becomes an additive share of
    // -0.25.
    return DamagePart::Share(DamagePartType::MagicalAura, -static_cast<float>(Bonus),
                             DamagePartApplyType::AdditivePercentage);
}

SandStormEffect::SandStormEffect(Ptr<const ISandStormDefinition> definition, BaseUnit& caster)
    : _definition(std::move(definition)), _caster(caster) {}

DamagePart SandStormEffect::GetDamagePart(Board& board, ITile& tile, int, DamageType, Link<BaseUnit> attacker) const {
    const Link<BaseUnit> unit = TileHelpers::UnitOn(tile, board);
    // Only attackers at least two tiles away are affected; a neighbour at distance 1 hits with
    // full force. The null check must come first, since the distance needs the attacker's tile.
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
    // The handler calls back into this object, so the fire must stay alive until RemoveSelf
    // unsubscribes it.
    state.OnTurnWillChangeEventHandler.AddAction(this, &FireEffect::DamagePerTurn);
}

void FireEffect::RemoveSelf() {
    _battleState.OnTurnWillChangeEventHandler.RemoveAction(this, &FireEffect::DamagePerTurn);
    _tile.RemoveTerrainEffect(_battleState.Board(), *this);
    if (const auto dispatcher = _battleState.EventDispatcher()) dispatcher->Emit<FireEffectDeactivatedEvent>(_tile);
}

// TurnsRemaining drops only when the owning side is the current player, but the expiry check runs
// for either side. With two alternating sides and a fire cast in the owner's turn, the count goes
// 2, 2, 1, 1, 0 and the next change removes the fire. The check comes before the damage, so an
// expired fire burns nobody.
void FireEffect::DamagePerTurn(DizaBattleState& state) {
    if (TurnsRemaining < 1) {
        RemoveSelf();
        return;
    }
    const BaseDizaPlayer& beginning = state.CurrentPlayer();
    if (const Link<BaseUnit> unit = TileHelpers::UnitOn(_tile, state.Board()); unit && unit->Owner() == &beginning) {
        // The damage is handed to the scheduler instead of being applied to the unit here.
        state.FireDamageScheduler.AddDamageToTile(
            *unit, Burning(*_damageSystem, _damagePercentage, _tile, state.Board(), *unit));
    }
    if (&beginning == &_owningPlayer) --TurnsRemaining;
}

// Shared by the real burn and the prediction, so both follow the same rules. It changes neither
// the unit's health nor the remaining turns.
FireDamageInformation FireEffect::Burning(DamageSystem& damageSystem, double damagePercentage, ITile& tile,
                                          Board& board, BaseUnit& unit) {
    const int32_t damage = RoundToInt(damagePercentage * damageSystem.MagicalDamageAgainst(unit.DamageSystem()));
    // The tile is passed as both origin and target, so no downhill part arises, while its forest,
    // swamp and aura parts still count.
    DamagePartList parts = tile.DamageParts(board, tile, damage, DamageType::Magical, {});
    // Fire has no attacker, so the unit takes both roles.
    const auto& modifiers = unit.AdditiveBonusModifiers();
    const DamagePartList own =
        BaseUnit::CalculateAdditiveBonuses(modifiers, modifiers, damage, unit, tile, unit, tile, DamageType::Magical);
    parts.insert(parts.end(), own.begin(), own.end());
    const double multiplier = damageSystem.UnitStats()->BonusesMultiplier();
    int32_t total = damage;
    for (DamagePart& part : parts) {
        // Each part is rewritten as a fixed amount, so that the list adds up to the total: 20 base
        // damage with scaled parts of 5 and -3 gives 22.
        part = DamagePart::Exact(part.Type(), DamageResult::ScaledBonus(part.Amount(), multiplier),
                                 DamagePartApplyType::AdditiveAmount);
        total += part.Amount();
    }
    return {total, std::move(parts)};
}

// Runs the full computation twice, with the dice forced to their lowest and then their highest
// result, so bonuses are included in both bounds.
DamagePrediction FireEffect::DamagePrediction(BaseUnit& defender) {
    const auto burn = [&] {
        return Burning(*_damageSystem, _damagePercentage, _tile, _battleState.Board(), defender).TotalDamage;
    };
    return {.Min = _damageSystem->WithDice(Dice::Lowest, burn),
            .Max = _damageSystem->WithDice(Dice::Highest, burn),
            .DamageType = DamageType::Magical};
}

HealEffect::HealEffect(Link<ITile> tile, DizaBattleState& state, double healPercentage)
    : HealPercentage(healPercentage), _tile(tile), _state(state) {
    // Checked before subscribing, because OnTurnChanged dereferences the tile without a test.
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
    // Must be read before healing, since the event reports the difference: 7 units before and 9
    // after gives 2. Without a dispatcher the unit is healed all the same.
    const int32_t before = stack.UnitsLeft();
    const int32_t healed = stack.Heal(HealPercentage);
    if (const auto dispatcher = _state.EventDispatcher())
        dispatcher->Emit<HealEffectEvent>(unit, healed, stack.UnitsLeft() - before);
}

}  // namespace BattleLogic
