#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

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
    DevourAbility(BaseUnit& unit, Ptr<const IDevourDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::Devour; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    /// Returns nothing unless the unit has lost more than a fifth of its hit points.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    Ptr<const IDevourDefinition> Definition;
};

}  // namespace BattleLogic
