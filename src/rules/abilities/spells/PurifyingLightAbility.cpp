/*
 * Cleans the whole board in one cast, wherever it is aimed. Three actions do the work, and
 * ZoneOfTerror asks the same three for their tiles, with the same conditions, so the preview
 * matches the effect. The affected tiles are stored in the action when it is built; EmitEvent and
 * ComputeFitness read them from there.
 */
#include "rules/abilities/spells/PurifyingLightAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/AreaEvents.h"
#include "rules/logic/actions/BuffActions.h"

namespace BattleLogic {

PurifyingLightAbility::PurifyingLightAbility(BaseUnit& unit, Ptr<const IPurifyingLightDefinition> definition,
                                             DizaBattleState& state)
    : SingleUseAbility(unit), _definition(std::move(definition)), _state(state) {}

bool PurifyingLightAbility::SpawnedUnitToKill(BaseUnit& unit) const {
    // Both conditions are needed: a friendly unit with a time limit stays, and so does an enemy
    // without one.
    return !unit.IsFriendly(Owner()) && unit.FindAbility<RemoveAfterTurns>();
}

bool PurifyingLightAbility::ModifierActionToRemove(ExpireBuffAction& buff) const {
    // True for a helpful buff on an enemy (true != false) and a harmful one on a friend (false !=
    // true). The other two combinations are kept.
    return buff.IsHelpful() != buff.Target->IsFriendly(Owner());
}

Tiles PurifyingLightAbility::ZoneOfTerror(ITile&, Board&) {
    Tiles tiles = DispelEffectAction<FireEffect>::GetTiles(_state);
    const Tiles buffed = DispelBuffAction<ExpireBuffAction>::GetTiles(
        _state, [this](ExpireBuffAction& buff) { return ModifierActionToRemove(buff); });
    const Tiles spawned =
        RemoveAllUnitsWithCondition::GetTiles(_state, [this](BaseUnit& unit) { return SpawnedUnitToKill(unit); });
    tiles.insert(tiles.end(), buffed.begin(), buffed.end());
    tiles.insert(tiles.end(), spawned.begin(), spawned.end());
    // A burning tile may also hold a unit with a buff to remove, so the joined lists can name it
    // more than once.
    return TileHelpers::Distinct(tiles);
}

Ptr<TileObjectAction> PurifyingLightAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    BaseUnit& caster = Owner();
    SequenceAction::List steps{
        Make<DispelEffectAction<FireEffect>>(caster),
        Make<DispelBuffAction<ExpireBuffAction>>(
            caster, [this](ExpireBuffAction& buff) { return ModifierActionToRemove(buff); }),
        Make<RemoveAllUnitsWithCondition>(caster, [this](BaseUnit& unit) { return SpawnedUnitToKill(unit); })};
    // The tiles must be collected now: once the steps have run, the effects that identify them are
    // gone.
    return Make<AbilityActionWithData<Tiles>>(TargetsFrom(from, board), caster, At(to, 0), *this,
                                              Make<SequenceAction>(std::move(steps), caster));
}

Ptr<IGameStateEvent> PurifyingLightAbility::EmitEvent(AbilityAction& action) {
    return EmitWithBatch<PurifyingLightEvent>(_definition, dynamic_cast<AbilityActionWithData<Tiles>&>(action).Data,
                                              Owner(), AbilityTypes::PurifyingLight);
}

std::optional<float> PurifyingLightAbility::ComputeFitness(AbilityAction& action, ITile&, DizaBattleState&) {
    // An empty board effect gets no score; otherwise the score is the same for one tile or twenty.
    if (dynamic_cast<AbilityActionWithData<Tiles>&>(action).Data.empty()) return {};
    return 100;
}

}  // namespace BattleLogic
