#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/logic/board/MovementBFS.h"

namespace BattleLogic {

/// Brings a unit from afar next to the caster; an enemy takes damage first, more the farther away it was. Cast on an
/// empty tile it takes the caster there.
class PullOfTheGraveAbility final : public SingleUseAbility, public IFitnessProvider, public IMultiTileAbility {
public:
    PullOfTheGraveAbility(SimpleRanged& unit, Ptr<const IPullOfTheGraveDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::PullOfTheGrave; }
    std::string GetLocalizedDescription() const override;
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    /// Rolls the damage on an enemy.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    /// Rolls, too, and does not take the roll back: later chance depends on it.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Tiles TargetsFrom(ITile& from, Board& board) override;
    bool HasHarmfulTarget() const override { return true; }

private:
    float ComputerMultiplier(int distance) const;
    int32_t ComputeDamage(BaseUnit& target, ITile& fromTile);
    /// Next to the caster; none when it is surrounded.
    Link<ITile> FindEmptyTileToLand(ITile& targetTile, ITile& fromTile, Board& board);

    SimpleRanged& _owner;
    Ptr<const IPullOfTheGraveDefinition> _definition;
    LongRangeAttackBFS _bfsStrategy;
};

/// For screens that have no ability, only its parameters.
struct PullOfTheGraveExtensions {
    static std::string LocalizedDescription(const IPullOfTheGraveDefinition& definition,
                                            std::string_view localizedText);
};

}  // namespace BattleLogic
