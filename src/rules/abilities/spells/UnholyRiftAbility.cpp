/*
 * Strikes a neighbouring unit, moves it one tile away and puts a new regiment on the tile it
 * leaves. The constructor resolves one regiment for each target class, and CounterAgainst picks
 * among them at cast time. BuildActionTo rolls the damage and creates the regiment while the
 * action is being built; the action itself only applies the results. Forecasts use the same damage
 * settings but never create a unit.
 */
#include "rules/abilities/spells/UnholyRiftAbility.h"
#include "foundation/StringUtils.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/regiments.h"
#include "rules/abilities/strikes/PushBack.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/CaptureEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/actions/SpawnActions.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/damage/CounterTable.h"

namespace BattleLogic {

// The base class reads the damage type from the definition before the member takes the pointer
// over, since bases are initialized first.
UnholyRiftAbility::UnholyRiftAbility(BaseUnit& unit, DizaBattleState& state,
                                     Ptr<const IUnholyRiftDefinition> definition,
                                     IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                                     Ptr<const IBattleConfig> config)
    : StrikeAbility(unit, definition->DamageType),
      _definition(std::move(definition)),
      _state(state),
      _unitFactory(unitFactory),
      _config(std::move(config)) {
    for (const auto& [targetClass, regiments] : _definition->CounterSpawns) {
        // A class without regiments gets no entry, which lets CounterAgainst fall back to the
        // guardian one.
        if (regiments.empty()) continue;
        const int index = IndexOfStarLevel(StarLevelOf(unit), regiments.size());
        const IAttackAndSpawnStarDefinition& chosen = regiments[index];
        // Only the regiment for the unit's star level is kept, so a later change of stars has no
        // effect here. Levels count from 1: index 1 is stored as level 2.
        _counters.Set(targetClass,
                      {definitionFactory.getUnitDefinition(chosen.RegimentId, chosen.RegimentLevel, true), index + 1});
    }
}

const UnholyRiftAbility::Counter* UnholyRiftAbility::CounterAgainst(const BaseUnit& target) const {
    const Counter* counter = _counters.Find(target.DamageSystem().Class());
    return counter ? counter : _counters.Find(UnitClass::Guardian);
}

std::vector<Link<ITargetable>> UnholyRiftAbility::ValidCastTiles(ITile& tile, Board& board) {
    return PushBack::PushableEnemies(Owner(), tile, board);
}

Tiles UnholyRiftAbility::ZoneOfTerror(ITile& tile, Board&) {
    return {tile.Neighbors().begin(), tile.Neighbors().end()};
}

Ptr<TileObjectAction> UnholyRiftAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    if (to.empty()) return {};
    ITile& front = *to[0];
    Link<ITile> behind;
    // Finds the direction whose first tile is the target; its second tile is where the target will
    // go. A direction with fewer than two tiles has no room, so the cast is refused below.
    for (const Tiles& direction : TileHelpers::AllDirections(from))
        if (direction.size() >= 2 && direction[0]->IsSamePlace(front)) behind = direction[1];
    const Link<BaseUnit> found = TileHelpers::UnitOn(front, board);
    if (!behind || !found) return {};
    BaseUnit& target = *found;
    const Counter* counter = CounterAgainst(target);
    // All refusals come before this point because InstantiateNewUnit below already creates a unit
    // and replaces the stored definition.
    if (!counter) return {};

    // Rolled once and captured by value, so the strike deals exactly this amount whenever the
    // action runs.
    const int32_t damage = RollDamage(target, from);
    const auto strike = [this, &target, damage] {
        Owner().DealDirectDamage(damage, target, damageType, DamageReceivedEventType::UnholyRift);
    };
    const auto move = Make<MoveAction>(target, *behind, MoveFlags::Normal);
    const auto spawn = Make<SpawnUnitAction>(*Owner().Owner(), InstantiateNewUnit(*counter), front, *this);
    const auto raise = [this, &target, move, spawn] {
        // A target killed by the strike isn't moved. A survivor has to leave the front tile before
        // the regiment spawns there, so the order of the two calls matters.
        if (!target.DamageSystem().IsDead()) move->Apply(_state);
        spawn->Apply(_state);
    };
    return Cast(front, {Make<GenericUnitAction>(Owner(), strike), Make<GenericUnitAction>(Owner(), raise)});
}

