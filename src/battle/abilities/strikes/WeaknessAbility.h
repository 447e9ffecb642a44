#pragma once
#include "battle/abilities/strikes/StrikeAbility.h"

namespace BattleLogic {

/// Marks an enemy, which then takes more damage from everybody for some turns, and attacks it at once.
class WeaknessAbility final : public AttackSkillAbility {
public:
    WeaknessAbility(BaseUnit& unit, Ptr<const IWeaknessDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::Weakness; }
    std::string GetLocalizedDescription() const override;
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

}  // namespace BattleLogic
