/*
 * Follows an attack on a connected tile with an extra blow of configurable chance and strength.
 * The constructor subscribes to the unit's attack ability, whose event supplies the tile attacked
 * from and the tile attacked. Blow builds the options for both the real blow and the forecast, so
 * the two can't drift apart.
 */
#pragma once
#include "rules/abilities/Ability.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/board/TileHelpers.h"
#include <algorithm>

namespace BattleLogic {

struct IBirdAttackDefinition : IAbilityDefinition {
    float Chance = 0;
    float AttackMultiplier = 0;

    Value::List Numbers() const override { return {Percent(Chance), Percent(AttackMultiplier)}; }
};

class BirdAttackSOConfig final : public AbilitySOConfig<IBirdAttackDefinition, AbilityTypes::BirdAttack> {
public:
    BirdAttackSOConfig() {
        // Replaces the definition's zeros, with which the blow would have neither a chance nor any
        // strength.
        Chance = 1;
        AttackMultiplier = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Chance, "_chance"), (AttackMultiplier, "_attackMultiplier"))
};

/// After an ordinary attack on a neighbour, the unit's bird may attack the same target.
class BirdAttackAbility final : public Ability, public IPassiveAbility, public IForeseenFollower {
public:
    BirdAttackAbility(BaseUnit& unit, Ptr<const IBirdAttackDefinition> definition, DizaBattleState&)
        : Ability(unit), _definition(std::move(definition)) {
        if (const Link<AttackAbility> attack = unit.FindAbility<AttackAbility>())
            attack->OnAfterAttack.Add(this, &BirdAttackAbility::OnAfterAttack);
    }

    AbilityTypes Type() const override { return AbilityTypes::BirdAttack; }

    void ForeseeAttack(Forecast& forecast, BaseUnit& target) override {
        // The forecast starts from the owner's present tile, whereas OnAfterAttack gets the
        // starting tile from the event.
        const Tiles near = TileHelpers::ConnectedNeighbors(*Owner().CurrentTile());
        if (std::ranges::count(near, target.CurrentTile())) forecast.MaybeAttack(Owner(), target, Blow());
    }

private:
    AttackOptions Blow() const {
        return {.StatsModifier = NoCriticalModifier::ModifierFunc,
                .PreMultiplier = _definition->AttackMultiplier,
                .DamageType = _definition->DamageType,
                .AnimationID = 2};
    }
    void OnAfterAttack(DizaBattleState& state, ITile& from, ITile& attacked) {
        const Tiles near = TileHelpers::ConnectedNeighbors(from);
        // Attacks on tiles that are not connected neighbours, such as distant shots, end here
        // before a roll is made.
        if (std::find(near.begin(), near.end(), &attacked) == near.end()) return;
        if (!Owner().DamageSystem().RollChanceHit(_definition->Chance)) return;
        // The first attack may have left the tile empty.
        if (const Link<BaseUnit> target = TileHelpers::UnitOn(attacked, state.Board())) Owner().Attack(*target, Blow());
    }

    Ptr<const IBirdAttackDefinition> _definition;
};
ABILITY(BirdAttackAbility, BirdAttack, 34)

}  // namespace BattleLogic
