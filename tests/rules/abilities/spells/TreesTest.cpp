/*
 * Checks two spells that plant a tree: one heals its friends and the other hurts everybody else
 * nearby, at changes of turn until the tree expires. The trees belong to the environment player
 * and remember a side as their ally, so friend and foe are told apart by ally rather than owner.
 * Turns pass from the first side to the environment, to the second side, to the environment and
 * back, which is why the tests mostly end turns in pairs. Both abilities are made with the
 * fixture, and Plant() casts them for real.
 */
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/abilities/spells/PlantTreeAbility.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/TreeEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/board/TileHelpers.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

class Trees : public testing::Test, public SmallBattle {
protected:
    // The member pointer picks the field for the share of hit points and also tells the compiler
    // which definition to make. Everything else is the same for both trees.
    template <class Definition>
    static Ptr<Definition> Tree(double Definition::*share) {
        auto definition = Make<Definition>();
        (*definition).*share = 0.2;
        definition->TreeHP = 40;
        definition->TreeExpireTurns = 2;
        definition->CastRange = 2;
        return definition;
    }

    /// Casts the ability on this tile, and returns the new tree.
    EnvironmentUnit& Plant(SingleUseAbility& ability, int x, int y) {
        // The tile has to be free and within reach: neither the action nor the tile's content is
        // checked before use.
        ability.BuildActionTo(*caster.CurrentTile(), {At(x, y)}, board)->Apply(state);
        return *At(x, y).GetContent(board)->AsEnvironmentUnit();
    }
    static void MakeRaidBoss(BaseUnit& unit) {
        // The flag sits in the context, the third part of a unit definition; the other two parts
        // may stay empty here.
        const auto context = Make<IMetaGameUnitContext>();
        context->IsRaidBoss = true;
        unit.SetUnitDefinition(
            Make<UnitDefinition>(Ptr<const IUnitStats>(), Ptr<const IUnitViewDefinition>(), context));
    }
    std::optional<float> Fitness(PlantTreeAbility& ability, int x, int y) {
        // Building the cast doesn't use up the ability, so a test can rate the same spell on
        // several boards.
        const auto cast = ability.BuildActionTo(*caster.CurrentTile(), {At(x, y)}, board).As<AbilityAction>();
        return ability.ComputeFitness(*cast, *caster.CurrentTile(), state);
    }

    SimpleRanged& caster = Unit(first, 3, 3);
    TreeOfHealingAbility& heal =
        objects.Make<TreeOfHealingAbility>(caster, Tree(&ITreeOfHealingDefinition::HealMultiplier), state);
    TreeOfCorruptionAbility& corrupt =
        objects.Make<TreeOfCorruptionAbility>(caster, Tree(&ITreeOfCorruptionDefinition::DamageMultiplier), state);
};

TEST_F(Trees, ArePlantedOnEmptyGroundInReach) {
    Unit(second, 3, 4);
    Ground(3, 2).Movable = false;
    std::vector<Link<ITile>> free;
    for (const auto target : heal.ValidCastTiles(At(3, 3), board)) free.push_back(target.As<ITile>());
    // The rings have 6 and 12 tiles; two of these are taken.
    EXPECT_EQ(free.size(), 18u - 2) << "two rings around the caster, without the unit and the rock";
    EXPECT_THAT(heal.ZoneOfTerror(At(3, 3), board), testing::SizeIs(17));
    // More than the tiles in casting reach, so the zone of corruption extends beyond them.
    EXPECT_GT(corrupt.ZoneOfTerror(At(3, 3), board).size(), 18u);

    Forget();
    auto& tree = Plant(heal, 2, 3);
    EXPECT_EQ(Story(), "TreeOfHealingEvent");
    EXPECT_EQ(Last<TreeOfHealingEvent>()->UnitAddedEvent->Unit, &tree);
    // Owner, ally and spawner are three different things for a tree, and the healing depends on
    // the ally.
    EXPECT_EQ(tree.Owner(), &state.EnvironmentPlayer());
    EXPECT_EQ(tree.Ally(), &first);
    EXPECT_EQ(tree.Spawner(), &caster);
    EXPECT_EQ(tree.HP(), 40);
    EXPECT_FALSE(heal.CastsFrom(At(3, 3), board).Next()) << "once in a battle";
}

TEST_F(Trees, HealTheirFriendsUntilTheyGo) {
    auto& tree = Plant(heal, 3, 4);
    auto& enemy = Unit(second, 3, 5);
    enemy.DamageSystem().DealDamage(25);
    caster.DamageSystem().DealDamage(25);
    Forget();
    EndTurn();  // the turn of the environment
    // The environment's own turn brings no healing; the sides' turns do.
    EXPECT_EQ(caster.HP(), 25);
    EndTurn();  // the turn of the second side
    // A fifth of the 50 hit points, so 25 + 10 = 35.
    EXPECT_EQ(caster.HP(), 35);
    const auto healed = Last<TurnChangedEvent>()->Events->First<TreeHealedEvent>();
    ASSERT_TRUE(healed);
    ASSERT_THAT(healed->Heals, testing::SizeIs(1));
    EXPECT_EQ(healed->Heals[0]->Hitpoints, 10);
    EXPECT_EQ(healed->Heals[0]->Soldiers, 1);
    EndTurn(), EndTurn();  // the first side's turn, with 1 turn left
    EXPECT_EQ(caster.HP(), 45);
    EndTurn(), EndTurn();
    // 45 + 10 would be 55; healing stops at the full 50.
    EXPECT_EQ(caster.HP(), 50);
    EndTurn();
    EXPECT_TRUE(tree.ExistsOnBoard());
    // Makes room for healing again, so that the last turn can be seen: 30 + 10 = 40. The tree
    // heals first and goes afterwards.
    caster.DamageSystem().DealDamage(20);
    EndTurn();  // its last turn
    EXPECT_EQ(caster.HP(), 40);
    EXPECT_FALSE(tree.ExistsOnBoard());
    EXPECT_EQ(enemy.HP(), 25);
    EndTurn(), EndTurn();
    // Two more turns without a change prove that the tree no longer acts after its removal.
    EXPECT_EQ(caster.HP(), 40);
}

