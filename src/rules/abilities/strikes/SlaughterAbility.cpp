#include "rules/abilities/strikes/SlaughterAbility.h"
#include "foundation/StringUtils.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/passives/ScarabAbility.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/actions/SpawnActions.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/UnitStatsSimple.h"

namespace BattleLogic {

SlaughterAbility::SlaughterAbility(SimpleRanged& unit, DizaBattleState& state,
                                   Ptr<const ISlaughterDefinition> definition,
                                   IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                                   Ptr<const IBattleConfig> config)
    : StrikeAbility(unit, definition->DamageType),
      _unit(unit),
      _state(state),
      _definition(std::move(definition)),
      _definitionFactory(definitionFactory),
      _unitFactory(unitFactory),
      _config(std::move(config)),
      _attackStrategy(unit) {}

std::vector<Link<ITargetable>> SlaughterAbility::ValidCastTiles(ITile& tile, Board& board) {
    const Tiles reached = _attackStrategy.Start(tile, tile.RangeFor(_unit), board);
    auto targets = TileHelpers::ContentsOf(TileHelpers::AttackableBy(reached, _unit, board), board);
    std::erase_if(targets, [&](Link<ITargetable> target) {
        const Link<BaseUnit> unit = target.As<BaseUnit>();
        return !unit || unit->DamageSystem().HPPercentage() > _definition->TargetHPPercentageBelow;
    });
    return targets;
}

Tiles SlaughterAbility::ZoneOfTerror(ITile& tile, Board& board) {
    return _attackStrategy.Start(tile, _unit.Range(), board);
}

Ptr<TileObjectAction> SlaughterAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& tile = *At(to, 0);
    const Link<BaseUnit> target = TileHelpers::UnitOn(tile, board);
    if (!target) return {};
    const auto createScarab = [this] {
        return Link<BaseUnit>(
            SpawnScarab(_unit, _state, _definition->ScarabAbility, _definitionFactory, _unitFactory, _config));
    };
    const auto spawn = Make<SpawnUnitAction>(_state.EnvironmentPlayer(), createScarab, tile, *this, _unit);
    const auto spawnFromTheDead = [this, target, spawn] {
        if (target->DamageSystem().IsDead()) spawn->Apply(_state);
    };
    return Cast(tile,
                {Make<RawKillAction>(_unit, *target, 3, damageType), Make<GenericUnitAction>(_unit, spawnFromTheDead)});
}

BaseUnit& SlaughterAbility::SpawnScarab(BaseUnit& caster, DizaBattleState& state,
                                        Ptr<const IScarabAbilityDefinition> scarabAbility,
                                        IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                                        Ptr<const IBattleConfig> config) {
    const auto stats = Make<UnitStatsSimple>(UnitStatsSimple::Values{.StackSize = 1, .HP = 1});
    auto& scarab = EnvironmentUnit::Create(state.Objects(), caster.Owner(), {}, {}, {}, 0, 1, 0, 0,
                                           UnitClass::Environment, state.EventDispatcher(), stats);
    auto& ability = state.Objects().Make<ScarabAbility>(scarab, caster, state, std::move(scarabAbility),
                                                        definitionFactory, unitFactory, std::move(config));
    scarab.PassiveAbilities.push_back(ability);
    ability.Initialize();
    return scarab;
}

IActiveAbility::Predictions SlaughterAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    return PredictEach(ValidCastTiles(casterTile, board), [&](BaseUnit& unit) {
        return DamagePrediction{.Min = unit.HP(), .Max = unit.HP(), .DamageType = damageType};
    });
}

std::optional<float> SlaughterAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                      DizaBattleState& state) {
    const Link<BaseUnit> target = TargetOf(action, state);
    const Link<AttackAbility> attack = _unit.FindAbility<AttackAbility>();
    if (!target || !attack) return {};
    const int32_t ordinary = SumOfExpected(attack->AllMinDamagePredictionsOn(castedFrom, state.Board(), {}));
    BaseUnit& judged = ordinary < target->HP() ? *target : _unit;
    const float limit = _definition->TargetHPPercentageBelow * static_cast<float>(judged.DamageSystem().OriginalHP());
    if (static_cast<float>(judged.HP()) >= limit) return {};
    return static_cast<float>(SumOfExpected(AllMinDamagePredictionsOn(castedFrom, state.Board(), {})));
}

Ptr<IGameStateEvent> SlaughterAbility::EmitEvent(AbilityAction&) {
    return EmitWithBatch<VfxAttackEvent>(Owner(), _definition);
}

}  // namespace BattleLogic
