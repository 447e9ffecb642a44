#pragma once
#include "battle/abilities/strikes/StrikeAbility.h"

namespace BattleLogic {

/// An ordinary attack after which the target bleeds for some turns.
class ImpaleAbility final : public AttackSkillAbility {
public:
    ImpaleAbility(BaseUnit& unit, Ptr<const IImpaleDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::Impale; }
    std::string GetLocalizedDescription() const override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    Ptr<const IImpaleDefinition> _definition;
    DizaBattleState& _state;
};

}  // namespace BattleLogic
