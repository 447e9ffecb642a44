#include "BattleStory.h"
#include "ShownBattle.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/ui/amounts/UnitViewStackSize.h"
#include "battle/ui/input/UserInput.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "battle/view/units/unitStates.h"
#include "support/game/PlacedBattle.h"

namespace Diza {
namespace {

using namespace BattleLogic;

/// The surviving units with their places and strength.
std::string OutcomeOf(const BattleRunner& runner) {
    std::string text = Format("turn {0}:", {runner.CurrentState().CurrentTurn()});
    for (const Link<ITile> tile : runner.GetTiles())
        if (const Link<BaseUnit> unit = runner.GetUnit(tile->X(), tile->Y()))
            text += Format(" {0},{1}={2}", {tile->X(), tile->Y(), unit->HP()});
    return text;
}

void ExpectViewsLikeTheRules(const ShownBattle& battle) {
    for (const Link<ITile> tile : battle.Runner().GetTiles()) {
        const Link<BaseUnit> unit = battle.Runner().GetUnit(tile->X(), tile->Y());
        if (!unit) continue;
        SCOPED_TRACE(unit->ToString());
        const UnitView* view = battle.View().Views().GetUnitView(*unit);
        ASSERT_TRUE(view);
        const Vec3 place = battle.View().Views().GetTileView(*tile)->Position();
        EXPECT_LT(Distance(view->GetRootTransform()->Transform().Position(), place), 0.05f);
        EXPECT_LT(Distance(view->GetTransform()->Transform().Position(), place), 0.05f);
        const auto* stack = view->GetRootTransform()->GetInChildren<UnitViewStackSize>(engine::Search::All);
        EXPECT_EQ(Link(stack)->SizeLabel->Text(), std::to_string(unit->DamageSystem().UnitsLeft()));
    }

    const BattleResultsInfo& results = BattleInstaller::Resolve<BattleResultsInfo>();
    int fallen = 0;
    for (const auto& [unit, result] : results.GetUnits()) {
        EXPECT_EQ(result->Statistics.StackSizeLeft, std::max(0, unit->DamageSystem().UnitsLeft()));
        fallen += unit->HP() < 1;
    }
    EXPECT_EQ(results.EnemyUnitsLost(), fallen);  // the player controls neither side
}

/// BATTLES="0 200" plays 200 battles, beginning with seed 0, and prints each seed.
TEST(ShownBattles, WithEveryAbilityEndAsTheRulesHaveThem) {
    int from = 0, count = 3;
    const char* wanted = std::getenv("BATTLES");
    if (wanted) std::sscanf(wanted, "%d %d", &from, &count);
    for (int seed = from; seed < from + count; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        if (wanted) std::printf("seed %d\n", seed), std::fflush(stdout);
        std::string expected;
        ShownBattle battle(seed, [&](const IBattleDefinition& definition) {
            // The screen places units by side and number. Their order also decides which actions a computer player
            // tries first.
            const auto board = Make<IBoardDefinition>(*definition.Board);
            std::ranges::sort(board->SpawnData, {},
                              [](const ISpawnData& place) { return std::pair(place.Player, place.Index); });
            const auto same = Make<IBattleDefinition>(definition);
            same->Board = board;
            PlacedBattle unseen(same, BattleInstaller::Resolve<IUnitDefinitionFactory>());
            unseen.Start();
            EXPECT_TRUE(unseen.PlayOut());
            expected = OutcomeOf(unseen.runner);
        });
        BattleStory story(battle);
        // The results are the last step of the queue, so all other steps have run by then.
        const auto isShown = [&] {
            story.Look();
            return !battle.View().InputController->Object().IsActiveInHierarchy();
        };
        battle.RunUntil(isShown, 1500);
        story.ExpectToldSoFar();
        for (const auto& [unit, result] : BattleInstaller::Resolve<BattleResultsInfo>().GetUnits())
            if (const UnitView* body = battle.View().Views().GetUnitView(*unit); body && unit->HP() < 1)
                EXPECT_TRUE(body->GetController<NewGetHitState>()->HasDied()) << "a death was never shown";
        battle.Run(1.85);  // until just before the results appear
        EXPECT_EQ(OutcomeOf(battle.Runner()), expected);
        ExpectViewsLikeTheRules(battle);
        story.ExpectBoardAsItIs(true);
    }
}

}  // namespace
}  // namespace Diza
