/*
 * Resolves an attack that either stays a plain blow or becomes a chain of lightning strikes. A
 * single random draw decides this. The chain runs breadth first: the units of one wave are struck,
 * their neighbours are collected, and those form the next wave. Strike returns the lightning
 * damage dealt, which becomes the damage of the jumps that start from that unit. The events of a
 * wave are batched together and reported in one event at the end.
 */
#include "rules/abilities/attacks/LightningAttackAction.h"
#include "base/format.h"
#include "rules/abilities/attacks/LightningModifier.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/TileHelpers.h"
#include <algorithm>

namespace BattleLogic {

void LightningAttackAction::ApplyInternal(DizaBattleState& state) {
    // With a chance of 1 the lightning is certain, as the draw doesn't exceed 1.
    const bool ignites = state.RNG.NextDouble() <= IgnitionChance;
    if (!ignites) return AttackAction::ApplyInternal(state);
    std::vector<ChainLightingEvent::Wave> waves = ChainLightingApply(state);
    Attacker->Report<ChainLightingEvent>(*Attacker, std::move(waves));
}

AttackOptions LightningAttackAction::Blow() const {
    const auto withoutLightning = [this](const Ptr<const IStats>& stats) {
        // Sets the lightning values to 0 and leaves bonuses and the attacker's own damage
        // untouched.
        return Make<LightningModifier>(stats, 0, 0, 0, *Target, false, false);
    };
    return {.StatsModifier = withoutLightning, .DamageType = BaseDamageType};
}

std::vector<ChainLightingEvent::Wave> LightningAttackAction::ChainLightingApply(DizaBattleState& state) {
    // The range and the jump chance are read once, before the first strike, and hold for the whole
    // chain.
    const Ptr<const IStats> stats = Attacker->UnitStats();
    const int32_t lower = stats->LightningHitBonusDamageMin();
    const double jumpChance = stats->LightningJumpChance();
    const Link<GameStateEventDispatcher> dispatcher = Attacker->EventDispatcher();

    std::vector<ChainLightingEvent::Wave> waves;
    // A unit enters this list at most once, which ends the chain and keeps the lightning from
    // returning to the target.
    std::vector<Link<BaseUnit>> visited{Target};  // the units that were struck or spared
    std::vector<UnitDamagePair> current{{Target, stats->LightningHitBonusDamageMax()}};
    while (!current.empty()) {
        std::vector<UnitDamagePair> next;
        const BatchGuard guard(dispatcher);
        if (dispatcher) dispatcher->StartBatching();
        for (const UnitDamagePair& struck : current) {
            const int32_t passedOn = Strike(struck, lower);
            for (const Link<ITile> tile : struck.Unit->CurrentTile()->Neighbors()) {
                const Link<BaseUnit> unit = TileHelpers::UnitOn(*tile, state.Board());
                if (!unit || std::find(visited.begin(), visited.end(), unit) != visited.end()) continue;
                // Marked before the roll, so a unit that the lightning misses gets no second
                // chance from another neighbour.
                visited.push_back(unit);
                // The owner is checked first, so no random number is drawn for units on the
                // attacker's side.
                if (unit->Owner() != Attacker->Owner() && state.RNG.NextDouble() <= jumpChance)
                    next.push_back({unit, passedOn});
            }
        }
        // Without a dispatcher the strikes still happen, but no waves are recorded.
        if (dispatcher) waves.push_back(std::move(dispatcher->StopBatching()->Events));
        current = std::move(next);
    }
    return waves;
}

int32_t LightningAttackAction::Strike(const UnitDamagePair& next, int32_t lower) {
    const bool isJump = next.Unit != Target;
    // The target takes a random amount between the bounds, a jump exactly what was passed on. If
    // the range is 20 to 30 and 25 is dealt, the neighbours are struck with 25 to 25.
    const auto lightning = [&, low = isJump ? next.Damage : lower](const Ptr<const IStats>& stats) {
        return Make<LightningModifier>(stats, low, next.Damage, 1, *next.Unit, isJump, isJump);
    };
    const DamagePartList parts =
        Attacker->Attack(*next.Unit, {.StatsModifier = lightning, .DamageType = DamageType::Magical});
    const DamagePart* part = FirstOfType(parts, DamagePartType::Lightning);
    // Without a lightning part 0 is passed on, and jumps from this unit carry no damage.
    return part ? part->Amount() : 0;
}

std::string LightningAttackAction::ToString() const {
    return Format("[LightningAttackAction: Attacker={0}, Target={1}]", {TextOf(Attacker), TextOf(Target)});
}

}  // namespace BattleLogic
