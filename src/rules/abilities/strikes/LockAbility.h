#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

struct ILockDefinition : IAbilityDefinition {
    double DamageMultiplier = 0;
    double AttackMultiplier = 0;
    int BuffExpireTurns = 0;

    Value::List Numbers() const override { return {Percent(DamageMultiplier - 1)}; }
};

class LockSOConfig final : public AbilitySOConfig<ILockDefinition, AbilityTypes::Lock> {
public:
    LockSOConfig() {
        DamageMultiplier = 1.2;
        AttackMultiplier = 1.0;
        BuffExpireTurns = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"), (AttackMultiplier, "_attackMultiplier"),
              (BuffExpireTurns, "_buffExpireTurns"))
};

/// Prevents an enemy from moving for some turns, in which it also takes more damage. Some versions attack it at once.
class LockAbility final : public StrikeAbility {
public:
    static constexpr const char* DebuffName = "LockDebuff";

    LockAbility(SimpleRanged& unit, Ptr<const ILockDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::Lock; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    /// Recommends the cast if the target's position is worse than the unit's, or if the target stands in a swamp.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    bool Strikes() const { return _definition->AttackMultiplier > 0; }

    Ptr<const ILockDefinition> _definition;
    DizaBattleState& _turnSystem;
    AttackBFS _attackStrategy;
};
ABILITY(LockAbility, Lock, 16)

}  // namespace BattleLogic
