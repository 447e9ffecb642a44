#include "rules/abilities/strikes/DevourAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

DevourAbility::DevourAbility(BaseUnit& unit, Ptr<const IDevourDefinition> definition, DizaBattleState&)
    : AttackSkillAbility(unit, definition->DamageType), Definition(std::move(definition)) {}

std::vector<Link<ITargetable>> DevourAbility::ValidCastTiles(ITile& tile, Board& board) {
    return UnitsInReach(tile, board, [&](BaseUnit& unit) {
        return unit.Owner() != Owner().Owner() && unit.DamageSystem().Class() != UnitClass::Environment;
    });
}

Ptr<TileObjectAction> DevourAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    const Link<BaseUnit> unit = TileHelpers::UnitOn(target, board);
    if (!unit) return {};
    return Cast(target, {Make<AttackAction>(Owner(), unit, 0, Definition->Multiplier, 0, damageType),
                         Make<HealAfterAttackAction>(Owner())});
}

IActiveAbility::Predictions DevourAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    return PredictHits(casterTile, board, Definition->Multiplier);
}

Ptr<IGameStateEvent> DevourAbility::EmitEvent(AbilityAction&) { return EmitWithBatch<DevourEvent>(Owner()); }

std::optional<float> DevourAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    const Link<BaseUnit> source = action.Source->AsUnit();
    const Link<BaseUnit> defender = TargetOf(action, state);
    if (!source || !defender) return {};
    const float hurtBelow = 0.8f * static_cast<float>(source->DamageSystem().OriginalHP());
    if (static_cast<float>(source->HP()) >= hurtBelow) return {};
    return static_cast<float>(ExpectedOn(*defender, AllMinDamagePredictionsOn(castedFrom, state.Board(), {})));
}

}  // namespace BattleLogic
