#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/abilities/attacks/PiercingAttackAbility.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/DizaGameRunner.h"
#include "rules/logic/GameFactory.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/board/TerrainEffects.h"
#include "support/rules/SmallBattle.h"
#include "support/rules/Transcript.h"
#include <fstream>
#include <sstream>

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
    EXPECT_EQ(Last<GameEndedEvent>()->Reason, GameEndReason::Lost);  // the human player hasn't won

    Forget();
    runner.ChangeTurnIfNeeded();  // reports the end again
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
    EXPECT_THAT(state.Players(), testing::SizeIs(1));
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

TEST(RunningBattles, ARunnerBringsASmallBattleOfItsOwn) {
    BattleObjects objects;
    auto& dispatcher = objects.Make<GameStateEventDispatcher>();
    Transcript transcript;
    dispatcher.Subscribe(transcript);
    auto& runner = objects.Make<DizaGameRunner>(objects, dispatcher);
    for (const Link<BaseDizaPlayer> side : runner.Game().Players()) EXPECT_THAT(side->GetUnits(), testing::SizeIs(5));
    EXPECT_GT(runner.Run(1000), 0);  // the sides always take the first action, which is enough to win
    EXPECT_THAT(transcript.Text(), testing::HasSubstr("GameEndedEvent"));
}

/// A whole battle with random actions. It has all kinds of ground, villages, fires, critical hits, bleeding wounds,
/// several classes and every kind of attack.
class RandomBattle {
public:
    explicit RandomBattle(int32_t seed) : _chance(seed) {
        dispatcher.Subscribe(transcript);
        for (const Link<ITile> tile : state.Board().Tiles()) Shape(dynamic_cast<Tile&>(*tile).Terrain());
        for (const int y : {5, 6}) objects.Make<HealEffect>(state.Board().TileAt(1, y), state, 0.25);
        for (const Link<BaseDizaPlayer> side : state.Players())
            for (const Link<TileObject> unit : side->GetUnits()) Arm(dynamic_cast<SimpleRanged&>(*unit));
        state.SetEventDispatcher(dispatcher);

        auto& runner = objects.Make<RandomRunner>(game, [this](int min, int max) { return _chance.Next(min, max); });
        runner.EventDispatcher = dispatcher;
        stepsLeft = runner.Run(2000);
    }

    BattleObjects objects;
    GameStateEventDispatcher& dispatcher = objects.Make<GameStateEventDispatcher>();
    KillThemAllDizaGame& game = GameFactory::GameOfPlayers<IdleSide>(objects);
    DizaBattleState& state = game.CurrentState();
    Transcript transcript;
    int stepsLeft = 0;

private:
    void Shape(TileGround& ground) {
        ground.Height = _chance.Next(0, 2);
        ground.DefendingBonus = _chance.Next(0, 3) == 0 ? -0.35 : 0;
        ground.Hindering = _chance.Next(0, 8) == 0;
        ground.SwampBonus = ground.Hindering ? 0.45 : 0;
    }
    void Arm(SimpleRanged& unit) {
        const auto stats = unit.BaseStats();
        stats->SetHP(20);
        stats->SetDamageMin(1);
        stats->SetDamageMax(5);
        stats->SetAttack(_chance.Next(8, 13));
        stats->SetDefense(10);
        stats->SetResist(11);
        stats->SetDecimateBonus(0.35);
        stats->SetCriticalHitChance(0.3);
        stats->SetCriticalHitBonusDamage(7);
        stats->SetLightningHitBonusDamageMin(2);
        stats->SetLightningHitBonusDamageMax(6);
        stats->SetLightningJumpChance(0.6);
        stats->SetRange(_chance.Next(1, 4));
        stats->SetFullyRecoveredStackSize(5);
        unit.SetDamageSystem(Make<DamageSystem>(stats, 5, state.RNG, static_cast<UnitClass>(_chance.Next(0, 5))));
        unit.DamageSystem().HasFeatureNewCritCalculationEvo1 = true;
        unit.Abilities = {AnyAttack(unit)};
        _wounding.push_back(unit.OnUnitAttacked.Listen([this, &unit](const Ptr<UnitAttackedEvent>& attack) {
            if (_chance.Next(4) == 0)
                state.ActionSideEffects.PushAction(
                    Make<AddMovementDamageBuffAction>(unit, *attack->Defender, state, 2, 1, false));
        }));
        unit.OnDeathEventHandler.AddAction([this, &unit](BaseUnit&) {
            state.ActionSideEffects.PushAction(Make<AddFireEffectAction>(unit, *unit.CurrentTile(), state));
        });
    }
    Link<IActiveAbility> AnyAttack(SimpleRanged& unit) {
        switch (_chance.Next(4)) {
        case 0:
            return objects.Make<AttackAbility>(unit);
        case 1:
            return objects.Make<MagicalAttackAbility>(unit);
        case 2:
            return objects.Make<LightningAttackAbility>(unit, 0.7, false, DamageType::Physical);
        default:
            const auto piercing = Make<IPiercingPassiveAbilityDefinition>();
            piercing->DamageMultiplier = 0.6f;
            return objects.Make<PiercingAttackAbility>(unit, piercing, state);
        }
    }

    DetRNG _chance;
    std::vector<Subscription> _wounding;
};

/// The battle must be the same on every machine and in every type of build. After a change of the rules,
/// WRITE_RECORDS=1 writes it anew.
void ExpectAsRecorded(const std::string& battle) {
    const char* const file = "tests/rules/logic/battle.record";
    if (std::getenv("WRITE_RECORDS")) {
        std::ofstream(file) << battle;
        return;
    }
    std::ifstream record(file);
    std::istringstream played(battle);
    std::string before, expected, event;
    for (int line = 1; std::getline(record, expected); ++line) {
        std::getline(played, event);
        ASSERT_EQ(event, expected) << "first difference, in line " << line << " of " << file << ", after" << before;
        before = (event.starts_with(' ') ? before : "") + '\n' + event;
    }
    EXPECT_FALSE(std::getline(played, event)) << "it goes on after " << file;
}

TEST(RunningBattles, TheSameDecisionsGiveTheSameBattle) {
    const RandomBattle battle(9);
    EXPECT_GT(battle.stepsLeft, 0) << "somebody wins";
    for (const char* event : {"ChainLightingEvent", "ThroughShotEvent", "FireEffectActivatedEvent", "HealEffectEvent"})
        EXPECT_NE(battle.transcript.Text().find(event), std::string::npos) << event;
    EXPECT_EQ(battle.transcript.Text(), RandomBattle(9).transcript.Text());
    EXPECT_NE(battle.transcript.Text(), RandomBattle(10).transcript.Text());
    ExpectAsRecorded(battle.transcript.Text());
}

}  // namespace
}  // namespace BattleLogic
