/*
 * Runs player actions, alone or in sequences, and checks whose turn they end, in what order their
 * parts run and how they are classified. A sequence acts for one unit, its Source, and only that
 * unit's turn is finished even when another takes part. The last test puts the same four
 * ActionExtensions questions to single, combined and missing actions.
 */
#include "rules/logic/actions/PlayerAction.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/logic/actions/AttackActions.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

class PlayerActions : public testing::Test, public SmallBattle {
protected:
    SimpleRanged& unit = Unit(first, 3, 3);
    SimpleRanged& other = Unit(first, 3, 5);
    SimpleRanged& enemy = Unit(second, 3, 4);
};

TEST_F(PlayerActions, YieldingOnlyEndsTheTurnOfTheUnit) {
    Forget();
    StepExecutorHelper::ExecutePlayerAction(*Make<YieldAction>(unit), state);
    EXPECT_TRUE(unit.TurnFinished());
    EXPECT_FALSE(other.TurnFinished());
    EXPECT_EQ(Story(), "");
    // An action without a unit has no turn to end and must accept that quietly.
    EXPECT_NO_THROW(Make<YieldAction>(nullptr)->FinishTurn());
}

TEST_F(PlayerActions, ASequenceRunsInOrderAndEndsOneTurn) {
    std::string order;
    const auto step = [&](SimpleRanged& who, const char* name) {
        // The name is copied because it is a parameter that is gone when the action runs; the
        // string outlives the sequence.
        return Make<GenericUnitAction>(who, [&order, name] { order += name; });
    };
    const auto sequence =
        Make<SequenceAction>(SequenceAction::List{step(unit, "a"), step(other, "b"), step(unit, "c")});
    // The source comes from the listed actions, which is why an empty list is refused below unless
    // a unit is given with it.
    EXPECT_EQ(sequence->Source, &unit);
    StepExecutorHelper::ExecutePlayerAction(*sequence, state);
    EXPECT_EQ(order, "abc");
    EXPECT_TRUE(unit.TurnFinished());
    EXPECT_FALSE(other.TurnFinished());
    EXPECT_THROW(SequenceAction(SequenceAction::List{}), GameError);  // a sequence needs an acting unit

    EXPECT_EQ(SequenceAction({}, unit).ToString(), "[SequenceAction: Actions=Empty Sequence]");
    const auto yield = Make<YieldAction>(nullptr);
    EXPECT_EQ(SequenceAction({yield, yield}, unit).ToString(),
              "[SequenceAction: Actions=[YieldAction: Source=], [YieldAction: Source=]]");
}

TEST_F(PlayerActions, OnlyTheLivingMoveOnCondition) {
    const auto move = Make<ConditionalMoveAction>(unit, At(2, 3));
    move->Apply(state);
    EXPECT_EQ(unit.CurrentTile(), &At(2, 3));
    unit.RemoveUnit();
    Forget();
    // Nothing happens to a removed unit: no event is sent, and it still names (2, 3) as its tile.
    Make<ConditionalMoveAction>(unit, At(3, 3))->Apply(state);
    EXPECT_EQ(Story(), "");
    EXPECT_EQ(unit.CurrentTile(), &At(2, 3));
}

TEST_F(PlayerActions, AreToldApart) {
    auto& ability = objects.Make<AttackAbility>(unit);
    const auto move = Make<MoveAction>(unit, At(2, 3), MoveFlags::Normal);
    const auto loot = Make<MoveAction>(unit, At(2, 2), MoveFlags::Normal);
    // The item counts although it is placed after the move was built, so the tile's content
    // matters when the question is asked.
    At(2, 2).SetItem(objects.Make<TileItem>("chest", dispatcher));
    const Ptr<TileObjectAction> attack = Make<MagicalAttackAction>(unit, enemy, 0, 1);
    // The same attack wrapped in an ability no longer counts as a default attack.
    const Ptr<TileObjectAction> cast =
        Make<AbilityAction>(unit, At(3, 4), ability, Make<SequenceAction>(SequenceAction::List{attack}));
    const auto sequence = [](std::vector<Ptr<TileObjectAction>> actions) {
        return Make<SequenceAction>(std::move(actions));
    };

    struct Case {
        const char* what;
        Ptr<PlayerAction> action;
        bool isOffensive, isDefaultAttack, isAbility, isMoveToItem;
    };
    // A missing action is allowed and gets four times no. A move with one attack is still a
    // default attack, but with a second attack the sequence counts as an ability.
    for (const Case& c : {
             Case{"nothing", {}, false, false, false, false},
             Case{"move", move, false, false, false, false},
             Case{"attack", attack, true, true, false, false},
             Case{"cast", cast, true, false, true, false},
             Case{"move and attack", SequenceAction::MoveAndAttack(move, attack), true, true, false, false},
             Case{"loot and attack", SequenceAction::MoveAndAttack(loot, attack), true, true, false, true},
             Case{"move and cast", SequenceAction::MoveAndAbility(move, cast), true, false, true, false},
             Case{"three", sequence({move, attack, attack}), true, false, true, false},
             Case{"no moves", sequence({attack, cast}), true, false, true, true},
         }) {
        SCOPED_TRACE(c.what);
        EXPECT_EQ(ActionExtensions::IsOffensive(c.action.Get()), c.isOffensive);
        EXPECT_EQ(ActionExtensions::IsDefaultAttack(c.action.Get()), c.isDefaultAttack);
        EXPECT_EQ(ActionExtensions::IsAbilityAction(c.action.Get()), c.isAbility);
        EXPECT_EQ(ActionExtensions::IsMoveToItem(c.action.Get()), c.isMoveToItem);
    }
}

}  // namespace
}  // namespace BattleLogic
