#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct IWeaknessDefinition : IAbilityDefinition {
    double InitialAttackDamageFactor = 0;
    double OtherAttacksDamageFactor = 0;
    int BuffExpireTurns = 0;

    Value::List Numbers() const override {
        return {Percent(InitialAttackDamageFactor), std::to_string(Percent(OtherAttacksDamageFactor - 1)) + "%"};
    }
};

class WeaknessSOConfig final : public AbilitySOConfig<IWeaknessDefinition, AbilityTypes::Weakness> {
public:
    WeaknessSOConfig() {
        InitialAttackDamageFactor = 0.5;
        OtherAttacksDamageFactor = 1.8;
    }
    FIELDS_OF(BaseAbilitySOConfig, (InitialAttackDamageFactor, "_initialAttackDamageFactor"),
              (OtherAttacksDamageFactor, "_otherAttacksDamageFactor"), (BuffExpireTurns, "_buffExpireTurns"))
};

/// Marks an enemy, which then takes more damage from everybody for some turns, and attacks it at once.
class WeaknessAbility final : public AttackSkillAbility {
public:
    WeaknessAbility(BaseUnit& unit, Ptr<const IWeaknessDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::Weakness; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    /// Predicts the damage without the effect of the mark.
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Predicts the damage of the ordinary attack.
    Predictions AllStandardMinDamagePredictionsOn(ITile& tile, Board& board);
    /// Recommends the cast only if the ordinary attack would deal little damage.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    Ptr<const IWeaknessDefinition> _definition;
    DizaBattleState& _battleState;
};
ABILITY(WeaknessAbility, Weakness, 29)

}  // namespace BattleLogic
