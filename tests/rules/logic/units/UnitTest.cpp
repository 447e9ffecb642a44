#include "rules/abilities/IAbility.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/actions/SpawnActions.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class Units : public testing::Test, public SmallBattle {
protected:
    /// Records the calls of each hook of the unit in `hooks`.
    void Watch(BaseUnit& unit, const std::string& name) {
        const auto note = [this, name](const char* what) {
            return [this, name, what](BaseUnit&) { hooks += name + what; };
        };
        unit.OnBeforeMoveEventHandler.AddAction(note("-before "));
        unit.OnAfterMoveEventHandler.AddAction(note("-after "));
        unit.OnDeathEventHandler.AddAction(note("-death "));
        unit.OnAddToBoardEventHandler.AddAction(note("-added "));
        unit.OnRemoveFromBoardEventHandler.AddAction(note("-removed "));
    }
    std::string hooks;
};

TEST_F(Units, AreCompleteWhenTheyComeOntoTheBoard) {
    Link<TileObject> joined;
    const auto listening = first.OnUnitAdded.Listen([&](TileObject& unit) { joined = unit; });
    NameGenerator::start = 0;
    auto& melee = SimpleMelee::Create(objects, first, At(2, 3), board, 3, 10, 2, dispatcher);
    EXPECT_EQ(joined, &melee);
    EXPECT_EQ(Last<UnitAddedEvent>()->Unit, &melee);
    EXPECT_EQ(Last<UnitAddedEvent>()->UnitsLeft, 0);
    EXPECT_EQ(melee.Name(), "[Melee: At=[Tile: X=2, Y=3], HP=10]2");  // the constructor takes two numbers
    EXPECT_EQ(melee.HP(), 10);
    EXPECT_EQ(melee.DamageSystem().DamageMax(), 2);
    EXPECT_EQ(melee.Range(), 1);
    EXPECT_TRUE(melee.CanBeRelocated());
    EXPECT_THAT(melee.Abilities, SizeIs(1));

    auto stats = Stats::Zero();
    stats->SetHP(4);
    auto& ranged = SimpleRanged::Create(objects, {}, {}, {}, 2, Make<DamageSystem>(stats, 3, state.RNG), 5);
    EXPECT_EQ(ranged.Name(), "[Ranged: At=, HP=12]3");
    EXPECT_EQ(ranged.BaseStats(), stats);
    EXPECT_EQ(ranged.MovementRange(), 2);
    EXPECT_TRUE(ranged.IsLongRanged());
    EXPECT_FALSE(ranged.CanBeRelocated());
    EXPECT_FALSE(ranged.ExistsOnBoard());

    auto& barrel = EnvironmentUnit::Create(objects, first, second, {}, {}, 0, 1, 0, 1, UnitClass::Environment);
    EXPECT_THAT(barrel.Abilities, IsEmpty());
    EXPECT_FALSE(barrel.CanBeRelocated());
    EXPECT_EQ(barrel.DamageSystem().Class(), UnitClass::Environment);
}

TEST_F(Units, GoOntoTheBoardAndOffIt) {
    auto& unit = Unit(first, 1, 1);
    Watch(unit, "A");
    Forget();
    unit.AddToBoard(At(2, 2), board);  // it is already on the board
    EXPECT_EQ(unit.CurrentTile(), &At(1, 1));
    unit.RemoveFromBoard(board);
    EXPECT_FALSE(unit.ExistsOnBoard());
    EXPECT_FALSE(At(1, 1).GetContent(board));
    EXPECT_EQ(unit.CurrentTile(), &At(1, 1));

    Unit(second, 2, 2);
    EXPECT_THROW(unit.AddToBoard(At(2, 2), board), DizaGameModelException);
    Forget();
    const auto context = Make<SpawnContext>();
    unit.AddToBoard(At(2, 3), board, context);
    EXPECT_EQ(Last<UnitAddedEvent>()->Context, context);
    EXPECT_EQ(Last<UnitAddedEvent>()->UnitsLeft, 5);
    EXPECT_EQ(At(2, 3).GetContent(board), &unit);
    unit.RemoveUnit();
    EXPECT_EQ(Story(), "UnitAddedEvent UnitRemovedEvent");
    EXPECT_EQ(hooks, "A-removed A-added A-removed ");
    EXPECT_THAT(first.GetUnits(), IsEmpty());
}

TEST_F(Units, Move) {
    auto& unit = Unit(first, 3, 0, 1, 4);
    auto& other = Unit(second, 3, 2);
    Watch(unit, "A");
    Forget();
    EXPECT_THROW(unit.Move(At(3, 2), MoveFlags::Normal), DizaGameModelException);
    EXPECT_EQ(unit.CurrentTile(), &At(3, 0));
    EXPECT_EQ(hooks + Story(), "");

    unit.Move(At(3, 3), MoveFlags::NotCountAsMoved);  // it moves around the other unit
    EXPECT_FALSE(unit.HasMoved());
    EXPECT_EQ(unit.MovedDistance(), 4);
    EXPECT_EQ(hooks, "A-before A-after ");
    EXPECT_EQ(At(3, 3).GetContent(board), &unit);
    EXPECT_FALSE(At(3, 0).GetContent(board));
    const auto moved = Last<UnitMovedEvent>();
    EXPECT_EQ(moved->Source, &At(3, 0));
    EXPECT_THAT(moved->Path, SizeIs(5));

    unit.Move(At(3, 1), MoveFlags::Teleport);
    EXPECT_TRUE(unit.HasMoved());
    EXPECT_EQ(unit.MovedDistance(), 1);
    EXPECT_THAT(Last<UnitMovedEvent>()->Path, ElementsAre(&At(3, 3), &At(3, 1)));

    unit.SetEventDispatcher({});
    Forget();
    unit.Move(At(3, 3), MoveFlags::Normal);
    EXPECT_EQ(unit.MovedDistance(), 3);
    EXPECT_EQ(Story(), "");
    EXPECT_EQ(other.CurrentTile(), &At(3, 2));
}

