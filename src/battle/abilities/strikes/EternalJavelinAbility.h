#pragma once
#include "battle/abilities/strikes/StrikeAbility.h"
#include "battle/logic/board/MovementBFS.h"

namespace BattleLogic {

/// A single strong throw with a longer range than the unit's attack.
class EternalJavelinAbility final : public StrikeAbility, public IRangeProvider {
public:
    EternalJavelinAbility(SimpleRanged& unit, Ptr<const IEternalJavelinDefinition> definition, DizaBattleState& state);

    int Range() const override { return _definition->Range; }
    AbilityTypes Type() const override { return AbilityTypes::EternalJavelin; }
    std::string GetLocalizedDescription() const override;
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    /// Returns nothing if the ordinary attack is certain to kill the target.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    Ptr<const IEternalJavelinDefinition> _definition;
    LongRangeAttackBFS _attackStrategy;
};

}  // namespace BattleLogic
