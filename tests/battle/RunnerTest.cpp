#include "battle/logic/DizaGameRunner.h"
#include "battle/events/TurnEvents.h"
#include "battle/logic/GameFactory.h"
#include "battle/logic/PlayerAction.h"
#include "support/battle/SmallBattle.h"
#include "support/battle/Transcript.h"

namespace BattleLogic {
namespace {

class Runner : public testing::Test, public SmallBattle {
protected:
    KillThemAllDizaGame& game = objects.Make<KillThemAllDizaGame>(state);
};

TEST_F(Runner, TheLastSideWithUnitsWins) {
    auto& a = Unit(first, 0, 0);
    auto& b = Unit(second, 0, 6);
    auto& runner = objects.Make<DizaGameRunner>(game, dispatcher);
    EXPECT_FALSE(game.Winner());
    EXPECT_FALSE(runner.checkWinner());

    Forget();
    const auto kill = Make<GenericUnitAction>(a, [&] { b.Die(); });
    runner.ExecutePlayerAction(kill);
    EXPECT_TRUE(a.IsTurnOver());
    EXPECT_EQ(Story(), "UnitRemovedEvent GameEndedEvent");
    EXPECT_EQ(Last<GameEndedEvent>()->Winner, &first);
    EXPECT_EQ(Last<GameEndedEvent>()->Reason, GameEndReason::Lost); // no human has won

    Forget();
    runner.ChangeTurnIfNeeded(); // and it says so again
    EXPECT_EQ(Story(), "TurnChangedEvent GameEndedEvent");

    a.RemoveUnit();
    EXPECT_EQ(game.Winner(), &state.CurrentPlayer());
    runner.EventDispatcher = {};
    EXPECT_FALSE(runner.checkWinner());
}

TEST_F(Runner, OneUnitCanBeWorthTheBattle) {
    auto& hero = SimpleMelee::Create(objects, first, At(0, 0), board, 3, 10, 2);
    Unit(second, 0, 6);
    const ProtectUnit protect(state, hero.Name(), 1);
    EXPECT_EQ(protect.Protegee(), &hero);
    EXPECT_FALSE(protect.Winner());
    state.NextPlayer();
    EXPECT_EQ(protect.Winner(), &first);
    hero.RemoveUnit();
    EXPECT_EQ(protect.Winner(), &second);
}

TEST(GameResult, AnEarlyEndCountsMore) {
    EXPECT_EQ((GameResult{true, 4}).MatchValue(), 0.75);
    EXPECT_EQ((GameResult{false, 4}).MatchValue(), -0.75);
    EXPECT_EQ((GameResult{true, 1}).MatchValue(), 0);
    EXPECT_EQ((GameResult{true, 0}).MatchValue(), 0);
}

TEST_F(Runner, SurrenderLeavesTheOthers) {
    Unit(first, 0, 0);
    Unit(second, 0, 6);
    auto& runner = objects.Make<DizaGameRunner>(game, dispatcher);
    runner.ExecutePlayerAction(first.Surrender());
    EXPECT_EQ(state.Players().size(), 1);
    EXPECT_EQ(Last<GameEndedEvent>()->Winner, &second);
}

TEST(RunningBattles, StopWhenTheStepsAreUsedUp) {
    BattleObjects objects;
    auto& state = GameFactory::StateWithPlayersOfType<IdleSide>(objects);
    GameFactory::AddUnits(state);
    struct Counting final : DizaGameRunner {
        using DizaGameRunner::DizaGameRunner;
        void Step() override { ++steps; }
        int steps = 0;
    };
    auto& runner = objects.Make<Counting>(objects.Make<KillThemAllDizaGame>(state), nullptr);
    EXPECT_EQ(runner.Run(5), 0);
    EXPECT_EQ(runner.steps, 4);
    EXPECT_EQ(runner.Run(1), 0);
    EXPECT_EQ(runner.steps, 4);
}

/// Plays a whole battle at random and gives everything that was reported.
std::string PlayAtRandom(int32_t seed) {
    BattleObjects objects;
    auto& dispatcher = objects.Make<GameStateEventDispatcher>();
    Transcript transcript;
    dispatcher.Subscribe(transcript);
    auto& game = GameFactory::GameOfPlayers<IdleSide>(objects, dispatcher);
    DizaBattleState& state = game.CurrentState();
    for (const Link<BaseDizaPlayer> side : state.Players())
        for (const Link<TileObject> object : side->GetUnits()) {
            BaseUnit& unit = *object->AsUnit();
            unit.SetEventDispatcher(dispatcher);
            const auto stats = unit.BaseStats();
            stats->SetDamageMin(1);
            stats->SetDamageMax(4);
            stats->SetCriticalHitChance(0.3);
            stats->SetCriticalHitBonusDamage(3);
            stats->SetStackSize(3);
            unit.SetDamageSystem(Make<DamageSystem>(stats, 3, state.RNG, UnitClass::Mage));
        }
    DetRNG chance(seed);
    auto& runner = objects.Make<RandomRunner>(game, [&](int min, int max) { return chance.Next(min, max); });
    runner.EventDispatcher = dispatcher;
    EXPECT_GT(runner.Run(2000), 0) << "somebody wins";
    return transcript.Text();
}

TEST(RunningBattles, TheSameDecisionsGiveTheSameBattle) {
    const std::string story = PlayAtRandom(7);
    EXPECT_EQ(story, PlayAtRandom(7));
    EXPECT_NE(story, PlayAtRandom(8));
}

} // namespace
} // namespace BattleLogic