TEST_F(Units, ExchangeTheirTiles) {
    auto& a = Unit(first, 0, 0);
    auto& b = Unit(second, 5, 5);
    At(5, 5).SetItem(objects.Make<TileItem>("chest", dispatcher));
    Watch(a, "A");
    Watch(b, "B");
    Forget();
    a.Swap(b, board);
    EXPECT_EQ(a.CurrentTile(), &At(5, 5));
    EXPECT_EQ(At(5, 5).GetContent(board), &a);
    EXPECT_EQ(At(0, 0).GetContent(board), &b);
    EXPECT_EQ(hooks, "A-before B-before A-after B-after ");
    EXPECT_EQ(Story(), "UnitMovedEvent UnitMovedEvent");  // nobody picks up the chest
    EXPECT_EQ(Last<UnitMovedEvent>()->Unit, &b);
    EXPECT_EQ(Last<UnitMovedEvent>()->Source, &At(5, 5));
    EXPECT_FALSE(a.HasMoved());
}

TEST_F(Units, ActOnceInATurn) {
    auto& unit = Unit(first, 3, 3, 1, 1);
    EXPECT_THAT(unit.Moves(board), SizeIs(6));
    EXPECT_THAT(unit.ReachableTiles(board, 2), SizeIs(18));
    unit.FinishTurn();
    EXPECT_TRUE(unit.IsTurnOver());
    EXPECT_THAT(unit.Moves(board), IsEmpty());
    EXPECT_THAT(unit.ReachableTiles(board), IsEmpty());
    unit.TurnOver();
    EXPECT_TRUE(unit.IsTurnOver());
    EXPECT_THAT(unit.Moves(board), SizeIs(6));
    unit.NewTurn();
    EXPECT_FALSE(unit.IsTurnOver());
}

TEST_F(Units, OfferAttacksThenMovesAndAtLastNothing) {
    auto& unit = Unit(first, 0, 0, 1, 1);
    Unit(second, 0, 1);
    const auto read = [](Generator<Ptr<TileObjectAction>> actions) {
        std::string text;
        for (const Ptr<TileObjectAction>& action : actions) {
            const auto sequence = action.As<SequenceAction>();
            text += ClassOf(*action);
            text += sequence ? '(' + std::to_string(sequence->Actions.size()) + ") " : " ";
        }
        return text;
    };
    // The neighbouring tile is next to the enemy too.
    EXPECT_EQ(read(unit.Actions(board)), "AttackAction SequenceAction(2) MoveAction YieldAction ");
    EXPECT_EQ(read(unit.AttackActions(board)), "AttackAction SequenceAction(2) ");
    unit.SetHasMoved(true);
    EXPECT_EQ(read(unit.Actions(board)), "AttackAction YieldAction ");
    EXPECT_FALSE(unit.HasMagicalAttack());
}

TEST_F(Units, HealAndReportIt) {
    auto& unit = Unit(first, 3, 3);
    unit.DamageSystem().DealDamage(25);
    Forget();
    unit.Heal(100);
    EXPECT_EQ(Story(), "HealEffectEvent");
    EXPECT_EQ(Last<HealEffectEvent>()->Hitpoints, 25);
    EXPECT_EQ(Last<HealEffectEvent>()->Soldiers, 2);
}

TEST_F(Units, OfTheEnvironmentFightForTheirAlly) {
    BaseDizaPlayer& environment = state.EnvironmentPlayer();
    const auto create = [&](BaseDizaPlayer& ally, int x) -> BaseUnit& {
        return EnvironmentUnit::Create(objects, ally, environment, At(x, 0), board, 0, 1, 0, 1, UnitClass::Environment);
    };
    auto& mine = Unit(first, 0, 0);
    auto& theirs = Unit(second, 1, 0);
    auto& myBarrel = create(first, 2);
    auto& theirBarrel = create(second, 3);
    EXPECT_TRUE(mine.IsFriendly(myBarrel));
    EXPECT_TRUE(myBarrel.IsFriendly(mine));
    EXPECT_FALSE(theirs.IsFriendly(myBarrel));
    EXPECT_FALSE(myBarrel.IsFriendly(theirs));
    EXPECT_TRUE(myBarrel.IsFriendly(theirBarrel));
    EXPECT_FALSE(mine.IsFriendly(theirs));
}

}  // namespace
}  // namespace BattleLogic
