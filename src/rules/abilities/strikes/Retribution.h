/*
 * Ties the damage of a strike to the caster's missing health. The definition supplies the
 * fraction, and the private helpers turn it into a number and an action. IsWastedOn asks the same
 * CalculateDamage as the strike, so a cast counts as wasted exactly when its number is below 1.
 */
#pragma once
#include "rules/abilities/IWastableAbility.h"
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

class SpecificAttackAction;

struct IRetributionDefinition : IAbilityDefinition {
    // A fraction, not a number of percent: 0.75 means three quarters of the lost hit points.
    float DamagePercentage = 0;
};

class RetributionSOConfig final : public AbilitySOConfig<IRetributionDefinition, AbilityTypes::Retribution> {
public:
    RetributionSOConfig() { DamagePercentage = 0.75f; }
    FIELDS_OF(BaseAbilitySOConfig, (DamagePercentage, "_damagePercentage"))
};

/// A strike whose damage increases with the hit points that the unit has lost.
class Retribution final : public StrikeAbility, public IWastableAbility {
public:
    Retribution(SimpleRanged& unit, Ptr<const IRetributionDefinition> definition);
    // Takes the battle state but doesn't use it; the other constructor does all the work.
    Retribution(SimpleRanged& unit, Ptr<const IRetributionDefinition> definition, DizaBattleState&)
        : Retribution(unit, std::move(definition)) {}

    AbilityTypes Type() const override { return AbilityTypes::Retribution; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// There is nothing to pay back yet.
    bool IsWastedOn(ITile&, ITile&, Board&) override { return CalculateDamage() < 1; }
    /// Recommends the cast if it is clearly better than the ordinary attack.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    // Reads the current hit points on each call, so the result can differ between two calls.
    int32_t CalculateDamage() const;
    // Only creates the action; running it is up to the caller.
    Ptr<SpecificAttackAction> StrikeOn(BaseUnit& target);

    // Held by reference, so the unit must outlive the ability.
    SimpleRanged& _unit;
    Ptr<const IRetributionDefinition> _definition;
    AttackBFS _attackStrategy;
};
ABILITY(Retribution, Retribution, 1)

}  // namespace BattleLogic
