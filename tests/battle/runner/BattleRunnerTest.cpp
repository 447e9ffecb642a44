#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/actions/SpawnActions.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/units/SimpleRanged.h"
#include "support/ErrorOf.h"
#include "support/game/PlacedBattle.h"
#include "support/game/SmallDefinition.h"
#include "support/rules/RaisedRegiments.h"
#include "support/rules/Regiments.h"
#include "support/rules/SmallBattle.h"
#include <gtest/gtest.h>

namespace Diza {
namespace {

using namespace BattleLogic;

class BattleRunnerTest : public testing::Test, public IGameStateEventListener {
protected:
    SmallDefinition definition;
    RaisedRegiments regiments;
    std::optional<PlacedBattle> battle;
    std::string story;  // the class names of the events

    /// Builds a battle with the person's unit at (2, 0) and the computer's at (2, 4).
    BattleRunner& Build() {
        definition.Add(0, 2, 0);
        definition.Add(1, 2, 4);
        battle.emplace(definition.battle, regiments);
        battle->runner.Subscribe(*this);
        return battle->runner;
    }
    BattleRunner& Start() {
        Build();
        battle->Start();
        story.clear();
        return battle->runner;
    }
    const IPlayerDefinition& Side(int index) { return definition.battle->Players[index]; }

