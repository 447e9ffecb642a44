/*
 * Checks how computer players rate attacks, in which order they let their units act, and that
 * battles between them can be repeated. The fitness tests score an attack without applying it, so
 * a score depends on the units placed and their stats. IntroSort is tested apart from the players,
 * down to the order of elements with equal keys. The player tests set up units, often with a seed
 * that settles their order, and look at the chosen action or rule.
 */
#include "rules/logic/ai/ComputerPlayers.h"
#include "rules/abilities/auras/HealingPresence.h"
#include "rules/abilities/passives/ExplodeOnDeath.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/abilities/strikes/EternalJavelinAbility.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/DizaGameRunner.h"
#include "rules/logic/GameFactory.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/ai/IntroSort.h"
#include "support/rules/SmallBattle.h"
#include "support/rules/Transcript.h"
#include <set>

namespace BattleLogic {
namespace {

class AttackFitness : public testing::Test, public SmallBattle {
protected:
    SimpleRanged& attacker = SteadyUnit(first, 3, 2);
    SimpleRanged& target = SteadyUnit(second, 3, 3);

    // x and y name the tile to attack from, which needn't be where the attacker stands.
    float Score(IAttackFitness& fitness, BaseUnit& of, int x = 3, int y = 2) {
        return fitness.Apply(*Make<AttackAction>(attacker, of), At(x, y), state);
    }
    float Score(BaseUnit& of, int x = 3, int y = 2) { return Score(*DamageMaximizer::Instance(), of, x, y); }
    EnvironmentUnit& Object(Link<BaseDizaPlayer> ally, int x, int y, int hp) {
        auto& object = EnvironmentUnit::Create(objects, ally, state.EnvironmentPlayer(), At(x, y), board, 0, hp, 0, 1,
                                               UnitClass::Environment);
        StatsOf(object).SetDefense(10);
        return object;
    }
};

TEST_F(AttackFitness, DamageCountsAndKillsCountTwice) {
    // Each point of damage counts 10, so 20 damage makes 200. Distance adds 1 for each tile beyond
    // the first: 3 tiles give 2, less than a single point of damage.
    EXPECT_EQ(Score(target), 200);
    EXPECT_EQ(Score(target, 3, 0), 202);
    // Two units have 20 hit points, so the blow kills and the 200 is doubled.
    target.DamageSystem().SetUnitsLeft(2);
    const DetRNG before = state.RNG;
    EXPECT_EQ(Score(target), 400);
    // A wider damage range lets chance play a part, which gives the comparison of the generator
    // below its meaning. The score passes 400 although just 20 hit points are left.
    StatsOf(attacker).SetDamageMax(9);
    EXPECT_GT(Score(target), 400);
    EXPECT_EQ(state.RNG, before) << "scoring must not use up chance";
}

TEST_F(AttackFitness, TastesDoubleTheirTargets) {
    // This mage also has a range of 3, so the preference for ranged units doubles it too, while
    // the target counts as melee.
    auto& mage = SteadyUnit(second, 4, 3, 3);
    mage.DamageSystem().SetClass(UnitClass::Mage);
    ClassPreference mages(UnitClass::Mage);
    RangedPreference ranged;
    MeleePreference melee;
    EXPECT_EQ(Score(mages, mage), 2 * Score(mage));
    EXPECT_EQ(Score(mages, target), Score(target));
    EXPECT_EQ(Score(ranged, mage), 2 * Score(mage));
    EXPECT_EQ(Score(ranged, target), Score(target));
    EXPECT_EQ(Score(melee, mage), Score(mage));
    EXPECT_EQ(Score(melee, target), 2 * Score(target));
}

TEST_F(AttackFitness, PreventionHitsTheGreatestThreat) {
    auto& strong = SteadyUnit(second, 4, 3);
    StatsOf(strong).SetDamageMin(9);
    StatsOf(strong).SetDamageMax(9);
    MaxDamageMinimizer prevention(first);
    // The score is the damage that the enemy could do, five units * 4 or * 9, not the damage done
    // to it.
    EXPECT_EQ(Score(prevention, target), 20);
    EXPECT_EQ(Score(prevention, strong), 45);
    StatsOf(SteadyUnit(first, 0, 0)).SetDefense(8);  // a weaker unit makes every enemy more dangerous
    EXPECT_GT(Score(prevention, target), 20);
}

TEST_F(AttackFitness, ObjectsAreHitOnlyForAnEnemy) {
    // Only the 12 hit points that the object has are counted, and killing it doesn't double them.
    // Without an enemy as its ally the score is a flat -100.
    EXPECT_EQ(Score(Object(second, 2, 2, 12)), 120);
    EXPECT_EQ(Score(Object(first, 2, 3, 12)), -100);
    EXPECT_EQ(Score(Object({}, 4, 2, 12)), -100);
    EXPECT_EQ(Score(Object(state.EnvironmentPlayer(), 3, 1, 12)), -100);
}

TEST_F(AttackFitness, TreesAreHitForTheUnitsTheyHeal) {
    auto& tree = Object(second, 4, 4, 12);
    tree.PassiveAbilities.push_back(objects.Make<TreeHealAbility>(state, tree, 0.1));
    auto& neighbor = SteadyUnit(second, 4, 5);
    EXPECT_EQ(Score(tree, 4, 3), 120);
    // A weakened ally beside the tree makes its healing matter, which adds 500 to the 120 for the
    // tree itself.
    neighbor.DamageSystem().SetUnitsLeft(4);
    EXPECT_EQ(Score(tree, 4, 3), 620);
}

TEST_F(AttackFitness, BarrelsAreShotWhenTheyHurtTheEnemyMore) {
    auto& barrel = Object({}, 3, 4, 12);
    barrel.PassiveAbilities.push_back(objects.Make<ExplodeOnDeath>(barrel, state, 7));
    auto& shooter = SteadyUnit(first, 3, 6, 3);
    const auto score = [&] {
        return DamageMaximizer::Instance()->Apply(*Make<AttackAction>(shooter, barrel), At(3, 6), state);
    };
    EXPECT_EQ(Score(barrel, 3, 5), -100) << "only from afar";
    // The explosion's 7 damage to the target counts 70, and the shooter's distance of 2 tiles adds
    // 1.
    EXPECT_EQ(score(), 71);
    // This unit stands beside the barrel too. At a tie the shot is still worth taking, and the own
    // loss doesn't lower its score.
    SteadyUnit(first, 3, 5);
    EXPECT_EQ(score(), 71) << "as much as it costs";
    barrel.SetAlly(first);
    EXPECT_EQ(score(), -100);
    barrel.SetAlly({});
    target.RemoveUnit();
    EXPECT_EQ(score(), -100);
}

/// Elements with equal keys show whether the order is exactly the expected one.
TEST(IntroSort, SortsAsWritten) {
    using Entry = std::pair<int, int>;
    const auto compare = [](const Entry& a, const Entry& b) { return a.first - b.first; };
    for (int count : {0, 1, 2, 3, 5, 16, 17, 40, 300}) {
        std::vector<Entry> list;
        // The key is 1 for the first and each fifth element after it, and 0 for the others, so
        // many keys are equal; the second number remembers the old place.
        for (int i = 0; i < count; ++i) list.push_back({i * 7 % 5 == 0, i});
        std::vector<Entry> stable = list;
        std::stable_sort(stable.begin(), stable.end(), [](auto& a, auto& b) { return a.first < b.first; });
        IntroSort(list, compare);
        EXPECT_TRUE(std::is_sorted(list.begin(), list.end(), [](auto& a, auto& b) { return a.first < b.first; }));
        // Up to 16 elements the result equals a stable sort, and beyond that it must differ, so an
        // algorithm that is stable at any size fails here.
        EXPECT_EQ(list == stable, count <= 16) << count;
        // Sorting by the old place as well removes the differences in order, so that only lost or
        // doubled elements remain visible.
        std::sort(list.begin(), list.end());
        std::sort(stable.begin(), stable.end());
        EXPECT_EQ(list, stable) << "elements were lost";
    }
}

class ComputerPlayers : public testing::Test {
protected:
    /// Plays a battle between two such sides with five units each. Returns the winner, and how many steps were left.
    static std::pair<std::string, int> Play(PlayerTypes type, int seed) {
        BattleObjects objects;
        auto& dispatcher = objects.Make<GameStateEventDispatcher>();
        Transcript transcript;
        dispatcher.Subscribe(transcript);
        const Link<BaseDizaPlayer> first = MakeComputerPlayer(objects, type, seed);
        const Link<BaseDizaPlayer> second = MakeComputerPlayer(objects, type, seed);
        auto& state =
            objects.Make<DizaBattleState>(objects, DizaBattleState::Sides{first, second}, dispatcher, DetRNG(seed));
        auto& board = objects.Make<Board>(objects, 9, 7);
        state.SetBoard(board);
        for (int i = 0; i < 5; ++i)
            for (const auto& [side, x] : {std::pair(first, 0), std::pair(second, 8)}) {
                auto& unit = SimpleRanged::Create(objects, side, board.TileAt(x, i), board, 3, 60, 20, i % 2 ? 3 : 1,
                                                  UnitClass::Archer, dispatcher);
                // Damage draws on the state's generator, so the seed given to the state settles it
                // too.
                unit.DamageSystem().SetRandomGenerator(state.RNG);
            }
        auto& game = objects.Make<KillThemAllDizaGame>(state);
        return {transcript.Text(), objects.Make<DizaGameRunner>(game, dispatcher).Run(1000)};
    }
};

TEST_F(ComputerPlayers, EveryKindPlaysABattleToItsEnd) {
    for (const PlayerTypes type : {PlayerTypes::AggressiveAI, PlayerTypes::FastGreedyAI, PlayerTypes::AntiMagesAI,
                                   PlayerTypes::DamagePreventionAI, PlayerTypes::AntiRangedAI}) {
        const auto battle = Play(type, 5);
        EXPECT_EQ(battle, Play(type, 5)) << NameOf(type);
        // Steps left over mean that the runner stopped before its limit of 1000; AggressiveAI
        // isn't held to this.
        if (type != PlayerTypes::AggressiveAI) EXPECT_GT(battle.second, 0) << NameOf(type);
    }
    BattleObjects objects;
    EXPECT_TRUE(MakeComputerPlayer(objects, PlayerTypes::StupidAI, 0).As<StupidAIExample>());
    // These kinds give an empty link, not an error.
    for (const PlayerTypes type : {PlayerTypes::Human, PlayerTypes::MCTS, PlayerTypes::Networked, PlayerTypes::Replay})
        EXPECT_FALSE(MakeComputerPlayer(objects, type, 0)) << NameOf(type);
}

TEST_F(ComputerPlayers, TheSeedDecidesWhoActsFirst) {
    SmallBattle battle;
    const auto order = [&](RuleBasedAI& player, int seed) {
        player.SetSeed(seed);
        std::string columns;
        // Each unit has a column of its own, so the digits spell out the order.
        for (const Link<TileObject> unit : player.OrderedUnusedUnits())
            columns += std::to_string(unit->CurrentTile()->X());
        return columns;
    };
    auto& player = battle.objects.Make<FastGreedyAI>();
    for (int x = 0; x < 7; ++x) battle.Unit(player, x, 0);
    EXPECT_EQ(order(player, 1), order(player, 1));
    EXPECT_NE(order(player, 1), order(player, 2));

    for (const Link<TileObject> unit : player.GetUnits()) unit->FinishTurn();
    EXPECT_FALSE(player.PlayStep(battle.state).Next());
    // The units were added column by column, so index 3 is also column 3.
    player.GetUnits()[3]->NewTurn();
    EXPECT_EQ(order(player, 1), "3");
    EXPECT_EQ(player.Play(battle.state).As<TileObjectAction>()->Source, player.GetUnits()[3]);
}

TEST_F(ComputerPlayers, HealersActLastAndByTheirOwnRules) {
    SmallBattle battle;
    auto& player = battle.objects.Make<FastGreedyAI>();
    const auto heal = [&](BaseUnit& unit) {
        unit.PassiveAbilities.push_back(battle.objects.Make<HealingPresence>(unit, battle.state, 0.2));
    };
    auto& healer = battle.Unit(player, 0, 0);
    auto& other = battle.Unit(player, 1, 0);
    auto& pike = battle.Unit(player, 2, 0);
    heal(healer);
    heal(other);
    // A plain shuffle of three units would put the pike first for about one seed in three, so ten
    // are tried.
    for (int seed = 0; seed < 10; ++seed) {
        player.SetSeed(seed);
        EXPECT_EQ(player.OrderedUnusedUnits().front(), &pike);
    }
    // Rules are compared by address, so this relies on GetRulesForUnit returning references to
    // lasting objects.
    const auto rules = [&](BaseUnit& unit) { return &player.GetRulesForUnit(unit, battle.state); };
    const IPlayingRule* const plain = rules(pike);
    const IPlayingRule* const healing = rules(healer);
    pike.Abilities.push_back(
        battle.objects.Make<EternalJavelinAbility>(pike, Make<const IEternalJavelinDefinition>(), battle.state));
    const IPlayingRule* const javelin = rules(pike);
    // Now only healers are left, which changes the rules for a healer; the healing rules above
    // must be read before this.
    pike.RemoveUnit();
    const std::set<const IPlayingRule*> all{plain, healing, javelin, rules(healer)};
    EXPECT_THAT(all, testing::SizeIs(4)) << "healers alone attack instead of moving to heal";
    EXPECT_FALSE(FastGreedyAI::IsHealer({}));
}

TEST_F(ComputerPlayers, AggressivePlayersTakeTheFirstAttackOrYield) {
    SmallBattle battle;
    auto& player = battle.objects.Make<RandomAggressiveAI>();
    auto& far = battle.Unit(player, 0, 0, 1, 0);
    auto& near = battle.Unit(player, 3, 3, 1, 0);
    // Play chooses an action without applying it, so it can be asked twice. With no enemy on the
    // board, the unit added first yields.
    EXPECT_EQ(ClassOf(*player.Play(battle.state)), "YieldAction");
    EXPECT_EQ(player.Play(battle.state).As<YieldAction>()->Source, &far);
    battle.Unit(battle.second, 3, 4);
    // The attack of the second unit wins although the first could yield, so yielding comes only
    // after the search for an attack.
    EXPECT_EQ(player.Play(battle.state).As<AttackAction>()->Source, &near);
}

}  // namespace
}  // namespace BattleLogic
