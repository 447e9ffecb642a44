#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

struct IRainOfFireDefinition : IAbilityDefinition {
    int CastingRange = 0;
};

class RainOfFireSOConfig final : public AbilitySOConfig<IRainOfFireDefinition, AbilityTypes::RainOfFire> {
public:
    RainOfFireSOConfig() { CastingRange = 3; }
    FIELDS_OF(BaseAbilitySOConfig, (CastingRange, "_castingRange"))
};

/// Sets a tile and its neighbours on fire.
class RainOfFire final : public SingleUseAbility,
                         public INonCastable,
                         public IMultiTileAbility,
                         public IFitnessProvider {
public:
    /// Takes a definition because AbilitiesManager needs this signature, but ignores it.
    RainOfFire(SimpleRanged& unit, Ptr<const IAbilityDefinition>, DizaBattleState& state) : RainOfFire(unit, state) {}
    RainOfFire(SimpleRanged& unit, DizaBattleState& turnSystem)
        : SingleUseAbility(unit), _turnSystem(turnSystem), _findTargetsStrategy(unit) {}

    AbilityTypes Type() const override { return AbilityTypes::RainOfFire; }
    bool ValidCastTile(ITile& tile) const;
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) override {
        return _findTargetsStrategy.RefusedInMelee(tile, Range, board);
    }
    /// Returns a new action on each call. CastsFrom, in contrast, builds one action for each tile and reuses it.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& on, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Returns the tiles that a cast at this tile sets on fire.
    Tiles TargetsFrom(ITile& from, Board& board) override;
    bool HasHarmfulTarget() const override { return true; }
    /// Returns the number of burned enemies minus the number of burned friends, or -100 if the cast isn't worth it.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    static constexpr int Range = 3;
    static constexpr double DamageShare = 0.25;

    Generator<Ptr<TileObjectAction>> ValidCastsOn(ITile& tile, Board& board) override;
    Tiles CastTiles(ITile& tile, Board& board);

    DizaBattleState& _turnSystem;
    AttackBFS _findTargetsStrategy;
    OrderedMap<Link<ITile>, Ptr<TileObjectAction>> _cache;
};
ABILITY(RainOfFire, RainOfFire, 2)

}  // namespace BattleLogic
