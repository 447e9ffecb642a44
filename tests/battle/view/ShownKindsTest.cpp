/*
 * Plays whole battles, one test for each way into a battle, and compares what is shown, heard and
 * sent to the server with recordings. Each Kind holds pairs of scripts: one leads into a battle,
 * the other touches what is there. The test plays the pairs in turn in one game, finds the
 * battle's view after each way in and keeps it in the fixture, where the script's own words for
 * battles use it. A check on that view tells the witness when the game is still busy. Opening,
 * equipment, answers and report go into one record in that order.
 */
#include "ShownBattle.h"
#include "base/text.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/replay/replayRecords.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/board/TileView.h"
#include "battle/view/steps/VisualSteps.h"
#include "battle/view/units/UnitView.h"
#include "main/launch/whereabouts.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "support/Witness.h"
#include "support/game/PlayedGame.h"
#include "support/game/Record.h"

namespace Diza {
namespace {

using namespace BattleLogic;

/// How the player gets into a battle, and what he touches there.
struct Course {
    const char* way;
    // Played once the battle has opened. Each line starts from what the earlier ones have left.
    const char* touches;
};

// All battles of a kind share one game and one record. A second course starts where the first one
// ended, so its way begins by closing the results with "Continue" and leaving.
struct Kind {
    const char* name;
    std::vector<Course> battles;
    // Handed to PlayedGame. The value "new" also makes the test skip the step through the world
    // map.
    const char* start = "all";
};

// GoogleTest finds this by the type of its argument, so it has to stay in the namespace of Kind.
// Without it a failing test would print the parameter as raw bytes.
void PrintTo(const Kind& kind, std::ostream* out) { *out << kind.name; }

// The lines of a script fit together by tiles and numbers. In "story" the foe is put on 2 2 by
// "meet", and the regiment chosen on 1 2 slays him by a touch on 2 2. The number of a portrait
// depends on who is on the board: the boss is portrait#3 with two raiders, but portrait#2 with
// one. Whoever adds or drops a regiment has to adapt such numbers.
const Kind Kinds[] = {
    {"story",
     {{R"(
        set regiments.PIK_1.level 2
        set regiments.PIK_1.xp 100
        restart
        leave
        battle C01_S181
)",
       R"(
        tap PortraitButton_PIK_1              # a regiment to be placed
        tile 1 1                              # comes
        tile 1 2                              # and the next one
        tile 1 3                              # and another one
        tap PortraitButton_PIK_1              # goes back
        tile 1 1                              # and comes again
        tap RegimentPortraitWidget#1          # the portrait of the second one
        tile 4 2                              # a village
        tile 1 2                              # the second one goes back
        tap RegimentPortraitWidget#1          # the portrait of another one
        tile 1 1                              # while the first one goes back
        tap portrait#5                        # a foe
        tap Battlefield_Btn_Start             # the battle begins
        tap Battlefield_Btn_Retreat           # a question
        tap ConfirmRetreat                    # is answered
        wait "Continue"                       # the results
)"},
      {R"(
        tap "Continue"
        leave
        battle C01_S181
)",
       R"(
        tile 1 1                              # a regiment comes
        tile 1 2                              # and another one
        tap portrait#5                        # one of the foes
        tile 1 1                              # the first one goes back
        tap Battlefield_Btn_Start             # another battle begins
        tap Battlefield_Btn_EndTurn           # it's the foes' turn
        meet 2 2; weaken foe                  # one foe is left, and nearly dead
        tile 1 2                              # a regiment
        tile 2 2                              # slays him
        wait "Continue"                       # the spoils
)"}}},
    {"unlike regiments",
     {{R"(
        set regiments.GUA_1.dust 11500
        set regiments.GUA_1.level 23
        set regiments.GUA_1.xp 16000
        set regiments.PIK_1.level 2
        set regiments.PIK_1.xp 100
        set regiments.PIK_1.upgradeSetStates.PikeSet3.upgrades.1.state "running"
        set regiments.MAG_1.availableAt 1
        set regiments.MAG_1.onExpedition true
        set queues.expedition {"expeditionId":"ExpeditionShort","availableAt":2000000000}
        restart
        leave
        battle C01_S181
)",
       R"(
        tap PortraitButton_LCAV_1             # is wounded
        set regiments.LCAV_1.recoveryPerUnit 1200; news  # and recovers a little
        tap PortraitButton_GUA_1; tile 1 1    # knows all, and has extra soldiers
        tap PortraitButton_PIK_1; tile 1 2    # has much to learn
        tap PortraitButton_LCAV_1; tile 1 3   # is still wounded
        tile 1 4                              # deselects it
        tap Battlefield_Btn_Start             # the battle begins
        meet 2 2                              # one foe is left
        tap Battlefield_Btn_EndTurn           # who strikes
        weaken foe                            # and is nearly dead
        tile 1 2                              # a regiment
        tile 2 2                              # slays him
        wait "Continue"                       # each of them gets its own
)"}},
     "uneven"},
    {"alliance raid",
     {{R"(
        visit C01_S207
        tap "The Wayfarers"
        tap Join
        tap Onward
        state WorldMap
        set resources.alliance_raid_access_currency.stock 20
        news
        visit C01_S207
        tap Tab_Raid
        tap Confirm
        wait Slider
        drag 50% 58% 95% 58%
        tap Donate
        wait "6000/6000"
        tap Confirm
)",
       R"(
        tile 1 4                              # a raider comes
        tile 1 5                              # and another one
        tap portrait#3                        # the boss
        tap EnemyInfoButton                   # has much life
        tap Battlefield_Btn_Start             # the raid begins
        tap Battlefield_Btn_EndTurn           # it's the foes' turn
        meet 2 4                              # only the boss is left
        tile 1 4                              # a raider
        tile 2 4                              # hurts him
        tap Battlefield_Btn_EndTurn           # and is hurt
        tap Battlefield_Btn_Retreat           # a question
        tap ConfirmRetreat                    # is answered
        wait "Continue"                       # what the boss has lost
)"},
      {R"(
        tap "Continue"
        leave
        visit C01_S207
        tap Tab_Raid
        tap Confirm
)",
       R"(
        tile 1 4                              # a raider who has rested
        tap portrait#2                        # the boss
        tap EnemyInfoButton                   # is still wounded
        tap Battlefield_Btn_Start             # another raid begins
        meet 2 4                              # only the boss is left
        tile 1 4                              # the raider
        tile 2 4                              # hurts him, and the turn ends by itself
        weaken foe                            # the boss is nearly dead
        tile 1 4                              # the raider
        tile 2 4                              # slays him
        wait "Continue"                       # what the boss has lost now
)"}}},
    {"commander",
     {{R"(
        set regiments.PIK_1.level 2
        set regiments.PIK_1.xp 100
        set regiments.GUA_1.level 2
        set regiments.GUA_1.xp 100
        set regiments.GUA_1.upgradeSetStates.GuardianSet3.upgrades.1.upgradeId "health"
        restart
        leave
        visit C01_S030
        tap "Use"
        tap "1 left"
        gone UseContainer
        tap WorldMap_Btn_StartBattle
)",
       R"(
        tap PortraitButton_MAG_1              # a regiment
        tile 1 4                              # comes
        tap Battlefield_Btn_Start             # the battle begins
        meet 2 4; weaken own                  # it meets a foe, and is nearly dead
        tap Battlefield_Btn_EndTurn           # he slays it
        wait "Continue"                       # the defeat
)"},
      {R"(
        tap "Continue"
        leave
        set regiments.MAG_1.availableAt 1
        set inventory.consumables [{"id":"ScrollOfRejuvenationXS","amount":1}]
        elsewhere ActivateBoosterScroll {"boosterScrollId":"ScrollOfRejuvenationXS"}
        news
        visit C01_S030
        tap WorldMap_Btn_StartBattle
)",
       R"(
        tap PortraitButton_PIK_1              # a regiment that learns faster
        tile 1 5                              # comes
        tap PortraitButton_GUA_1              # another one
        tile 1 4                              # comes, too
        tap Battlefield_Btn_Start             # the battle begins
        tap Battlefield_Btn_EndTurn           # it's the foes' turn
        meet 2 4; weaken foe                  # one foe is left, and nearly dead
        tile 1 4                              # a regiment
        tile 2 4                              # slays him
        wait "Continue"                       # the spoils, and all recover at once
)"}}},
    {"placing",
     {{R"(
        leave
        battle C01_S181
)",
       R"(
        tap portrait#1                        # a foe
        tap EnemyInfoButton                   # has values
        tap portrait#2                        # and so has another one
        tile 1 1                              # a regiment comes
        tap RegimentPortraitWidget#1          # its portrait
        tap UnitInfoButton                    # has values, too
        tap UnitInfoButton                    # that close
        tile 1 2; tile 1 3; tile 1 4; tile 1 5; tile 2 1; tile 2 5; tile 0 1; tile 0 3  # others come
        tile 0 5                              # the last one for whom there is room
        tile 2 3                              # nobody can stand here
        tile 1 4                              # one goes back
        tap Battlefield_Btn_Start             # the battle begins
)"}}},
    {"assault",
     {{R"(
        visit C01_S227
        tap MountButton
        tap BattleButton
)",
       R"(
        tile 1 3                              # a regiment comes
        tile 1 4                              # and another one
        tap Battlefield_Btn_Start             # the battle begins
        tap Battlefield_Btn_EndTurn; step 0.5; tap portrait#1  # a look at a regiment in the foes' turn
        meet 2 4; weaken foe                  # one foe is left, and nearly dead
        tile 1 4                              # a regiment
        tile 2 4                              # slays him
        wait "Continue"                       # the spoils
)"}}},
    {"campaign",
     {{R"(
        visit C01_S203
        tap Story_Button
        tap StageFaction1_01_01
        tap Btn_Attack
)",
       R"(
        tile 1 4                              # a regiment comes
        tap Battlefield_Btn_Start             # the battle begins
        meet 2 4; weaken own                  # it meets a foe, and is nearly dead
        tap Battlefield_Btn_EndTurn           # he slays it
        wait "Continue"                       # the defeat
)"},
      {R"(
        tap "Continue"
        leave
        visit C01_S203
        tap Story_Button
        tap StageFaction1_01_01
        tap Btn_Attack
)",
       R"(
        tile 1 5                              # a regiment comes
        tile 1 4                              # and another one
        tap Battlefield_Btn_Start             # the battle begins
        tap Battlefield_Btn_EndTurn           # it's the foes' turn
        meet 2 4; weaken foe                  # one foe is left, and nearly dead
        tile 1 4                              # a regiment
        tile 2 4                              # slays him
        wait "Continue"                       # the spoils
)"}}},
    {"first battle",
     {{"", R"(
        tile 2 2                              # a march to the foe
        tile 2 2                              # follows the second tap
        tile 3 2                              # the regiment strikes, and is struck
        weaken foe                            # the foe is nearly dead
        tile 2 2                              # the regiment
        tile 3 2                              # slays him
        wait "Continue"                       # the spoils
)"}},
     "new"},
    {"replay",
     {{R"(
        fight
        wait "Continue"
        leave
        record
        battle C01_T002
        deploy
        turn
        tap Battlefield_Btn_EndTurn
        turn
        tile 1 1
        tile 2 2
        step 2
        tile 1 2
        tile 2 3
        tile 2 3
        fight
        wait "Continue"
        leave
        replay Reproduce.battle
)",
       R"(
        over                                  # what was fought before is seen again
)"}},
     "new"},
};

/// What the regiments of both sides have brought: all that their level, items and boosters add up to.
Lines Equipment(const IBattleDefinition& battle) {
    // Sides and units keep the order of the definition, one line for each unit. The text is
    // compared with a record, so another order or wording fails the test just like another value.
    Lines lines;
    for (const IPlayerDefinition& side : battle.Players)
        for (const Ptr<const IUnitDefinition>& unit : side.Units) {
            const IUnitStats& stats = *unit->BattleDefinition();
            const IUnitViewDefinition& look = *unit->ViewDefinition();
            std::string line = Format("{0} of level {1}: {2} soldiers with {3} hit points",
                                      {look.UnitId, look.Level, stats.StackSize(), stats.HP()});
            line += Format(", {0}-{1} damage, attack {2}, defence {3}, resistance {4}",
                           {stats.DamageMin(), stats.DamageMax(), stats.Attack(), stats.Defense(), stats.Resist()});
            // Chance and advantage are fractions that become whole percentages, rounded to the
            // nearest: 0.125 gives 12.5 and is written as 13%. The bonus damage is written
            // unscaled.
            line += Format(", critical {0}% +{1}, advantage {2}%, range {3}, movement {4}",
                           {std::lround(100 * stats.CriticalHitChance()), stats.CriticalHitBonusDamage(),
                            std::lround(100 * stats.DecimateBonus()), stats.Range(), stats.Movement()});
            line += Format(", armour {0} {1}, weapon {2} {3}, abilities",
                           {look.ArmorCategoryId, look.ArmorId, look.WeaponCategoryId, look.WeaponId});
            // Asks the unit about each known type, so the names come in the order of that list,
            // however the unit stores its own. A unit without abilities gets a line that ends with
            // the bare word "abilities".
            for (const AbilityTypes type : AbilitiesManager::GetAllAbilitiyTypes())
                if (stats.Abilities()->Contains(type)) line += ' ' + std::string(NameOf(type));
            lines.push_back(line);
        }
    return lines;
}

// GoogleTest makes a new fixture for each Kind, so no view is left over from another one. The
// helpers change the running battle directly, without a touch.
class ShownKinds : public testing::TestWithParam<Kind> {
protected:
    /// The first foe comes to this tile. The others leave.
    void Meet(int x, int y) {
        BattleRunner& runner = view->BattleRunner();
        // Works on a copy, so the loop doesn't walk a list that the removal may change. Player 1
        // must have at least one unit left, because the first is taken without a check.
        const auto foes = std::vector(runner.GetPlayer(1).GetUnits());
        for (const Link<TileObject>& foe : std::span(foes).subspan(1)) view->Views().RemoveUnit(*foe->AsUnit());
        ShownBattle::Put(*view, *foes[0]->AsUnit(), *runner.GetTile(x, y));
        runner.InvalidateAllVisualInfos();
    }
    /// The first regiment of a side has one hit point left.
    void Weaken(int side) {
        // Side 0 is the player, side 1 the foe. After Meet the first unit of side 1 is the foe who
        // has stayed.
        BaseUnit& unit = *view->BattleRunner().GetPlayer(side).GetUnits().front()->AsUnit();
        // A unit with 240 hit points gets 239 damage and keeps 1. The hit points are read at each
        // call, so a second call deals 0 and kills nobody.
        unit.DamageSystem().DealDamage(unit.HP() - 1);
        view->BattleRunner().InvalidateAllVisualInfos();
    }

    // Empty until the first battle has been found, and set again for each course. The script words
    // use it without a check, so they belong in the touches, not in the way to a battle.
    Ref<BattleRunnerView> view;
};

TEST_P(ShownKinds, LookAndSoundAsRecorded) {
    const Kind& kind = GetParam();
    PlayedGame game(kind.start);
    // Words that the scripts above need for battles. After "weaken", the word "foe" makes the
    // comparison true and so gives side 1; any other word, such as "own", gives side 0. The
    // commands look up the view when they run, so they can be added before there is a battle.
    const engine::ScriptCommand deeds[] = {
        {"meet",
         [this](engine::Script&, const engine::ScriptLine& line) {
             Meet(static_cast<int>(line.Number(0)), static_cast<int>(line.Number(1)));
         }},
        {"over",
         [this](engine::Script& script, const engine::ScriptLine&) {
             script.WaitUntil([this] { return view->BattleRunner().IsOver(); }, "the end");
         }},
        {"weaken", [this](engine::Script&, const engine::ScriptLine& line) { Weaken(line.Word(0) == "foe"); }}};
    game.Script().Add(deeds);
    // The std::string makes this compare texts, not pointers. A new player's game begins with a
    // battle, so the world map is no place to start from there.
    if (kind.start != std::string("new")) game.Play("state WorldMap \n leave");
    // The order of the checks matters: nothing is asked of an empty view, nor of the runner and
    // the visualizer before there is a battle. Running steps count only until the battle is over,
    // so they can't hold up the results. The view is read at each call, so one check serves all
    // courses.
    const auto isBusy = [&] {
        return !view || !view->AllUnitsLoaded() ||
               (view->HasBattle() && !view->BattleRunner().IsOver() && view->Visualizer().VisualSteps().IsRunning());
    };
    // The record of "unlike regiments" is battle/view/kinds/unlikeregiments. It is made outside
    // the loop, so all courses of a kind add to it.
    Record record("battle/view/kinds/" + ReplaceAll(kind.name, " ", ""));
    for (const Course& battle : kind.battles) {
        game.Play(battle.way);
        // The condition does the search as well: each try stores what it has found, and the first
        // view found ends the wait. It has to come before the script of touches, whose words use
        // the view.
        game.WaitUntil([&] { return (view = engine::FindComponent<BattleRunnerView>()) != nullptr; });
        Witness witness(Witness::Numbers::Told);
        // A replay doesn't wait until the loading screen has gone.
        const bool playsByItself = BattleInstaller::TryResolve<Replays::Records>();
        // The opening lasts at least as long as the loading screen, unless a replay runs: its
        // battle goes on behind that screen, so isBusy alone decides.
        Lines opening = witness.Watch(0.2, [&] { return isBusy() || (!playsByItself && IsLoading()); });
        // Cuts the first word and the blank after it, so "3.1 a horn" would become "a horn". In a
        // line without a blank, find gives npos, npos + 1 is 0, and nothing is cut.
        for (std::string& line : opening) line.erase(0, line.find(' ') + 1);  // loading takes its time
        record.Expect("the battle opens", opening);
        // Comparing addresses tells the first course from later ones, which needs the loop to use
        // references, not copies. The equipment is noted once for a kind, and not at all for a
        // replay.
        if (!playsByItself && &battle == &kind.battles.front())
            record.Expect("what the regiments bring", Equipment(view->BattleDefinition()));
        record.ExpectAnswers(game.Script(), battle.touches, [&] { return witness.Watch(0.7, isBusy); });
        // Asked after the last touch of the course, so that the end of the battle is part of it.
        if (!playsByItself) record.Expect("what the server is told", ShownBattle::Report());
    }
}

// GoogleTest allows only letters, digits and underscores in these names, so blanks are dropped:
// "first battle" runs as LookAndSoundAsRecorded/firstbattle. Two kinds must not differ by blanks
// alone, or they would share a test name and a record.
INSTANTIATE_TEST_SUITE_P(, ShownKinds, testing::ValuesIn(Kinds),
                         [](const auto& kind) { return ReplaceAll(kind.param.name, " ", ""); });

}  // namespace
}  // namespace Diza
