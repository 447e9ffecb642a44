#pragma once
#include "rules/abilities/Ability.h"
#include "rules/abilities/IWastableAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct IFuriousWhirlwindDefinition : IAbilityDefinition {
    double DamageMultiplier = 0;

    Value::List Numbers() const override { return {Percent(DamageMultiplier)}; }
};

class FuriousWhirlwindSOConfig final
    : public AbilitySOConfig<IFuriousWhirlwindDefinition, AbilityTypes::FuriousWhirlwind> {
public:
    FuriousWhirlwindSOConfig() { DamageMultiplier = 0.8; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"))
};

/// Hits everybody around the unit, friend or foe.
class FuriousWhirlwindAbility final : public SingleUseAbility,
                                      public IInstantCastAbility,
                                      public IFitnessProvider,
                                      public IWastableAbility {
public:
    FuriousWhirlwindAbility(BaseUnit& unit, Ptr<const IFuriousWhirlwindDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::FuriousWhirlwind; }
    /// Returns the caster's own tile.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    /// Returns the neighbours that don't stand too high or too low to be hit.
    std::vector<Link<BaseUnit>> TargetsFrom(ITile& from, Board& board);
    /// Returns null if there is nobody to hit.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& on, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    bool IsWastedOn(ITile& from, ITile&, Board& board) override { return TargetsFrom(from, board).empty(); }
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    Ptr<const IFuriousWhirlwindDefinition> Definition;
};
ABILITY(FuriousWhirlwindAbility, FuriousWhirlwind, 10)

}  // namespace BattleLogic
