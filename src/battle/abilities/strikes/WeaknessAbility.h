#pragma once
#include "battle/abilities/strikes/StrikeAbility.h"

namespace BattleLogic {

/// Marks an enemy, who takes more damage from everybody for some turns, and attacks it at once.
class WeaknessAbility final : public AttackSkillAbility {
public:
    WeaknessAbility(BaseUnit& unit, Ptr<const IWeaknessDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::Weakness; }
    std::string GetLocalizedDescription() const override;
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    /// Without what the mark adds.
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Of the ordinary attack.
    Predictions AllStandardMinDamagePredictionsOn(ITile& tile, Board& board);
    /// Only for units that the ordinary attack would scratch.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    Ptr<const IWeaknessDefinition> _definition;
    DizaBattleState& _battleState;
};

}  // namespace BattleLogic
