/*
 * Checks the life of a scarab, from the slaughter that creates it to the regiment it turns into. A
 * slaughter kills a weakened enemy and leaves a scarab on its tile. While turns change, scarabs
 * heal their master, turn into regiments one at a time, or die with their master. RaisedRegiments
 * stands in for the source of regiments and records what was asked for and built, so a test can
 * also prove that no regiment was requested. The slaughter and the scarabs share one scarab
 * definition, which the constructor fills in before any ability is made.
 */
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/passives/ScarabAbility.h"
#include "rules/abilities/strikes/SlaughterAbility.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/UnitEvents.h"
#include "support/rules/RaisedRegiments.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

class Scarabs : public testing::Test, public SmallBattle {
protected:
    Scarabs() {
        scarab->HealingPercentage = 0.1f;
        scarab->SpawnStackSizeModifier = 1.5f;
        scarab->SpawnDefinitions.resize(2);
        // Two choices with different star levels, so a test can tell which one was picked. The
        // caster has rank 2, which matches the second.
        scarab->SpawnDefinitions[0].RegimentId = "Ghouls";
        scarab->SpawnDefinitions[0].StarLevel = 1;
        scarab->SpawnDefinitions[1].RegimentId = "Mummies";
        scarab->SpawnDefinitions[1].StarLevel = 2;
        scarab->SpawnDefinitions[1].RegimentLevel = 7;
        scarab->SpawnDefinitions[1].BaseScore = 100;
        slaughter->ScarabAbility = scarab;
        slaughter->TargetHPPercentageBelow = 0.3f;
        RaisedRegiments::Rank(caster, 2, 5000);
    }

    SlaughterAbility& Slaughter() {
        // The same object is passed twice because it fills both regiment parameters.
        return objects.Make<SlaughterAbility>(caster, state, slaughter, regiments, regiments,
                                              Ptr<const IBattleConfig>());
    }
    // Puts a scarab on the board without a slaughter. The environment player owns it, though it
    // works for its master, so it needs both the player's list and the owner set before it enters
    // the board.
    BaseUnit& Spawn(int x, int y, BaseUnit& master) {
        BaseUnit& unit = SlaughterAbility::SpawnScarab(master, state, scarab, regiments, regiments, {});
        state.EnvironmentPlayer().AddUnit(unit);
        unit.SetOwner(state.EnvironmentPlayer());
        unit.AddToBoard(At(x, y), board);
        return unit;
    }
    /// Ends all turns until it is the first side's turn again.
    void EndRound() {
        // The first side is already on turn when this is called, so the check must come after an
        // EndTurn(). A plain while loop would stop at once.
        do EndTurn();
        while (&state.CurrentPlayer() != &first);
    }
    std::vector<ScarabEvent::EventType> ScarabStory() const {
        std::vector<ScarabEvent::EventType> story;
        for (const auto& event : events) {
            // Looks at the events themselves and one level into forks; a scarab event nested
            // deeper would be missed.
            if (const auto told = event.As<ScarabEvent>()) story.push_back(told->Type);
            if (const auto fork = event.As<ForkEvent>())
                for (const auto& inside : fork->Events)
                    if (const auto told = inside.As<ScarabEvent>()) story.push_back(told->Type);
        }
        return story;
    }

    using Type = ScarabEvent::EventType;
    RaisedRegiments regiments;
    Ptr<IScarabAbilityDefinition> scarab = Make<IScarabAbilityDefinition>();
    Ptr<ISlaughterDefinition> slaughter = Make<ISlaughterDefinition>();
    SimpleRanged& caster = SteadyUnit(first, 3, 3);
    SimpleRanged& enemy = SteadyUnit(second, 3, 4);
};

TEST_F(Scarabs, CrawlOutOfTheSlaughtered) {
    auto& ability = Slaughter();
    enemy.DamageSystem().DealDamage(34);
    // The limit is 0.3 * 50 = 15 hit points. 16 is too many, and exactly 15 is allowed.
    EXPECT_THAT(ability.ValidCastTiles(At(3, 3), board), testing::IsEmpty()) << "16 of 50";
    enemy.DamageSystem().DealDamage(1);
    ASSERT_THAT(ability.ValidCastTiles(At(3, 3), board), testing::SizeIs(1));
    // The prediction stops at the 15 hit points that are left, though an attack would deal 20.
    EXPECT_EQ(ability.AllMinDamagePredictionsOn(At(3, 3), board, {}).At(enemy).Max, 15);
    EXPECT_FALSE(ability.BuildActionTo(At(3, 3), {At(3, 2)}, board)) << "nobody there";

    const auto cast = ability.BuildActionTo(At(3, 3), {At(3, 4)}, board);
    EXPECT_FALSE(ability.ComputeFitness(*cast.As<AbilityAction>(), At(3, 3), state)) << "an attack deals 20, too";
    SimpleRanged& weak = SteadyUnit(second, 2, 3);
    weak.DamageSystem().DealDamage(45);
    caster.DamageSystem().DealDamage(40);
    // 15 left to the enemy plus the 5 left to the weak unit. The cast was built before the weak
    // unit came, so the rating looks at the present board, not at what the cast knew.
    EXPECT_EQ(ability.ComputeFitness(*cast.As<AbilityAction>(), At(3, 3), state), 20.0f) << "both that it reaches";

    Forget();
    cast->Apply(state);
    EXPECT_EQ(Story(), "VfxAttackEvent");
    EXPECT_TRUE(enemy.DamageSystem().IsDead());
    // The scarab takes the very tile of the dead enemy, so the victim must be off the board before
    // the scarab enters.
    const Link<BaseUnit> crawling = At(3, 4).GetContent(board)->AsUnit();
    EXPECT_TRUE(crawling->FindAbility<ScarabAbility>());
    EXPECT_EQ(crawling->Side(), &first);
    EXPECT_EQ(crawling->Spawner(), &caster);
    EXPECT_EQ(crawling->HP(), 1);
}

