#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAndSpawnAbility.h"
#include "rules/events/UnitEvents.h"
#include "support/rules/RaisedRegiments.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

/// These regiments have 10 hit points and deal 2 damage. Only their names are recorded.
struct Regiments final : RaisedRegiments {
    Ptr<const IUnitDefinition> getUnitDefinition(std::string_view id, int, bool) override {
        asked.emplace_back(id);
        const auto stats = Make<UnitStats>();
        stats->SetHP(10);
        stats->SetDamageMin(2);
        return Make<UnitDefinition>(stats, Make<IUnitViewDefinition>());
    }
};

class AttackAndSpawn : public testing::Test, public SmallBattle {
protected:
    AttackAndSpawn() {
        definition->Range = 2;
        definition->DamagePercentage = 0.5;
        definition->StackSizeModifier = 2.5;
        definition->SpawnDefinitions = {{"one", 3}, {"two", 4}};
    }
    GoblinschreckAbility& Ability() {
        return objects.Make<GoblinschreckAbility>(unit, state, definition, regiments, regiments,
                                                  Ptr<const IBattleConfig>());
    }

    Regiments regiments;
    Ptr<IAttackAndSpawnDefinition> definition = Make<IAttackAndSpawnDefinition>();
    SimpleRanged& unit = SteadyUnit(first, 3, 3);
};

TEST_F(AttackAndSpawn, ChoosesTheRegimentByTheStarsOfItsUnit) {
    Ability();
    for (const int stars : {-1, 0, 1, 2, 9}) {
        RaisedRegiments::Rank(unit, stars);
        Ability();
    }
    EXPECT_EQ(regiments.asked, (std::vector<std::string>{"one", "one", "one", "one", "two", "two"}));

    definition->SpawnDefinitions.clear();
    auto& empty = Ability();
    EXPECT_THAT(empty.ValidCastTiles(At(3, 3), board), testing::IsEmpty());
    EXPECT_FALSE(empty.BuildActionTo(At(3, 3), {At(3, 4)}, board));
    EXPECT_FALSE(empty.CastsFrom(At(3, 3), board).Next());
}

TEST_F(AttackAndSpawn, BringsMoreTheHarderItHits) {
    auto& enemy = SteadyUnit(second, 3, 4);
    auto& ability = Ability();
    const auto onEmpty = ability.BuildActionTo(At(3, 3), {At(2, 3)}, board);
    const auto onEnemy = ability.BuildActionTo(At(3, 3), {At(3, 4)}, board);
    Forget();
    DetRNG rng = state.RNG;
    onEmpty->Apply(state);  // not affected by the action that was built after it
    EXPECT_EQ(rng, state.RNG);
    EXPECT_EQ(Story(), "UnitSpawnedEvent");
    EXPECT_EQ(Last<UnitSpawnedEvent>()->UnitAddedEvent->Tile, &At(2, 3));
    EXPECT_EQ(regiments.built->BattleDefinition()->StackSize(), 3);  // 2.5 * 10 / 10, rounded up
    EXPECT_EQ(regiments.built->ViewDefinition()->Level, 3);
    EXPECT_EQ(ability.UnitDefinition(), regiments.built);
    EXPECT_TRUE(first.GetUnits().back()->TurnFinished());
    EXPECT_TRUE(ability.Used());
    EXPECT_FALSE(ability.ComputeFitness(*onEmpty.As<AbilityAction>(), At(3, 3), state));

    // The rating is 10 for the damage, plus 6 for a stack of 3 soldiers that deal 2 damage each.
    EXPECT_EQ(ability.ComputeFitness(*onEnemy.As<AbilityAction>(), At(3, 3), state), 16);
    enemy.DamageSystem().DealDamage(45);
    onEnemy->Apply(state);
    EXPECT_TRUE(enemy.DamageSystem().IsDead());
    EXPECT_EQ(Last<UnitSpawnedEvent>()->UnitAddedEvent->Tile, &At(3, 4));
}

TEST_F(AttackAndSpawn, LooksForRoomNextToALivingTarget) {
    auto& enemy = SteadyUnit(second, 3, 4);
    auto& ability = Ability();
    const auto cast = ability.BuildActionTo(At(3, 3), {At(3, 4)}, board);
    for (const Link<ITile> next : At(3, 4).Neighbors()) Ground(next->X(), next->Y()).Movable = false;
    cast->Apply(state);
    EXPECT_EQ(enemy.HP(), 40);
    EXPECT_TRUE(ability.Used());
    EXPECT_THAT(first.GetUnits(), testing::SizeIs(1));
    Ground(4, 5).Movable = Ground(3, 5).Movable = true;
    At(3, 5).SetItem(objects.Make<TileItem>("chest", dispatcher));
    cast->Apply(state);
    EXPECT_EQ(first.GetUnits().back()->CurrentTile(), &At(4, 5));
}

}  // namespace
}  // namespace BattleLogic
