#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct IImpaleDefinition : IAbilityDefinition {
    double DamageMultiplierParsed = 0;
    double BleedingDamagePercentageParsed = 0;
    int BuffExpireTurnsParsed = 0;

    Value::List Numbers() const override { return {"100%", Percent(BleedingDamagePercentageParsed)}; }
};

class ImpaleSOConfig final : public AbilitySOConfig<IImpaleDefinition, AbilityTypes::Impale> {
public:
    ImpaleSOConfig() {
        DamageMultiplierParsed = 1.0;
        BleedingDamagePercentageParsed = 0.45;
        BuffExpireTurnsParsed = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplierParsed, "_damageMultiplierParsed"),
              (BleedingDamagePercentageParsed, "_bleedingDamagePercentageParsed"),
              (BuffExpireTurnsParsed, "_buffExpireTurnsParsed"))
};

/// An ordinary attack after which the target bleeds for some turns.
class ImpaleAbility final : public AttackSkillAbility {
public:
    ImpaleAbility(BaseUnit& unit, Ptr<const IImpaleDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::Impale; }
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    Ptr<const IImpaleDefinition> _definition;
    DizaBattleState& _state;
};

}  // namespace BattleLogic
