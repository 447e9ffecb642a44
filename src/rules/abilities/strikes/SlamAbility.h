#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

struct ISlamDefinition : IAbilityDefinition {
    double DamageFactor = 0;
    int RangeAroundTarget = 0;

    Value::List Numbers() const override { return {Percent(DamageFactor)}; }
};

class SlamSOConfig final : public AbilitySOConfig<ISlamDefinition, AbilityTypes::Slam> {
public:
    SlamSOConfig() {
        DamageFactor = 0.85;
        RangeAroundTarget = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageFactor, "_damageFactor"), (RangeAroundTarget, "_rangeAroundTarget"))
};

/// Hits a unit, everybody around it, and the attacker itself.
class SlamAbility final : public AttackSkillAbility {
public:
    SlamAbility(BaseUnit& unit, Ptr<const ISlamDefinition> definition, DizaBattleState& state);

    const Ptr<const ISlamDefinition>& Definition() const { return _definition; }
    /// Returns the tiles around a target whose units are hit as well.
    Tiles GetAdjacentAttackableTiles(ITile& tile, Board& board);

    AbilityTypes Type() const override { return AbilityTypes::Slam; }
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    /// Predicts all hits from the unit's current tile.
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Recommends the cast if it hits clearly more enemies than friends, and doesn't sacrifice the unit for too little.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    Ptr<const ISlamDefinition> _definition;
    AttackBFS _attackBFS;
};
ABILITY(SlamAbility, Slam, 23)

}  // namespace BattleLogic
