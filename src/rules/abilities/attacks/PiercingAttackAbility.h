#pragma once
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/attacks/PiercingShotAbility.h"
#include "rules/definitions/AbilityTypes.h"

namespace BattleLogic {

/// A default attack that hits a whole line, like a piercing shot that can be repeated.
class PiercingAttackAbility final : public AttackAbility {
public:
    PiercingAttackAbility(SimpleRanged& unit, Ptr<const IPiercingPassiveAbilityDefinition> definition,
                          DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::PiercingAttackAbility; }
    Generator<Ptr<TileObjectAction>> CastsFrom(ITile& tile, Board& board) override;
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;

private:
    Ptr<AttackAction> BuildAttackAction(ITile& from, ITile& to, Board& board) override;

    Ptr<const IPiercingPassiveAbilityDefinition> _definition;
    PiercingShotAbility& _piercing;
};
ABILITY(PiercingAttackAbility, PiercingAttackAbility, 0)

}  // namespace BattleLogic
