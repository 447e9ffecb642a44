#include "rules/abilities/strikes/WeaknessAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/ReceivedDamageModifiers.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/events/AttackSkillEvents.h"
#include "rules/logic/actions/BuffActions.h"

namespace BattleLogic {

namespace {

/// Rates a target by its class. Sturdy classes are worth more.
float WorthOf(UnitClass marked) {
    switch (marked) {
    case UnitClass::Guardian:
        return 60;
    case UnitClass::Pike:
        return 50;
    case UnitClass::LightCavalry:
        return 40;
    case UnitClass::Archer:
        return 30;
    case UnitClass::Mage:
        return 20;
    default:
        return 10;
    }
}

}  // namespace

WeaknessAbility::WeaknessAbility(BaseUnit& unit, Ptr<const IWeaknessDefinition> definition, DizaBattleState& state)
    : AttackSkillAbility(unit, definition->DamageType), _definition(std::move(definition)), _battleState(state) {}

std::vector<Link<ITargetable>> WeaknessAbility::ValidCastTiles(ITile& tile, Board& board) {
    std::vector<Link<ITargetable>> targets = AttackSkillAbility::ValidCastTiles(tile, board);
    std::erase_if(targets, [&](Link<ITargetable> target) {
        const Link<BaseUnit> unit = target.As<BaseUnit>();
        return !unit || unit->Owner() == Owner().Owner() || unit->DamageSystem().Class() == UnitClass::Environment;
    });
    return targets;
}

Ptr<TileObjectAction> WeaknessAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    ITile& tile = *At(to, 0);
    const Link<BaseUnit> marked = TileHelpers::UnitOn(tile, board);
    const Ptr<TileObjectAction> attack = marked ? _attackAbility.BuildActionTo(from, to, board) : nullptr;
    if (!attack) return {};
    const auto weaken = [&](BaseUnit& carrier, double factor) {
        return Make<AddDamageBuffAction>(Owner(), carrier, Make<WeaknessDamageModifier>(*marked, factor), _battleState,
                                         _definition->BuffExpireTurns, true);
    };
    return Cast(tile, {weaken(Owner(), _definition->InitialAttackDamageFactor),
                       weaken(*marked, _definition->OtherAttacksDamageFactor), attack});
}

IActiveAbility::Predictions WeaknessAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    return PredictHits(casterTile, board, _definition->InitialAttackDamageFactor);
}

IActiveAbility::Predictions WeaknessAbility::AllStandardMinDamagePredictionsOn(ITile& tile, Board& board) {
    return _attackAbility.AllMinDamagePredictionsOn(tile, board, {});
}

std::optional<float> WeaknessAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    const Link<BaseUnit> marked = TargetOf(action, state);
    if (!action.Source->AsUnit() || !marked) return {};
    const int32_t expected = ExpectedOn(*marked, AllStandardMinDamagePredictionsOn(castedFrom, state.Board()));
    if (expected < 1 || marked->HP() * 0.3 <= expected) return {};
    return WorthOf(marked->DamageSystem().Class());
}

Ptr<IGameStateEvent> WeaknessAbility::EmitEvent(AbilityAction&) { return EmitWithBatch<WeaknessEvent>(Owner()); }

}  // namespace BattleLogic
