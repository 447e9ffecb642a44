#pragma once
#include "rules/abilities/attacks/LineShotAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

struct IPiercingPassiveAbilityDefinition : IThroughShotDefinition {
    /// The shares for the first three units on a line.
    Value::List Numbers() const override {
        const int second = Percent(DamageMultiplier);
        return {100, second, RoundToInt(DamageMultiplier * static_cast<float>(second))};
    }
};

/// A shot that hits every enemy on a line. Each hit is weaker than the one before.
class PiercingShotAbility : public LineShotAbility {
public:
    PiercingShotAbility(SimpleRanged& unit, Ptr<const IPiercingPassiveAbilityDefinition> definition,
                        DizaBattleState& state);

    SimpleRanged& Ranged() const { return _ranged; }
    float DamageMultiplier() const { return _definition->DamageMultiplier; }

    AbilityTypes Type() const override { return AbilityTypes::None; }
    /// Returns the units that an ordinary attack can reach, and the units on the lines.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    /// Returns null if there is nobody to hit.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    /// Emits the event for one line, whose last unit stands on this tile.
    Ptr<IGameStateEvent> EmitEvent(ITile& tile);

protected:
    /// Yields a cast at each tile of the lines.
    Generator<Ptr<TileObjectAction>> ValidCastsOn(ITile& tile, Board& board) override;
    int LineRange() const override;
    bool Beats(int32_t shot, int32_t attack) const override { return shot >= attack; }
    /// Returns the line that contains this tile, or only the tile itself.
    Tiles TargetsFromCenter(ITile& center, ITile& from) const override;

    const IPiercingPassiveAbilityDefinition& Definition() const { return *_definition; }

private:
    SimpleRanged& _ranged;
    Ptr<const IPiercingPassiveAbilityDefinition> _definition;
    AttackBFS _attackStrategy;
};

}  // namespace BattleLogic
