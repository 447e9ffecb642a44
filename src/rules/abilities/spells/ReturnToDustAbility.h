/*
 * Declares a single-target strike together with its tunable numbers. The definition holds the
 * values, the config supplies their defaults, and the ability reads them through a pointer to
 * const.
 */
#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

struct IReturnToDustDefinition : IAbilityDefinition {
    float DamagePercentage = 0;
    // A fraction of the original HP, not a whole percentage: 0.5 means half. A unit below it
    // counts as weak.
    float HPPercentage = 0;

    Value::List Numbers() const override { return {Percent(DamagePercentage), Percent(HPPercentage)}; }
};

class ReturnToDustSOConfig final : public AbilitySOConfig<IReturnToDustDefinition, AbilityTypes::ReturnToDust> {
public:
    // The fields belong to a base class, so they can't be set in an initializer list. These values
    // replace the zeros of the definition.
    ReturnToDustSOConfig() {
        DamagePercentage = 2;
        HPPercentage = 0.5f;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamagePercentage, "_damagePercentage"), (HPPercentage, "_hpPercentage"))
};

/// A strike that kills a weak enemy at once.
class ReturnToDustAbility final : public StrikeAbility {
public:
    ReturnToDustAbility(SimpleRanged& unit, Ptr<const IReturnToDustDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::ReturnToDust; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    /// Predicts the damage to strong enemies, even for weak ones.
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    // Applied to the target and to the caster when a cast is scored.
    bool IsWeak(const BaseUnit& unit) const;

    // Kept as SimpleRanged because the search needs the unit's range.
    SimpleRanged& _unit;
    Ptr<const IReturnToDustDefinition> _definition;
    AttackBFS _attackStrategy;
};
ABILITY(ReturnToDustAbility, ReturnToDust, 42)

}  // namespace BattleLogic