TEST_F(Trees, OfCorruptionHurtEverybodyElse) {
    auto& enemy = Unit(second, 3, 5);
    auto& boss = Unit(second, 2, 4);
    MakeRaidBoss(boss);
    auto& tree = Plant(corrupt, 3, 4);
    // Both units belong to the environment and differ just in their ally. The one of the second
    // side is hurt, the one of the caster's side is spared.
    auto& others =
        EnvironmentUnit::Create(objects, second, state.EnvironmentPlayer(), *tree.CurrentTile()->Neighbors()[1], board,
                                0, 40, 0, 0, UnitClass::Environment, dispatcher);
    auto& own = EnvironmentUnit::Create(objects, first, state.EnvironmentPlayer(), *tree.CurrentTile()->Neighbors()[2],
                                        board, 0, 40, 0, 0, UnitClass::Environment, dispatcher);
    EndTurn(), EndTurn();
    // The share is taken from each victim: 0.2 * 50 = 10 here, 0.2 * 40 = 8 for the environment
    // unit below. The raid boss is immune.
    EXPECT_EQ(enemy.HP(), 40);
    EXPECT_EQ(boss.HP(), 50);
    EXPECT_EQ(others.HP(), 32);
    EXPECT_EQ(own.HP(), 40);
    EXPECT_EQ(caster.HP(), 50);
    const auto corrupted = Last<TurnChangedEvent>()->Events->First<TreeCorruptedEvent>();
    ASSERT_TRUE(corrupted);
    // The enemy and the unit allied with it; those who are spared get no entry.
    EXPECT_THAT(corrupted->Corruptions, testing::SizeIs(2));
    EXPECT_EQ(corrupted->Corruptions[0]->Type, DamageReceivedEventType::Corrupt);
}

TEST_F(Trees, WithNobodyToHelpTellNothing) {
    Plant(heal, 2, 3);  // the friend has all its hit points
    EndTurn(), EndTurn();
    EXPECT_THAT(Last<TurnChangedEvent>()->Events->Events, testing::IsEmpty());
    // The healing tree is still standing and still has nobody to heal, so the single event below
    // is that of the new tree.
    Plant(corrupt, 3, 4);
    EndTurn(), EndTurn();
    const auto& told = Last<TurnChangedEvent>()->Events->Events;
    ASSERT_THAT(told, testing::SizeIs(1)) << "a tree of corruption always shows that it has worked";
    EXPECT_TRUE(told[0].As<SequenceEvent>());
}

TEST_F(Trees, ThatFellInTheSameTurnChangeDoNothing) {
    Link<BaseUnit> tree;
    // Registered before the tree exists. That works because no turn ends until the link is set
    // below.
    state.OnTurnWillChangeEventHandler.AddAction([&](DizaBattleState& changed) {
        if (&changed.CurrentPlayer() == &second) tree->RemoveUnit();
    });
    tree = Plant(corrupt, 3, 4);
    auto& enemy = Unit(second, 3, 5);
    // The second turn change removes the tree just when it would have hurt the enemy for the first
    // time.
    EndTurn(), EndTurn();
    EXPECT_FALSE(tree->ExistsOnBoard());
    EXPECT_EQ(enemy.HP(), 50);
}

TEST_F(Trees, ArePredictedAndScored) {
    auto& enemy = Unit(second, 3, 5);
    Unit(second, 4, 5);
    EXPECT_FALSE(Fitness(heal, 3, 4)) << "one friend is not enough";
    EXPECT_EQ(Fitness(corrupt, 3, 4), 40.0f);
    EXPECT_EQ(corrupt.AllMinDamagePredictionsOn(At(3, 3), board, At(3, 4)).At(enemy).Min, 10);
    // Healing is predicted as negative damage. The caster has all its hit points, yet the full 10
    // is given, so this number is not limited to what is missing.
    EXPECT_EQ(heal.AllMinDamagePredictionsOn(At(3, 3), board, At(3, 4)).At(caster).Max, -10);
    // Without a chosen tile there is still a prediction, for the caster alone.
    EXPECT_EQ(heal.AllMinDamagePredictionsOn(At(3, 3), board, {}).Count(), 1);

    At(3, 4).SetItem(objects.Make<TileItem>("chest", dispatcher));
    EXPECT_FALSE(Fitness(corrupt, 3, 4)) << "the chest is the player's";
    // Clears the tile again, so the next refusal can be due to nothing but the fire.
    At(3, 4).SetItem({});
    At(3, 4).AddTerrainEffect(
        board,
        objects.Make<FireEffect>(At(3, 4), state, Make<DamageSystem>(caster.BaseStats(), 1, state.RNG), first, 0.1));
    EXPECT_FALSE(Fitness(corrupt, 3, 4)) << "it burns there";
}

}  // namespace
}  // namespace BattleLogic
