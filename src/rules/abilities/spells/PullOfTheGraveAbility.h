#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

/// The tile to which a unit is pulled.
enum class TileSelection { Nearest, Furthest };
ENUM_NAMES(TileSelection, Nearest, Furthest)

struct IPullOfTheGraveDefinition : IAbilityDefinition {
    int CastRange = 0;
    float DamagePercentage = 0;
    float PerTilePercentage = 0;  // added for each tile of distance
    TileSelection TargetTile = TileSelection::Nearest;

    Value::List Numbers() const override { return {Percent(DamagePercentage), Percent(PerTilePercentage)}; }
};

class PullOfTheGraveSOConfig final : public AbilitySOConfig<IPullOfTheGraveDefinition, AbilityTypes::PullOfTheGrave> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (CastRange, "_castRange"), (DamagePercentage, "_damagePercentage"),
              (PerTilePercentage, "_perTilePercentage"), (TargetTile, "_targetTile"))
};

/// Pulls a distant unit to a tile next to the caster. An enemy first takes damage, which increases with its distance.
/// If the target tile is empty, the caster moves there.
class PullOfTheGraveAbility final : public SingleUseAbility, public IFitnessProvider, public IMultiTileAbility {
public:
    PullOfTheGraveAbility(SimpleRanged& unit, Ptr<const IPullOfTheGraveDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::PullOfTheGrave; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    /// Also rolls the damage if the target is an enemy.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    /// Rolls the damage, too. The random generator isn't restored, because later rolls depend on that.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Tiles TargetsFrom(ITile& from, Board& board) override;
    bool HasHarmfulTarget() const override { return true; }

private:
    float ComputerMultiplier(int distance) const;
    int32_t ComputeDamage(BaseUnit& target, ITile& fromTile);
    /// Returns a free tile next to the caster, or null if there is none.
    Link<ITile> FindEmptyTileToLand(ITile& targetTile, ITile& fromTile, Board& board);

    SimpleRanged& _owner;
    Ptr<const IPullOfTheGraveDefinition> _definition;
    LongRangeAttackBFS _bfsStrategy;
};
ABILITY(PullOfTheGraveAbility, PullOfTheGrave, 53)

}  // namespace BattleLogic
