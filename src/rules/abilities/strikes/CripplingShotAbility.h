/*
 * Holds the settings of a shot that damages and slows its target, and declares the ability that
 * casts it. The ability reads the multiplier and the debuff's duration from the shared definition.
 */
#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

struct ICripplingShotDefinition : IAbilityDefinition {
    double BaseDamageMultiplier = 0;
    int BuffExpireTurns = 0;

    // The order matters to whoever fills in these numbers: first the damage as a percentage, then
    // the turns.
    Value::List Numbers() const override { return {Percent(BaseDamageMultiplier), BuffExpireTurns}; }
};

class CripplingShotSOConfig final : public AbilitySOConfig<ICripplingShotDefinition, AbilityTypes::CripplingShot> {
public:
    // Starting values for a config that doesn't set the fields: an unchanged multiplier of 1.0 and
    // one turn of debuff.
    CripplingShotSOConfig() {
        BaseDamageMultiplier = 1.0;
        BuffExpireTurns = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (BaseDamageMultiplier, "_baseDamageMultiplier"),
              (BuffExpireTurns, "_buffExpireTurns"))
};

/// A shot after which the target can hardly move for some turns.
class CripplingShotAbility final : public StrikeAbility {
public:
    // Identifies the movement debuff that BuildActionTo creates.
    static constexpr const char* DebuffName = "CrippledDebuff";

    CripplingShotAbility(SimpleRanged& unit, Ptr<const ICripplingShotDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::CripplingShot; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    // Shared by the cast and the prediction, so both use the same multiplier and damage type.
    Ptr<AttackAction> Shot(Link<BaseUnit> target) const;

    // The same unit as the owner, kept under its ranged type because ZoneOfTerror needs Range. As
    // a reference, it must outlive the ability.
    SimpleRanged& RangedUnit;
    Ptr<const ICripplingShotDefinition> _definition;
    // The whole battle state, handed to the debuff action along with the number of turns.
    DizaBattleState& TurnSystem;
    AttackBFS attackStrategy;
};
ABILITY(CripplingShotAbility, CripplingShot, 9)

}  // namespace BattleLogic
