/*
 * Passes a damage share from the configuration to an ability that hurts one enemy neighbour each
 * time Work finds one. The base class calls Work on turn changes while its own side is not the
 * current player; Work adds the environment's turns as a further exception. FindVictim makes the
 * selection and returns null when nobody qualifies, which ends Work without damage.
 */
#pragma once
#include "rules/abilities/auras/PresenceAbility.h"
#include "rules/abilities/regiments.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

struct ITaintingPresenceDefinition : IAbilityDefinition {
    double DamageMultiplier = 0;

    Value::List Numbers() const override { return {Percent(DamageMultiplier)}; }
};

class TaintingPresenceSOConfig final
    : public AbilitySOConfig<ITaintingPresenceDefinition, AbilityTypes::TaintingPresence> {
public:
    // The definition starts at 0, which would do no damage; 0.1 is a tenth.
    TaintingPresenceSOConfig() { DamageMultiplier = 0.1; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"))
};

/// Damages the weakest enemy next to the unit, except in the turns of the environment.
class TaintingPresenceAbility final : public PresenceAbility {
public:
    TaintingPresenceAbility(BaseUnit& unit, Ptr<const ITaintingPresenceDefinition> definition, DizaBattleState& state)
        : TaintingPresenceAbility(unit, state, definition->DamageMultiplier) {}
    TaintingPresenceAbility(BaseUnit& unit, DizaBattleState& state, double multiplier)
        : PresenceAbility(unit, state), DamagePercentage(multiplier) {}

    const double DamagePercentage;  // share of the victim's original hit points

    AbilityTypes Type() const override { return AbilityTypes::TaintingPresence; }

private:
    void Work(DizaBattleState& state) override {
        if (&state.CurrentPlayer() == &state.EnvironmentPlayer()) return;
        const Link<BaseUnit> victim = FindVictim(state);
        if (!victim) return;
        const int32_t share = Truncate(DamagePercentage * victim->DamageSystem().OriginalHP());
        // The amount is capped at the victim's current hit points, as the share of the original
        // ones can be larger.
        Owner().DealDirectDamage(std::min(victim->HP(), share), *victim, DamageType::Magical,
                                 DamageReceivedEventType::TaintingPresence);
    }
    Link<BaseUnit> FindVictim(const DizaBattleState& state) const {
        const Link<BaseDizaPlayer> side = Owner().Owner();
        Link<BaseUnit> weakest;
        for (const Link<ITile> next : TileHelpers::ConnectedNeighbors(*Owner().CurrentTile())) {
            const Link<BaseUnit> unit = TileHelpers::UnitOn(*next, state.Board());
            // The null test must come first. A unit is spared if either its owner or its side
            // matches, so both have to differ for it to become a victim.
            if (!unit || unit->Owner() == side || unit->Side() == side || IsRaidBoss(*unit)) continue;
            if (!weakest || unit->HP() < weakest->HP()) weakest = unit;
        }
        return weakest;
    }
};
ABILITY(TaintingPresenceAbility, TaintingPresence, 27)

}  // namespace BattleLogic
