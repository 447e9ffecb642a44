#pragma once
#include "battle/abilities/strikes/StrikeAbility.h"
#include "battle/logic/board/MovementBFS.h"

namespace BattleLogic {

/// Holds an enemy in its place for some turns, in which it takes more damage; some strike it at once.
class LockAbility final : public StrikeAbility {
public:
    static constexpr const char* DebuffName = "LockDebuff";

    LockAbility(SimpleRanged& unit, Ptr<const ILockDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::Lock; }
    std::string GetLocalizedDescription() const override;
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    /// When the target stands worse than the unit, or in a swamp.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    bool Strikes() const { return _definition->AttackMultiplier > 0; }

    Ptr<const ILockDefinition> _definition;
    DizaBattleState& _turnSystem;
    AttackBFS _attackStrategy;
};

}  // namespace BattleLogic
