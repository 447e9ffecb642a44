#pragma once
#include "battle/abilities/strikes/StrikeAbility.h"

namespace BattleLogic {

/// A strong attack that heals the unit by the damage dealt.
class DevourAbility final : public AttackSkillAbility {
public:
    DevourAbility(BaseUnit& unit, Ptr<const IDevourDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::Devour; }
    std::string GetLocalizedDescription() const override;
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
