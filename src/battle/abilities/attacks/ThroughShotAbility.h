#pragma once
#include "battle/abilities/attacks/LineShotAbility.h"

namespace BattleLogic {

/// A single shot that deals full damage to all enemies on a line.
class ThroughShotAbility final : public LineShotAbility {
public:
    ThroughShotAbility(BaseUnit& unit, Ptr<const IThroughShotDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::ThroughShot; }
    std::string GetLocalizedDescription() const override;
    /// Returns all tiles of the lines, including empty ones.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    /// Always aims at the end of the line. Returns null for a tile that lies on no line.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    int LineRange() const override { return _definition->Range; }
    bool Beats(int32_t shot, int32_t attack) const override { return shot > attack; }

    Ptr<const IThroughShotDefinition> _definition;
};

}  // namespace BattleLogic
