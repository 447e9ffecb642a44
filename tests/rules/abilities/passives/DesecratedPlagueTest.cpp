#include "rules/abilities/passives/DesecratedPlagueAbility.h"
#include "rules/events/AreaEvents.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/board/HexMath.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

/// Makes no regiments, because scarabs only change into regiments later.
struct NoRegiments final : IUnitDefinitionFactory, IBattleUnitFactory {
    Ptr<const IUnitDefinition> getUnitDefinition(std::string_view, int, bool) override { return {}; }
    bool IsPlayerRegiment(const BaseUnit&) const override { return false; }
    bool IsEnemyRegiment(const BaseUnit&) const override { return false; }
    BaseUnit& GetUnit(Link<BaseDizaPlayer>, DizaBattleState&, Link<Board>, Ptr<const IUnitDefinition>,
                      Ptr<const IBattleConfig>, Link<GameStateEventDispatcher>) override {
        throw GameError("No regiment expected");
    }
};

struct PlaguedBattle : SmallBattle {
    std::vector<Link<TileObject>> Scatter(int count) {
        definition->SpawnCount = count;
        definition->ScarabAbility = Make<IScarabAbilityDefinition>();
        objects.Make<DesecratedPlagueAbility>(unit, state, definition, regiments, regiments,
                                              Ptr<const IBattleConfig>());
        Forget();
        state.StartBattle();
        return state.EnvironmentPlayer().GetUnits();
    }

    NoRegiments regiments;
    Ptr<IDesecratedPlagueDefinition> definition = Make<IDesecratedPlagueDefinition>();
    SimpleRanged& unit = Unit(first, 3, 3);
};

class DesecratedPlague : public testing::Test, public PlaguedBattle {};

TEST_F(DesecratedPlague, ScattersScarabs) {
    const DetRNG chance = state.RNG;
    const auto scarabs = Scatter(4);
    EXPECT_THAT(scarabs, testing::SizeIs(4));
    EXPECT_EQ(state.RNG, chance);
    EXPECT_EQ(Story(), "DesecratedPlagueEvent");
    EXPECT_THAT(Last<DesecratedPlagueEvent>()->SequenceEvent->All<UnitAddedEvent>(), testing::SizeIs(4));
    for (const Link<TileObject> scarab : scarabs) {
        EXPECT_EQ(scarab->Side(), &first);
        EXPECT_EQ(scarab->CurrentTile()->GetContent(board), scarab);
    }
}

TEST_F(DesecratedPlague, LeavesRoomBetweenThemAndLootWhereItIs) {
    for (int x = 0; x < 7; ++x) {
        Ground(x, 0).Movable = false;
        At(x, 1).SetItem(objects.Make<TileItem>("chest", dispatcher));
    }
    const auto scarabs = Scatter(100);
    EXPECT_GT(scarabs.size(), 5u);
    for (const Link<TileObject> one : scarabs) {
        EXPECT_GT(one->CurrentTile()->Y(), 1) << "neither on rocks nor on chests";
        for (const Link<TileObject> other : scarabs)
            EXPECT_TRUE(one == other || HexMath::Distance(*one->CurrentTile(), *other->CurrentTile()) > 1);
    }
}

TEST_F(DesecratedPlague, ScarabsLieWhereTheyLayInABattleOfTheSameSeed) {
    const auto places = [](PlaguedBattle& battle, int seed) {
        battle.state.RNG = DetRNG(seed);
        std::vector<std::pair<int, int>> tiles;
        for (const Link<TileObject> scarab : battle.Scatter(4))
            tiles.emplace_back(scarab->CurrentTile()->X(), scarab->CurrentTile()->Y());
        return tiles;
    };
    PlaguedBattle replay, other;
    const auto lay = places(*this, 5);
    EXPECT_EQ(places(replay, 5), lay);
    EXPECT_NE(places(other, 6), lay);
}

}  // namespace
}  // namespace BattleLogic
