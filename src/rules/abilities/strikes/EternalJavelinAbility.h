#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

struct IEternalJavelinDefinition : IAbilityDefinition {
    float DamagePercentage = 0;
    int Range = 0;

    Value::List Numbers() const override { return {Percent(DamagePercentage), Range}; }
};

class EternalJavelinSOConfig final : public AbilitySOConfig<IEternalJavelinDefinition, AbilityTypes::EternalJavelin> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (DamagePercentage, "_damagePercentage"), (Range, "_range"))
};

/// A single strong throw with a longer range than the unit's attack.
class EternalJavelinAbility final : public StrikeAbility, public IRangeProvider {
public:
    EternalJavelinAbility(SimpleRanged& unit, Ptr<const IEternalJavelinDefinition> definition, DizaBattleState& state);

    int Range() const override { return _definition->Range; }
    AbilityTypes Type() const override { return AbilityTypes::EternalJavelin; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Returns nothing if the ordinary attack is certain to kill the target.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    Ptr<const IEternalJavelinDefinition> _definition;
    LongRangeAttackBFS _attackStrategy;
};

}  // namespace BattleLogic
