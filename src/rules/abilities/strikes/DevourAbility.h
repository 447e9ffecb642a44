#pragma once
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

struct IDevourDefinition : IAbilityDefinition {
    double Multiplier = 0;

    Value::List Numbers() const override { return {Percent(Multiplier)}; }
};

class DevourSOConfig final : public AbilitySOConfig<IDevourDefinition, AbilityTypes::Devour> {
public:
    DevourSOConfig() { Multiplier = 1.0; }
    FIELDS_OF(BaseAbilitySOConfig, (Multiplier, "_multiplier"))
};

/// A strong attack that heals the unit by the damage dealt.
class DevourAbility final : public AttackSkillAbility {
public:
    DevourAbility(BaseUnit& unit, Ptr<const IDevourDefinition> definition, DizaBattleState&)
        : AttackSkillAbility(unit, definition->DamageType), Definition(std::move(definition)) {}

    AbilityTypes Type() const override { return AbilityTypes::Devour; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override {
        return UnitsInReach(tile, board, [&](BaseUnit& unit) {
            return unit.Owner() != Owner().Owner() && unit.DamageSystem().Class() != UnitClass::Environment;
        });
    }
    Ptr<TileObjectAction> BuildActionTo(ITile&, const Tiles& to, Board& board) override {
        ITile& target = *At(to, 0);
        const Link<BaseUnit> unit = TileHelpers::UnitOn(target, board);
        if (!unit) return {};
        return Cast(target, {Make<AttackAction>(Owner(), unit, 0, Definition->Multiplier, 0, damageType),
                             Make<HealAfterAttackAction>(Owner())});
    }
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) override {
        return PredictHits(casterTile, board, Definition->Multiplier);
    }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction&) override { return EmitWithBatch<DevourEvent>(Owner()); }
    /// Returns nothing unless the unit has lost more than a fifth of its hit points.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override {
        const Link<BaseUnit> source = action.Source->AsUnit();
        const Link<BaseUnit> defender = TargetOf(action, state);
        if (!source || !defender) return {};
        const float hurtBelow = 0.8f * static_cast<float>(source->DamageSystem().OriginalHP());
        if (static_cast<float>(source->HP()) >= hurtBelow) return {};
        return static_cast<float>(ExpectedOn(*defender, AllMinDamagePredictionsOn(castedFrom, state.Board(), {})));
    }

private:
    Ptr<const IDevourDefinition> Definition;
};
ABILITY(DevourAbility, Devour, 24)

}  // namespace BattleLogic
