#pragma once
#include "battle/abilities/strikes/StrikeAbility.h"
#include "battle/logic/board/MovementBFS.h"

namespace BattleLogic {

/// A blow that hits a unit, everybody around it, and the one who strikes.
class SlamAbility final : public AttackSkillAbility {
public:
    SlamAbility(BaseUnit& unit, Ptr<const ISlamDefinition> definition, DizaBattleState& state);

    const Ptr<const ISlamDefinition>& Definition() const { return _definition; }
    /// Those around a target where somebody else is hit, too.
    Tiles GetAdjacentAttackableTiles(ITile& tile, Board& board);

    AbilityTypes Type() const override { return AbilityTypes::Slam; }
    std::string GetLocalizedDescription() const override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    /// From where the unit stands now.
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Where enemies outnumber friends, and not at the price of the unit itself.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    Ptr<const ISlamDefinition> _definition;
    AttackBFS _attackBFS;
};

}  // namespace BattleLogic
