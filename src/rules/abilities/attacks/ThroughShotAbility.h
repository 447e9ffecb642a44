#pragma once
#include "rules/abilities/attacks/LineShotAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

class ThroughShotSOConfig final : public AbilitySOConfig<IThroughShotDefinition, AbilityTypes::ThroughShot> {
public:
    ThroughShotSOConfig() {
        Range = 4;
        DamageMultiplier = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Range, "_range"), (DamageMultiplier, "_damageMultiplier"))
};

/// A single shot that deals full damage to all enemies on a line.
class ThroughShotAbility final : public LineShotAbility {
public:
    ThroughShotAbility(BaseUnit& unit, Ptr<const IThroughShotDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::ThroughShot; }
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
