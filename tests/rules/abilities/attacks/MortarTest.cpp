#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/MortarAbility.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/MortarEvent.h"
#include "rules/logic/actions/AttackActions.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

/// A mortar of the first side, and an enemy in the centre of the board.
class Mortar : public testing::Test, public SmallBattle {
protected:
    Mortar() : SmallBattle(9, 9) {
        definition->ReloadTurns = 1;
        definition->CloseFactor = 0.55;
        definition->FarFactor = 0.3;
    }
    MortarAbility& Load() { return objects.Make<MortarAbility>(mortar, definition, state); }
    std::vector<Ptr<AbilityAction>> Casts(MortarAbility& ability) {
        std::vector<Ptr<AbilityAction>> casts;
        for (const Ptr<TileObjectAction>& cast : ability.CastsFrom(*mortar.CurrentTile(), board))
            casts.push_back(cast.As<AbilityAction>());
        return casts;
    }
    int Draws(MortarAbility& ability, int x, int y) {
        DetRNG drawn = state.RNG;
        ability.BuildActionTo(At(x, y), {At(x, y)}, board);
        int count = 0;
        for (; !(drawn == state.RNG) && count < 100; ++count) drawn.NextDouble();
        return count;
    }

    Ptr<IMortarDefinition> definition = Make<IMortarDefinition>();
    EnvironmentUnit& mortar = [this]() -> EnvironmentUnit& {
        auto& unit = EnvironmentUnit::Create(objects, first, state.EnvironmentPlayer(), At(0, 0), board, 0, 100, 50, 1,
                                             UnitClass::Environment, dispatcher);
        unit.DamageSystem().SetRandomGenerator(state.RNG);
        return unit;
    }();
    SimpleRanged& friendly = SteadyUnit(first, 8, 8);
    SimpleRanged& enemy = SteadyUnit(second, 4, 4);
};

TEST_F(Mortar, DrawsATileForEachNeighbourThenForEachFartherOne) {
    EXPECT_EQ(Draws(Load(), 4, 4), 0);
    definition->FarHits = 3;
    EXPECT_EQ(Draws(Load(), 4, 4), 12);
    definition->CloseHits = 2;
    EXPECT_EQ(Draws(Load(), 4, 4), 18);
    definition->FarHits = 0;
    EXPECT_EQ(Draws(Load(), 0, 8), static_cast<int>(At(0, 8).Neighbors().size()));
}

TEST_F(Mortar, HitsWhoeverStandsAround) {
    definition->CloseHits = 6;
    definition->FarHits = 12;
    friendly.Move(At(4, 5), MoveFlags::Normal);
    SteadyUnit(second, 4, 6);
    auto& ability = Load();
    const auto shots = Casts(ability);
    ASSERT_THAT(shots, testing::SizeIs(2)) << "one for each enemy";
    EXPECT_EQ(shots[0]->Target, &At(4, 4));
    const auto& steps = shots[0]->Action->Actions;
    ASSERT_EQ(steps.size(), 3u + 16u);
    const auto isHit = [&](size_t step, const BaseUnit& unit, const char* damage) {
        return steps[step].As<SpecificAttackAction>()->Target == &unit &&
               steps[step]->ToString().find(damage) != std::string::npos;
    };
    EXPECT_TRUE(isHit(0, friendly, "Damage=27"));
    EXPECT_TRUE(isHit(2, enemy, "Damage=50"));
    EXPECT_NE(steps[1]->ToString().find("Damage=15"), std::string::npos);
    EXPECT_TRUE(steps[3].As<AttackedEmptyTileAction>());

    Forget();
    shots[0]->Apply(state);
    EXPECT_EQ(Story(), "MortarEvent");
    EXPECT_FALSE(Last<MortarEvent>()->WaitsForReload);
    EXPECT_THAT(Last<MortarEvent>()->Hits, testing::SizeIs(19));
    EXPECT_LT(friendly.HP(), 50);
}

TEST_F(Mortar, WaitsUntilItIsLoaded) {
    definition->ReloadTurns = 2;
    auto& ability = Load();
    std::string story;
    for (int turn = 0; turn < 12; ++turn) {
        if (&state.CurrentPlayer() == &state.EnvironmentPlayer()) {
            const auto casts = Casts(ability);
            ASSERT_THAT(casts, testing::SizeIs(1));
            enemy.DamageSystem().Heal(1);
            casts[0]->Apply(state);
            story += Last<MortarEvent>()->WaitsForReload ? "wait " : "fire ";
        }
        EndTurn();
    }
    EXPECT_EQ(story, "wait wait fire wait wait wait ");
}

TEST_F(Mortar, PrefersTheNearestEnemyThatIsWorthIt) {
    auto& ability = Load();
    SteadyUnit(second, 0, 7);
    const auto shots = Casts(ability);
    ASSERT_THAT(shots, testing::SizeIs(2));
    EXPECT_EQ(ability.ComputeFitness(*shots[0], At(0, 0), state), 20.0f - 6);
    EXPECT_EQ(ability.ComputeFitness(*shots[1], At(0, 0), state), 20.0f - 7);
    shots[0]->Apply(state);
    EXPECT_EQ(ability.ComputeFitness(*Casts(ability)[0], At(0, 0), state), 1.0f) << "reloading";

    mortar.SetAlly({});
    EXPECT_EQ(ability.ValidCastTiles(At(0, 0), board).front(), friendly.CurrentTile()) << "without an ally";
}

TEST_F(Mortar, HitsTheNeighboursWithTheLowestDraws) {
    definition->CloseHits = 2;
    definition->FarHits = 1;  // the distant hit is drawn after the neighbours
    DetRNG chance = state.RNG;
    std::map<double, BaseUnit*> byDraw;
    for (const Link<ITile> tile : At(4, 4).Neighbors())
        byDraw[chance.NextDouble()] = &SteadyUnit(second, tile->X(), tile->Y());
    Load().BuildActionTo(At(0, 0), {At(4, 4)}, board)->Apply(state);
    std::vector<int> left;
    for (const auto& [draw, unit] : byDraw) left.push_back(unit->HP());
    EXPECT_EQ(left, (std::vector{23, 23, 50, 50, 50, 50}));
}

}  // namespace
}  // namespace BattleLogic
