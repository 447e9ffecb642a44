#pragma once
#include "rules/abilities/IWastableAbility.h"
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

struct ISoulTradeDefinition : IAbilityDefinition {
    float MinPercentage = 0;
    int Range = 0;

    Value::List Numbers() const override { return {Percent(MinPercentage)}; }
};

class SoulTradeSOConfig final : public AbilitySOConfig<ISoulTradeDefinition, AbilityTypes::SoulTrade> {
public:
    SoulTradeSOConfig() {
        MinPercentage = 0.25f;
        Range = 2;
    }
    FIELDS_OF(BaseAbilitySOConfig, (MinPercentage, "_minPercentage"), (Range, "_range"))
};

/// The unit exchanges its share of health with another unit, friend or foe.
class SoulTradeAbility final : public StrikeAbility, public IPercentagePredictionAbility, public IWastableAbility {
public:
    SoulTradeAbility(SimpleRanged& unit, Ptr<const ISoulTradeDefinition> definition, DizaBattleState& state);

    const Ptr<const ISoulTradeDefinition>& Definition() const { return _definition; }

    AbilityTypes Type() const override { return AbilityTypes::SoulTrade; }
    /// Returns the tiles of the targets instead of the units on them.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    /// Returns the current and the original number of soldiers instead of damage. Includes the caster.
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Shows the share of health that each of the two passes on.
    void Foresee(Forecast& forecast, ITile& from, ITile& target, Board& board) override;
    /// Equal shares can't be exchanged.
    bool IsWastedOn(ITile& from, ITile& target, Board& board) override;
    /// Recommends only trades with a healthier enemy.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    Tiles GetAllValidTiles(ITile& tile, Board& board);
    int32_t GetFlatHealthChange(const BaseUnit& target, float otherHealthPercentage) const;
    int32_t GetDefaultAttackDamage(BaseUnit& target, ITile& castFrom, Board& board) const;

    Ptr<const ISoulTradeDefinition> _definition;
    Board& _board;
    AttackBFS _attackBfs;
};
ABILITY(SoulTradeAbility, SoulTrade, 44)

}  // namespace BattleLogic
