#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

class LanceDanceSOConfig final : public AbilitySOConfig<IAbilityDefinition, AbilityTypes::LanceDance> {};

/// Swaps places with an enemy and attacks it.
class LanceDance final : public StrikeAbility, public INonCastable {
public:
    LanceDance(SimpleRanged& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::LanceDance; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& on, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Returns the neighbours that can't be moved.
    std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    /// Recommends the cast if the unit's position is better than its target's afterwards.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    SimpleRanged& RangedUnit;
    AttackBFS _attackStrategy;
};

}  // namespace BattleLogic
