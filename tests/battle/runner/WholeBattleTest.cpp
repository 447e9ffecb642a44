#include "rules/events/TurnEvents.h"
#include "support/SteppedEngine.h"
#include "support/game/FirstBattle.h"
#include "support/game/PlacedBattle.h"
#include "support/rules/Transcript.h"
#include <gtest/gtest.h>

namespace Diza {
namespace {

using namespace BattleLogic;

struct Results final : IGameStateEventListener {
    int count = 0;
    void OnGameStateEvent(const Ptr<IGameStateEvent>& event) override { count += !!event.As<GameEndedEvent>(); }
};

class WholeBattleTest : public testing::TestWithParam<PlayerTypes> {
protected:
    SteppedEngine engine;
    FirstBattle first;

    std::string Play(int32_t seed) {
        PlacedBattle battle(first.Definition(seed, GetParam()), first.Regiments());
        Transcript transcript;
        Results results;
        battle.runner.Subscribe(transcript);
        battle.runner.Subscribe(results);
        battle.Start();
        EXPECT_TRUE(battle.PlayOut());
        EXPECT_EQ(results.count, 1);

        const int lastTurn = battle.runner.CurrentState().CurrentTurn();
        for (int i = 0; i < 20; ++i) battle.runner.Step();
        EXPECT_EQ(results.count, 1);
        EXPECT_EQ(battle.runner.CurrentState().CurrentTurn(), lastTurn);
        return transcript.Text();
    }
};

TEST_P(WholeBattleTest, TwoComputerSidesPlayTheFirstBattleToOneResult) {
    const std::string played = Play(1);
    EXPECT_EQ(Play(1), played) << "the same seed gives another battle";
    EXPECT_NE(Play(2), played);
}

INSTANTIATE_TEST_SUITE_P(, WholeBattleTest,
                         testing::Values(PlayerTypes::StupidAI, PlayerTypes::FastGreedyAI, PlayerTypes::AntiMagesAI,
                                         PlayerTypes::AntiRangedAI, PlayerTypes::DamagePreventionAI),
                         [](const auto& sides) { return std::string(NameOf(sides.param)); });

}  // namespace
}  // namespace Diza