// Computes the damage without dealing it. The list of multipliers is required by the call and
// dropped afterwards.
int32_t UnholyRiftAbility::RollDamage(BaseUnit& target, ITile& from) {
    std::vector<DamageMultiplier> multipliers;
    return Owner()
        .ComputeDamageTo(DamagePurpose::Estimate, from, *target.CurrentTile(), multipliers, target,
                         {.PreMultiplier = _definition->DamagePercentage, .DamageType = damageType})
        ->Final();
}

// A cast that is built creates its regiment, so the forecast does without one.
void UnholyRiftAbility::Foresee(Forecast& forecast, ITile& from, ITile& target, Board& board) {
    const Link<BaseUnit> unit = TileHelpers::UnitOn(target, board);
    if (!unit) return;
    // Passes the roll as a callback, so the range comes from the same computation that a cast
    // uses.
    const auto [least, most] = forecast.Range(Owner(), [&] { return RollDamage(*unit, from); });
    forecast.Damage(Owner(), *unit, least, most, damageType);
}

BaseUnit& UnholyRiftAbility::InstantiateNewUnit(const Counter& counter) {
    const double damage = Owner().ComputeFakeAttackDamage(_definition->DamagePercentage);
    // The regiment is as large as the damage would fill with health, rounded up: 90 damage and 40
    // health for each soldier give 2.25, so 3 soldiers. Even very low damage yields one.
    const int stack = std::max(1, CeilToInt(damage / counter.Regiment->BattleDefinition()->HP()));
    // Kept as a member because UnitDefinition reports it; each new build overwrites it.
    _unitDefinition = Resized(*counter.Regiment, stack, counter.Level);
    BaseUnit& unit = _unitFactory.GetUnit({}, _state, {}, _unitDefinition, _config, _state.EventDispatcher());
    // The regiment's turn is finished before the spawn action places it on the board.
    unit.FinishTurn();
    return unit;
}

IActiveAbility::Predictions UnholyRiftAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    auto targets = ValidCastTiles(casterTile, board);
    // Leaves only units that aren't friendly, since the prediction below needs a unit for each
    // target.
    std::erase_if(targets, [&](Link<ITargetable> target) {
        const Link<BaseUnit> unit = target.As<BaseUnit>();
        return !unit || Owner().IsFriendly(*unit);
    });
    const AttackOptions options{.PreMultiplier = _definition->DamagePercentage, .DamageType = damageType};
    return PredictEach(targets, [&](BaseUnit& unit) { return Owner().DamagePrediction(unit, options, casterTile); });
}

std::optional<float> UnholyRiftAbility::ComputeFitness(AbilityAction& action, ITile&, DizaBattleState& state) {
    const Link<BaseUnit> target = TargetOf(action, state);
    if (!target) return {};
    // A target whose class doesn't match in the table still scores 1 instead of nothing, so the
    // cast remains a weak option.
    return CounterTable::Counters(target->DamageSystem().Class(), Owner().DamageSystem().Class()) ? 100.0f : 1.0f;
}

Ptr<IGameStateEvent> UnholyRiftAbility::EmitEvent(AbilityAction&) {
    // The batch is closed even if it turns out to be empty; without one no event is emitted.
    const Ptr<SequenceEvent> batch = CloseBatch();
    return batch ? Emit(Make<UnholyRiftEvent>(Owner(), batch, _definition)) : Ptr<IGameStateEvent>();
}

}  // namespace BattleLogic
