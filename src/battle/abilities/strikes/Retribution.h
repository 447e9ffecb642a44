#pragma once
#include "battle/abilities/strikes/StrikeAbility.h"
#include "battle/logic/board/MovementBFS.h"
#include "battle/logic/units/SimpleRanged.h"

namespace BattleLogic {

class SpecificAttackAction;

/// A strike that is the harder the more the unit has suffered.
class Retribution final : public StrikeAbility {
public:
    Retribution(SimpleRanged& unit, Ptr<const IRetributionDefinition> definition);
    Retribution(SimpleRanged& unit, Ptr<const IRetributionDefinition> definition, DizaBattleState&)
        : Retribution(unit, std::move(definition)) {}

    AbilityTypes Type() const override { return AbilityTypes::Retribution; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// When it beats the ordinary attack by far.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    int32_t CalculateDamage() const;
    Ptr<SpecificAttackAction> StrikeOn(BaseUnit& target);

    SimpleRanged& _unit;
    Ptr<const IRetributionDefinition> _definition;
    AttackBFS _attackStrategy;
};

}  // namespace BattleLogic
