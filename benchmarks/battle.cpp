#include "support/rules/SmallBattle.h"

#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/board/MovementBFS.h"

#include <benchmark/benchmark.h>

using namespace BattleLogic;

namespace {

void TableOfAllDistances(benchmark::State& run) {
    BattleObjects objects;
    Board board(objects, 30, 30);
    for (auto _ : run) board.InitializeFloydDistances();
}
BENCHMARK(TableOfAllDistances)->Unit(benchmark::kMillisecond);

void MovementSearch(benchmark::State& run) {
    SmallBattle battle(13, 9);
    auto& unit = battle.Unit(battle.first, 6, 4, 1, 13);
    for (int y = 0; y < 5; ++y) {
        battle.Unit(battle.first, 0, y);
        battle.Unit(battle.second, 12, y);
    }
    for (auto _ : run) benchmark::DoNotOptimize(unit.ReachableTiles(battle.board));
}
BENCHMARK(MovementSearch)->Unit(benchmark::kMicrosecond);

/// Two stacks that survive every attack, on terrain with effects. Every attack is a critical hit.
struct Duel : SmallBattle {
    Duel() {
        for (SimpleRanged* unit : {&attacker, &defender}) {
            StatsOf(*unit).SetHP(1000000);
            StatsOf(*unit).SetCriticalHitChance(1);
            StatsOf(*unit).SetCriticalHitBonusDamage(3);
            StatsOf(*unit).SetDecimateBonus(0.5);
        }
        attacker.DamageSystem().SetClass(UnitClass::Mage);
        Ground(3, 3).Height = 1;
        Ground(3, 4).DefendingBonus = -0.5;
    }
    SimpleRanged& attacker = Unit(first, 3, 3);
    SimpleRanged& defender = Unit(second, 3, 4);
};

void FullAttack(benchmark::State& run) {
    Duel duel;
    for (auto _ : run) {
        benchmark::DoNotOptimize(duel.attacker.Attack(duel.defender));
        duel.Forget();
        duel.defender.DamageSystem().SetUnitsLeft(5);  // restores the soldiers, so that it survives
    }
}
BENCHMARK(FullAttack)->Unit(benchmark::kMicrosecond);

void AttackPreview(benchmark::State& run) {
    Duel duel;
    for (auto _ : run) benchmark::DoNotOptimize(duel.attacker.DamagePrediction(duel.defender));
}
BENCHMARK(AttackPreview)->Unit(benchmark::kMicrosecond);

/// Lists the possible actions of a unit, as a computer player does for each of its units.
void AllActionsOfAUnit(benchmark::State& run) {
    SmallBattle battle(13, 9);
    auto& unit = battle.Unit(battle.first, 6, 4, 4);
    for (int y = 0; y < 5; ++y) battle.Unit(battle.second, 9, y);
    for (auto _ : run) {
        int count = 0;
        for (const Ptr<TileObjectAction>& action : unit.Actions(battle.board)) count += !!action;
        benchmark::DoNotOptimize(count);
    }
}
BENCHMARK(AllActionsOfAUnit)->Unit(benchmark::kMicrosecond);

}  // namespace
