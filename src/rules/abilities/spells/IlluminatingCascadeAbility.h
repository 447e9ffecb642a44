#pragma once
#include "rules/abilities/Ability.h"
#include "rules/abilities/IWastableAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

struct IIlluminatingCascadeDefinition : IAbilityDefinition {
    int Range = 0;
    int JumpCount = 0;
    float HealPercentage = 0;
    float DamagePercentage = 0;
    float AiStandardDamageWeight = 0;  // used by computer players
    int AiMinimumChainLength = 0;

    Value::List Numbers() const override { return {JumpCount, Percent(HealPercentage), Percent(DamagePercentage)}; }
};

class IlluminatingCascadeSOConfig final
    : public AbilitySOConfig<IIlluminatingCascadeDefinition, AbilityTypes::IlluminatingCascade> {
public:
    IlluminatingCascadeSOConfig() {
        Range = 3;
        JumpCount = 5;
        HealPercentage = 0.5f;
        DamagePercentage = 0.5f;
        AiStandardDamageWeight = 1;
        AiMinimumChainLength = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Range, "_range"), (JumpCount, "_jumpCount"), (HealPercentage, "_healPercentage"),
              (DamagePercentage, "_damagePercentage"), (AiStandardDamageWeight, "_aiStandardDamageWeight"),
              (AiMinimumChainLength, "_aiMinimumChainLength"))
};

/// A light that jumps from unit to unit along the longest chain that it finds. It heals friends and damages all others.
/// The chain begins with the caster.
class IlluminatingCascadeAbility final : public SingleUseAbility,
                                         public INonCastable,
                                         public IFitnessProvider,
                                         public IMultiUnitTargetAbility,
                                         public IWastableAbility {
public:
    IlluminatingCascadeAbility(SimpleRanged& unit, Ptr<const IIlluminatingCascadeDefinition> definition,
                               DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::IlluminatingCascade; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) override {
        return _attackBfs.RefusedInMelee(tile, _definition->Range, board);
    }
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    /// The light neither harms nor heals if the whole chain consists of friends without a wound.
    bool IsWastedOn(ITile& from, ITile& target, Board& board) override;
    /// Returns the chain that begins with the unit on this tile.
    std::vector<Link<BaseUnit>> TargetsFrom(ITile& from, Board& board) override;

private:
    std::vector<Link<BaseUnit>> GetLongestUnitChain(BaseUnit& first, Board& board);
    void Reach(BaseUnit& unit);
    void ForeseeReach(Forecast& forecast, BaseUnit& unit);
    /// The attack on a foe, or the one whose damage heals a friend.
    AttackOptions Light(BaseUnit& unit) const;
    int32_t BestStandardDamage(Board& board, ITile& target);

    SimpleRanged& _unit;
    Ptr<const IIlluminatingCascadeDefinition> _definition;
    AttackBFS _attackBfs;
};
ABILITY(IlluminatingCascadeAbility, IlluminatingCascade, 50)

}  // namespace BattleLogic