    void OnGameStateEvent(const Ptr<IGameStateEvent>& event) override {
        story += (story.empty() ? "" : " ") + ClassOf(*event);
    }
};

TEST_F(BattleRunnerTest, BuildsUnitsThatWaitToBePlaced) {
    BattleRunner& runner = Build();
    const Link<BaseUnit> unit = runner.GetUnit(Side(0), 0);
    ASSERT_TRUE(unit);
    EXPECT_EQ(unit->Owner(), &runner.GetPlayer(0));
    EXPECT_FALSE(runner.GetUnit(Side(0), 1));
    EXPECT_FALSE(runner.GetUnit(2, 0));
    EXPECT_THAT(runner.GetPlayer(0).GetUnits(), testing::IsEmpty());
    EXPECT_EQ(runner.ComputePreBattleHighestDamage(), 20);
    EXPECT_EQ(runner.ComputeHighestDamage(), 0);
    EXPECT_TRUE(runner.GetVisualInfoForUnit(*unit));  // available before the unit is on the board

    EXPECT_EQ(&runner.GetPlayer(Side(1)), &runner.GetPlayer(1));
    EXPECT_EQ(runner.GetPlayerDefinition(runner.GetPlayer(1)), &Side(1));
    EXPECT_FALSE(runner.GetPlayerDefinition(runner.CurrentState().EnvironmentPlayer()));
    EXPECT_THROW(runner.GetPlayer(2), GameError);
    EXPECT_THROW(runner.GetPlayer(IPlayerDefinition()), GameError);

    runner.AddUnitToPlayer(0, *unit, runner.GetTile(1, 1));
    EXPECT_EQ(story, "UnitAddedEvent");
    EXPECT_THROW(runner.AddUnitToPlayer(0, *unit, runner.GetTile(1, 2)), DizaGameModelException);
    runner.MoveUnit(*unit, *runner.GetTile(3, 3));
    EXPECT_EQ(story, "UnitAddedEvent");
    EXPECT_FALSE(runner.GetUnit(1, 1));
    EXPECT_EQ(runner.GetUnit(3, 3), unit);
    EXPECT_FALSE(runner.GetTile(5, 0));
}

TEST_F(BattleRunnerTest, ItemsAndEnvironmentNeedAMapThatHasThem) {
    definition.AddBarrel(1, 2);
    definition.board->ItemData = {{{"LootWagon_1", 3, 3}, {"Barrel", 1, 2}}};
    BattleRunner& runner = Build();
    EXPECT_EQ(runner.GetTile(3, 3)->Item()->ItemId(), "LootWagon_1");
    EXPECT_FALSE(runner.GetTile(1, 2)->Item());

    runner.InitEnvironment(definition.battle);
    EXPECT_EQ(story, "UnitAddedEvent");
    const Link<BaseUnit> barrel = runner.GetUnit(1, 2);
    EXPECT_EQ(runner.GetEnvUnitDefinition(*barrel, {}), &definition.environment->Units[0]);
    EXPECT_TRUE(runner.GetVisualInfoQuery(*barrel));

    definition.board->ItemData.reset();
    PlacedBattle bare(definition.battle, regiments);
    bare.runner.InitEnvironment(definition.battle);
    EXPECT_FALSE(bare.runner.GetUnit(1, 2));
}

TEST_F(BattleRunnerTest, ThingsBesideTheBoardAreNamed) {
    definition.AddBarrel(1, 9);
    BattleRunner& runner = Build();
    EXPECT_THAT(ErrorOf([&] { runner.InitEnvironment(definition.battle); }), testing::HasSubstr("1, 9 of Barrel"));
    definition.board->ItemData = {{{"LootWagon_1", -1, 3}}};
    EXPECT_THAT(ErrorOf([&] { PlacedBattle(definition.battle, regiments); }),
                testing::HasSubstr("-1, 3 of LootWagon_1"));
}

TEST_F(BattleRunnerTest, NothingFollowsTheFirstResult) {
    BattleRunner& runner = Start();
    EXPECT_FALSE(runner.IsOver());
    const Link<BaseUnit> winner = runner.GetUnit(2, 0);
    runner.ExecutePlayerAction(Make<GenericUnitAction>(winner, [&] { runner.GetUnit(2, 4)->Die(); }));
    EXPECT_EQ(story, "UnitRemovedEvent GameEndedEvent");
    EXPECT_TRUE(runner.IsOver());

    runner.EndTurn();
    runner.Step();
    runner.checkWinner();
    EXPECT_FALSE(runner.SurrenderCurrentPlayer());
    EXPECT_EQ(runner.CurrentState().CurrentTurn(), 0);
    EXPECT_EQ(story, "UnitRemovedEvent GameEndedEvent");
}

TEST_F(BattleRunnerTest, ADeathWhenTheEnvironmentsTurnBeginsEndsTheBattle) {
    definition.AddBarrel(0, 2);
    BattleRunner& runner = Start();
    runner.CurrentState().OnTurnWillChangeEventHandler.AddAction([&](DizaBattleState&) {
        if (const Link<BaseUnit> unit = runner.GetUnit(2, 4)) unit->Die();
    });
    runner.EndTurn();
    EXPECT_EQ(&runner.CurrentPlayer(), &runner.CurrentState().EnvironmentPlayer());
    EXPECT_EQ(story, "TurnChangedEvent GameEndedEvent");
}

TEST_F(BattleRunnerTest, OnlyPeopleSurrenderAndOnlyOnce) {
    BattleRunner& runner = Start();
    EXPECT_FALSE(runner.SurrenderPlayer(runner.GetPlayer(1)));
    EXPECT_FALSE(runner.SurrenderPlayer({}));
    EXPECT_FALSE(runner.IsOver());
    EXPECT_TRUE(runner.SurrenderCurrentPlayer());
    EXPECT_TRUE(runner.IsOver());
    EXPECT_FALSE(runner.SurrenderCurrentPlayer());
    runner.EndTurn();
    EXPECT_EQ(story, "GameEndedEvent");
}

TEST_F(BattleRunnerTest, UnitsLookAtTheNearestEnemy) {
    definition.Add(1, 4, 2);
    definition.Add(1, 0, 2);  // at the same distance as the previous one
    BattleRunner& runner = Start();
    EXPECT_EQ(runner.lookAtTile(*runner.GetTile(2, 0), *runner.GetTile(2, 1)), runner.GetTile(2, 1));
    EXPECT_EQ(runner.lookAtTile(*runner.GetTile(2, 0), *runner.GetTile(2, 4)), runner.GetTile(2, 1));
    EXPECT_EQ(runner.lookAtTile(*runner.GetTile(2, 0), *runner.GetTile(2, 0)), runner.GetTile(2, 0));
    EXPECT_EQ(runner.findBestLookAtTileForUnit(*runner.GetUnit(2, 0)),
              runner.lookAtTile(*runner.GetTile(2, 0), *runner.GetTile(4, 2)));
    for (const Link<ITile> to : runner.GetTiles()) EXPECT_TRUE(runner.lookAtTile(*runner.GetTile(0, 0), *to));
}

TEST_F(BattleRunnerTest, WhatIsShownStaysTheSameUntilSomethingHappens) {
    BattleRunner& runner = Start();
    BaseUnit& unit = *runner.GetUnit(2, 0);
    const Ptr<IUnitVisualInfo> shown = runner.CachedVisualInfos()->GetVisualInfoForUnit(unit);
    unit.DamageSystem().DealDamage(25);
    EXPECT_EQ(runner.GetVisualInfoForUnit(unit), shown);
    EXPECT_EQ(shown->StackSize(), 5);
    EXPECT_EQ(runner.UncachedVisualInfos()->GetVisualInfoForUnit(unit)->StackSize(), 3);

    struct Late final : IGameStateEventListener {
        BattleRunner* runner;
        Link<BaseUnit> unit;
        int seen = 0;
        void OnGameStateEvent(const Ptr<IGameStateEvent>&) override {
            seen = runner->GetVisualInfoForUnit(*unit)->StackSize();
        }
    } late;
    late.runner = &runner;
    late.unit = unit;
    runner.Subscribe(late);
    unit.Move(*runner.GetTile(2, 1), MoveFlags::Normal);
    EXPECT_EQ(late.seen, 3);
    EXPECT_EQ(shown->StackSize(), 5);
}

/// An ability that summons regiments and creatures.
struct Summon final : SingleUseAbility, ISpawnAbility, ISpawnAbilityView {
    explicit Summon(BaseUnit& owner) : SingleUseAbility(owner) {}
    Ptr<const IUnitDefinition> summoned;
    Ptr<const IUnitDefinition> UnitDefinition() const override { return summoned; }
    std::string AssetName() const override { return "Scarabs"; }
    EnvironmentUnitTypes SpawnedUnitType() const override { return EnvironmentUnitTypes::Scarab; }
    AbilityTypes Type() const override { return AbilityTypes::None; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile&, Board&) override { return {}; }
    Tiles ZoneOfTerror(ITile&, Board&) override { return {}; }
    Ptr<TileObjectAction> BuildActionTo(ITile&, const Tiles&, Board&) override { return {}; }
    Predictions AllMinDamagePredictionsOn(ITile&, Board&, Link<ITile>) override { return {}; }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction&) override { return {}; }
};

TEST_F(BattleRunnerTest, SpawnedUnitsAreKnownOnceTheirDefinitionWasAskedFor) {
    BattleRunner& runner = Start();
    BaseUnit& unit = *runner.GetUnit(2, 0);
    BattleObjects& objects = runner.CurrentState().Objects();
    auto& summon = objects.Make<Summon>(unit);
    summon.summoned = Side(1).Units[0];
    const auto context = Make<SpawnContext>();
    context->Ability = summon;

    EXPECT_EQ(runner.GetUnitDefinition(unit, {}), Side(0).Units[0]);
    EXPECT_FALSE(runner.GetVisualInfoQuery(unit)->IsSpawnedFromAbility());
    EXPECT_EQ(runner.GetUnitDefinition(unit, context), Side(0).Units[0]) << "not what the ability has considered last";
    EXPECT_TRUE(runner.GetVisualInfoQuery(unit)->IsSpawnedFromAbility());
    EXPECT_TRUE(runner.GetVisualInfoForUnit(unit)->IsSpawnedFromAbility());

    auto& scarab = EnvironmentUnit::Create(objects, runner.GetPlayer(1), runner.CurrentState().EnvironmentPlayer(), {},
                                           {}, 1, 10, 1, 1, UnitClass::Environment);
    EXPECT_FALSE(runner.GetEnvUnitDefinition(scarab, {}));
    EXPECT_FALSE(runner.GetEnvUnitDefinition(unit, context));
    const Link<const IEnvironmentUnitDefinition> made = runner.GetEnvUnitDefinition(scarab, context);
    ASSERT_TRUE(made);
    EXPECT_EQ(made->AllyIndex, 1);
    EXPECT_EQ(made->ViewDefinition.ArtId, "Scarabs");
    EXPECT_EQ(runner.GetEnvUnitDefinition(scarab, {}), made);
    EXPECT_TRUE(runner.GetVisualInfoQuery(scarab));
}

TEST_F(BattleRunnerTest, AUnitDiesOnceWhateverHitsItAfterwards) {
    definition.AddBarrel(2, 1);
    BattleRunner& runner = Start();
    BaseUnit& barrel = *runner.GetUnit(2, 1);
    BaseUnit& neighbour = *runner.GetUnit(2, 0);
    for (int hit = 0; hit < 2; ++hit) {
        barrel.GetDirectDamage(10, DamageReceivedEventType::RainOfFire);
        while (const auto effect = runner.CurrentState().ActionSideEffects.PopAction())
            effect->Apply(runner.CurrentState());
        EXPECT_EQ(neighbour.HP(), 46) << "one explosion";
    }
}

TEST_F(BattleRunnerTest, ARegimentWithoutSoldiersIsNotPlaced) {
    definition.Add(1, 0, 4).SetStackSize(0);
    BattleRunner& runner = Start();
    EXPECT_FALSE(runner.GetUnit(0, 4));
    EXPECT_THAT(runner.GetPlayer(1).GetUnits(), testing::SizeIs(1));
}

TEST_F(BattleRunnerTest, EveryUnitOfBothSidesIsActive) {
    definition.Add(0, 0, 0);
    definition.Add(1, 0, 4);
    const BattleRunner& runner = Start();
    std::vector<Link<BaseUnit>> active;
    for (const Link<BaseUnit> unit : runner.AllActiveUnits()) active.push_back(unit);
    EXPECT_THAT(active, testing::UnorderedElementsAre(runner.GetUnit(2, 0), runner.GetUnit(0, 0), runner.GetUnit(2, 4),
                                                      runner.GetUnit(0, 4)));
}

TEST_F(BattleRunnerTest, NamesBothWhereTwoStandOnOneTile) {
    SmallDefinition crowded;
    crowded.AddBarrel(1, 1);
    crowded.AddBarrel(1, 1);
    crowded.environment->Units[1].ViewDefinition.Type = EnvironmentUnitTypes::Mortar;
    PlacedBattle battle(crowded.battle, regiments);
    EXPECT_THAT([&] { battle.Start(); }, testing::ThrowsMessage<DizaGameModelException>(testing::HasSubstr(
                                             "Can't add Mortar to [Tile: X=1, Y=1] that has Barrel already")));
}

TEST_F(BattleRunnerTest, WhatWouldFailInMidPlayIsRefusedByName) {
    using D = SmallDefinition;
    const std::pair<void (*)(D&), const char*> cases[] = {
        {[](D& d) { d.Add(0, 0, 0).SetDefense(0); }, "armour 0"},
        {[](D& d) { d.Add(0, 0, 0).SetResist(0); }, "resistance 0"},
        {[](D& d) { d.Add(0, 0, 0).SetDamageMin(5); }, "5 to 4 damage"},
        {[](D& d) { d.Add(0, 0, 0).SetDamageMin(-1); }, "-1 to 4 damage"},
        {[](D& d) { d.Add(0, 0, 0).SetDamageMax(2'000'000'000); }, "2000000000 damage"},
        {[](D& d) {
             d.board->SpawnData = {{2, 0, 1, 1}};
         },
         "no side"},
        {[](D& d) {
             d.board->SpawnData = {{0, 0, 1, 1}, {0, 0, 2, 2}};
         },
         "number of another"},
        {[](D& d) {
             d.board->SpawnData = {{0, 0, 1, 1}, {1, 0, 1, 1}};
         },
         "tile of another"},
        {[](D& d) { d.Add(0, 1, 1), d.Tile(1, 1).Type = TileTypes::Water; }, "nobody can stand"},
        {[](D& d) { d.AddBarrel(1, 1), d.environment->Units[0].AllyIndex = 2; }, "AllyIndex 2"},
        {[](D& d) { d.board->Tiles.pop_back(); }, "5 x 5 has 24 tiles"},
    };
    for (const auto& [damage, refusal] : cases) {
        SmallDefinition broken;
        damage(broken);
        EXPECT_THAT([&] { PlacedBattle(broken.battle, regiments); },
                    testing::ThrowsMessage<DizaGameModelException>(testing::HasSubstr(refusal)));
    }
}

}  // namespace
}  // namespace Diza