struct ThickShell final : BattleObject, IDamagePartsModifier {
    // Halves the damage after it is computed, so a blow meant to kill falls short.
    void Modify(DamageResult& result, bool) override { result.Multiply(0.5f); }
};

TEST_F(Scarabs, NeedADeadOne) {
    enemy.DamagePartsModifiers.push_back(objects.Make<ThickShell>());
    auto& ability = Slaughter();
    // The enemy still has all 50 hit points, so building the action doesn't check the limit that
    // ValidCastTiles() applies. Of 50 damage 25 get through, no scarab appears, and the ability is
    // used up all the same.
    ability.BuildActionTo(At(3, 3), {At(3, 4)}, board)->Apply(state);
    EXPECT_EQ(enemy.HP(), 25);
    EXPECT_EQ(At(3, 4).GetContent(board), &enemy);
    EXPECT_TRUE(ability.Used());
}

TEST_F(Scarabs, TurnIntoRegimentsOneByOneAndHealMeanwhile) {
    auto& friendly = SteadyUnit(first, 0, 0);
    RaisedRegiments::Rank(friendly, 2, 310);
    auto& one = Spawn(5, 5, caster);
    auto& two = Spawn(6, 6, caster);
    caster.DamageSystem().DealDamage(20);
    EndRound();
    // In turn 2 the first of the two changes.
    EXPECT_FALSE(one.ExistsOnBoard());
    EXPECT_TRUE(two.ExistsOnBoard());
    // 50 - 20 = 30, then the remaining scarab heals 0.1 * 50 = 5. The one that changed adds no
    // healing.
    EXPECT_EQ(caster.HP(), 35);
    EXPECT_EQ(ScarabStory(), (std::vector{Type::Transform, Type::HealConnection}));

    EXPECT_EQ(regiments.asked, std::vector<std::string>{"Mummies 7"}) << "as many stars as the side has";
    // The score of 310 counts here, not the caster's 5000: 3.1 becomes 4, and 4 * 1.5 = 6.
    EXPECT_EQ(regiments.built->BattleDefinition()->StackSize(), 6) << "310 / 100, rounded up, half as much again";
    EXPECT_EQ(regiments.built->ViewDefinition()->Level, 7);
    const Link<BaseUnit> raised = At(5, 5).GetContent(board)->AsUnit();
    // The scarab belonged to the environment, but the regiment belongs to the master's side.
    EXPECT_EQ(raised->Owner(), &first);
    EXPECT_EQ(one.FindAbility<ScarabAbility>()->UnitDefinition(), regiments.built);
    EXPECT_EQ(Last<UnitAddedEvent>()->Unit, raised);

    EndRound();
    EXPECT_FALSE(two.ExistsOnBoard()) << "now the only one";
}

TEST_F(Scarabs, FollowTheirDeadMaster) {
    auto& mine = Spawn(5, 5, caster);
    // Takes all 50 hit points. The scarab must notice this during the turn change and die without
    // asking for a regiment.
    caster.DamageSystem().DealDamage(50);
    Forget();
    EndRound();
    EXPECT_FALSE(mine.ExistsOnBoard());
    EXPECT_THAT(regiments.asked, testing::IsEmpty());
    EXPECT_EQ(ScarabStory(), std::vector{Type::Die});
}

TEST_F(Scarabs, TakeTurnsWithThoseOfTheEnemy) {
    // The enemy's scarab comes first. In the round that changed the first of two scarabs in the
    // test above, neither of these changes, and each heals its master.
    auto& theirs = Spawn(6, 6, enemy);
    auto& mine = Spawn(5, 5, caster);
    Forget();
    EndRound();  // the two take turns in changing
    EXPECT_TRUE(mine.ExistsOnBoard());
    EXPECT_TRUE(theirs.ExistsOnBoard());
    EXPECT_EQ(ScarabStory(), (std::vector{Type::HealConnection, Type::HealConnection}));
}

TEST_F(Scarabs, ThatFellInTheSameTurnChangeDoNothing) {
    Link<BaseUnit> fallen;
    const auto fall = [&](DizaBattleState& changed) {
        // Clearing the link ends the loop below and makes the handler act once per scarab.
        // Handlers stay registered, so in the second pass both are present and the later one must
        // find nothing to do.
        if (!fallen || &changed.CurrentPlayer() != &first) return;
        fallen->RemoveUnit();
        fallen = {};
    };
    caster.DamageSystem().DealDamage(20);
    // Removes the scarab from within either event, as the order of handlers decides whether it is
    // gone before its own part in the turn change.
    for (auto* turnChange : {&state.OnTurnChangedEventHandler, &state.OnTurnWillChangeEventHandler}) {
        turnChange->AddAction(fall);
        Spawn(5, 5, caster);
        fallen = At(5, 5).GetContent(board)->AsUnit();
        do EndTurn();
        while (fallen);
        EXPECT_FALSE(At(5, 5).GetContent(board));
        EXPECT_THAT(regiments.asked, testing::IsEmpty());
        // Still 50 - 20: the fallen scarab neither heals nor transforms.
        EXPECT_EQ(caster.HP(), 30);
    }
}

}  // namespace
}  // namespace BattleLogic
