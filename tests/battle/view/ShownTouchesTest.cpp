/*
 * Plays scripts of touches in a prepared battle and compares the answers with recordings. Prepare
 * takes chance and a computer's choices out of the fight, and the fixture puts three foes in fixed
 * places, so the same touches can lead to the same answers. A witness collects what is shown after
 * the touches; what the set-up itself causes is watched first and dropped. The scripts speak of
 * tiles and the helpers of unit numbers, so both depend on the places and the order of the units.
 */
#include "ShownBattle.h"
#include "base/text.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "support/Witness.h"
#include "support/game/Record.h"

namespace Diza {
namespace {

using namespace BattleLogic;

/// One player's touches. Each regiment has one ability, and its blows are always the same.
void Prepare(IBattleDefinition& definition) {
    // The definitions are held as constants, so changes are made in copies: one of the
    // environment, and one of the stats of each mortar. The finished copy takes the original's
    // place after the loop.
    const auto environment = Make<IEnvironmentDefinition>(*definition.Environment);
    for (IEnvironmentUnitDefinition& thing : environment->Units) {
        if (thing.ViewDefinition.Type != EnvironmentUnitTypes::Mortar) continue;
        const auto stats = Make<UnitStats>(*thing.BattleDefinition);
        // Enough for the mortar to outlast the rider's blow in the long script.
        stats->SetHP(3000);
        thing.BattleDefinition = stats;
    }
    definition.Environment = environment;
    // Handed out in the order of a side's units, and from the start again for each side: unit 0
    // gets PushBack, unit 3 IlluminatingCascade, unit 5 Rush. The scripts rely on that order. With
    // six entries, a side must not have more than six units.
    constexpr AbilityTypes Abilities[] = {AbilityTypes::PushBack,           AbilityTypes::LightningNova,
                                          AbilityTypes::RainOfFire,         AbilityTypes::IlluminatingCascade,
                                          AbilityTypes::BattlefieldControl, AbilityTypes::Rush};
    for (IPlayerDefinition& side : definition.Players) {
        // Both sides are human, so no computer player moves the foes. They strike when a script
        // says "strike", and their turn ends when it is ended by a touch.
        side.Type = PlayerTypes::Human;
        const AbilityTypes* next = Abilities;
        for (Ptr<const IUnitDefinition>& unit : side.Units) {
            const auto stats = Make<UnitStats>(*unit->BattleDefinition());
            // Asked of the old definition, because the new abilities hold nothing but the kind of
            // attack and one entry of the list. A unit with magical attacks thus keeps them.
            const bool isMagical = unit->BattleDefinition()->Abilities()->Contains(AbilityTypes::MagicalAttack);
            stats->SetStackSize(20);
            // With 6 as both least and greatest damage there is nothing left to roll, and the
            // critical chance of 0 rules out the other source of chance.
            stats->SetDamageMin(6);
            stats->SetDamageMax(6);
            stats->SetCriticalHitChance(0);
            const auto abilities =
                Make<AbilitiesDefinition>(std::vector<std::string>{isMagical ? "MagicalAttack" : "PhysicalAttack"});
            abilities->SetAbility(Make<AbilityDefinition>(*next++));
            stats->SetAbilities(abilities);
            unit = Make<UnitDefinition>(stats, unit->ViewDefinition(), unit->MetaGameUnitContext());
        }
    }
}

class ShownTouches : public testing::Test {
protected:
    ShownTouches() {
        battle.game.Play("tolerate No regiment with id");  // the player doesn't own those of this battle
        // Foe 0 stands beside the archer on 1 5, which keeps him from shooting at foe 2 on 3 5.
        // Foe 1 on 4 2 is the one the cascade aims at.
        Put(1, 0, 2, 5);
        Put(1, 1, 4, 2);
        Put(1, 2, 3, 5);
        battle.Runner().InvalidateAllVisualInfos();
        // Takes in what the moves above have caused and drops it, so that it doesn't turn up in
        // the answer to the first touch.
        battle.Watch(witness);
        battle.game.Script().Add(deeds);
    }

    void Put(int side, int index, int x, int y) {
        ShownBattle::Put(battle.View(), battle.UnitOf(side, index), *battle.Runner().GetTile(x, y));
    }

    /// One foe is left, who is weak.
    void Slay() {
        // Foes 1 to 5 fall and foe 0 stays, who stands on 2 5 in the long script. The loop counts
        // on the others keeping their numbers when one falls.
        for (int i = 1; i < 6; ++i) battle.UnitOf(0, 0).RawKill(battle.UnitOf(1, i), 0);
        battle.UnitOf(1, 0).DamageSystem().DealDamage(battle.UnitOf(1, 0).HP() - 1);
        battle.Runner().InvalidateAllVisualInfos();
    }

    ShownBattle battle{1, Prepare};
    Witness witness{Witness::Numbers::Told};
    // "strike 5 3" lets foe 5 attack regiment 3; these are numbers for UnitOf, not tiles. The size
    // 2 has to be written, because C++ doesn't deduce it for a member array.
    const engine::ScriptCommand deeds[2] = {{"strike",  // foe, regiment
                                             [this](engine::Script&, const engine::ScriptLine& line) {
                                                 const auto number = [&](int word) {
                                                     return static_cast<int>(line.Number(word));
                                                 };
                                                 battle.UnitOf(1, number(0)).Attack(battle.UnitOf(0, number(1)));
                                             }},
                                            {"slay", [this](engine::Script&, const engine::ScriptLine&) { Slay(); }}};
};

TEST_F(ShownTouches, AreAnsweredAsRecorded) {
    Record record("battle/view/touches");
    // One battle from the first touch to the victory, so each line needs those before it. The
    // rider, for example, aims his cascade from 4 3 because he has gone there for the loot.
    record.ExpectAnswers(battle.game.Script(), R"(
        tile 1 5                              # an archer
        tile 3 5                              # can't shoot that far with a foe beside him
        tile 1 5                              # he
        tile 2 5                              # shoots at that one
        tile 4 1                              # a village
        tile 3 3                              # a barrel
        tile 1 1                              # a rider
        tile 3 4                              # could go here
        tile 4 3                              # or here, and collect loot
        tile 8 1                              # a foe out of reach
        tap EnemyInfoButton                   # has values
        tap EnemyInfoButton                   # that close
        tile 4 3                              # the rider collects the loot
        tap AbilityIcon_IlluminatingCascade   # aims at a foe
        tile 4 2                              # whose friends would suffer, too
        tile 4 2                              # and do
        tile 0 5                              # a wizard controls what is near
        tap UnitInfoButton                    # and has values
        tap portrait#1                        # that give way to those of a guard
        tap portrait#1                        # whose second tap closes them
        tap UnitInfoButton                    # and whose button opens them again
        tap AbilityIcon_PushBack              # who finds nobody to push
        tile 2 5                              # since there is no room behind him
        tile 1 2                              # a swordswoman
        tap AbilityIcon_LightningNova         # could hit all around her
        tap AbilityIcon_LightningNova         # and does
        tap Battlefield_Btn_Retreat           # a question
        tap CancelRetreat                     # is answered
        tap portrait#1; tap UnitInfoButton    # a guard's values
        key back                              # close
        key back                              # before the question comes again
        key back                              # and goes
        tap Battlefield_Btn_EndTurn           # it's the foes' turn
        tap portrait#1                        # the guard
        tap UnitInfoButton                    # has values
        strike 0 0                            # that follow when a foe strikes him
        tap portrait#1                        # and close when he is tapped again
        tap Battlefield_Btn_EndTurn           # it's the player's turn
        tile 4 3                              # the rider
        tile 5 3                              # strikes a mortar, which endures
        tile 0 5                              # the wizard
        tile 3 5                              # shoots at a foe
        tile 0 1                              # a pikeman
        tile 3 4; tile 2 5                    # marches to a foe, and strikes
        tile 1 5                              # the archer
        tile 2 4; tile 2 4                    # a double tap marches, too, but moves no camera
        tap AbilityIcon_RainOfFire            # aims at a place
        tile 2 5                              # with all around it
        tile 2 5                              # which burns
        tap Battlefield_Btn_EndTurn           # mortars shoot, and it's the foes' turn
        tap Battlefield_Btn_EndTurn           # a new turn begins
        tile 0 5                              # the wizard
        tile 1 5; tile 1 5                    # is stopped by the fire
        slay                                  # all foes but one
        tile 1 4                              # the guard
        tap UnitPortraitGrid#2/portrait       # sees what the last one can do
        tile 2 5                              # and strikes him
        wait "Continue"                       # and has won
)",
                         [this] { return battle.Watch(witness); });
    record.Expect("what the server is told", ShownBattle::Report());
}

/// Figures, marks and missiles follow the ground up and down.
TEST(ShownHills, LookAsRecorded) {
    // Builds a battle of its own, without the fixture: the foes keep the places they are given,
    // and the words "strike" and "slay" don't exist here.
    ShownBattle battle(1, Prepare, "Highlands");
    battle.game.Play("tolerate No regiment with id");
    Witness witness(Witness::Numbers::Told);
    battle.Watch(witness);
    Record record("battle/view/hills");
    record.ExpectAnswers(battle.game.Script(), R"(
        tile 1 5                              # an archer
        tap AbilityIcon_RainOfFire            # aims at a place
        tile 3 5                              # on a hill
        tile 3 5                              # which burns
        tile 1 1                              # a rider
        tile 2 3; tile 2 3                    # marches uphill
        tile 0 5                              # a wizard controls what is near
)",
                         [&] { return battle.Watch(witness); });
}

/// Nobody waits until everything has been shown.
TEST_F(ShownTouches, MayComeBeforeTheLastHasBeenShown) {
    Record record("battle/view/hurry");
    // Touches on one line follow each other with no watch between them, so the later ones meet
    // steps that still run. On lines of their own they would no longer test any hurry.
    record.ExpectAnswers(battle.game.Script(), R"(
        tile 1 5; tile 3 5; tile 3 5; tile 3 5; tile 2 4; tile 2 4  # an archer marches away from his orders
        strike 5 3; step 0.3; tile 1 1; tile 3 4; tile 3 4          # news of a rider hurry when he marches away
        tile 1 4; tile 2 3; tile 2 3; step 0.2; tile 1 2            # while a guard marches, a swordswoman is chosen
        tile 3 4; tile 2 5; step 0.1; tile 0 1                      # while the rider strikes, a pikeman is chosen
        tile 3 5; tap EnemyInfoButton; tile 0 5; tile 3 5           # a foe dies whose values are open
        tap Battlefield_Btn_EndTurn; step 0.1; tap Battlefield_Btn_Retreat  # a question comes while the turn ends
)",
                         [this] { return battle.Watch(witness, 1.5); });
}

/// What the player is about to do, the touches that lead there, and one that chooses another target or the same again.
struct Moment {
    const char* what;
    const char* touches;
    // Stays null where there is no such touch, and the loop then skips this part.
    const char* otherChoice = nullptr;
};

/// Each touch at each moment. None ends a regiment's turn, so the moments can come again.
TEST_F(ShownTouches, DependOnTheMoment) {
    // Repeating a touch can carry out an order, as a second tap on the nova does. The other choice
    // there is a tile instead, and a march planned to 2 4 is changed to 2 6.
    constexpr Moment Moments[] = {
        {"nobody is chosen", "aside"},
        {"an archer aims", "tile 1 5"},
        {"an archer's march is planned", "tile 1 5; tile 2 4", "tile 2 6"},
        {"a rain of fire has no aim yet", "tile 1 5; tap AbilityIcon_RainOfFire", "tap AbilityIcon_RainOfFire"},
        {"a rain of fire is aimed", "tile 1 5; tap AbilityIcon_RainOfFire; tile 3 5", "tile 4 4"},
        {"a cascade has no aim yet", "tile 4 3; tap AbilityIcon_IlluminatingCascade",
         "tap AbilityIcon_IlluminatingCascade"},
        {"a cascade is aimed", "tile 4 3; tap AbilityIcon_IlluminatingCascade; tile 4 2", "tile 4 4"},
        {"a nova is prepared", "tile 1 2; tap AbilityIcon_LightningNova", "tile 2 2"},
        {"a foe is inspected", "tile 8 1", "tile 7 5"},
        {"a tired guard is inspected", "tile 1 4", "tile 0 1"},
    };
    // Ten moments with nine touches give 90 entries, and eight other choices make it 98.
    constexpr std::pair<const char*, const char*> Touches[] = {
        {"the archer", "tile 1 5"},         {"his portrait", "tap portrait#3"},
        {"a tired guard", "tile 1 4"},      {"a pikeman's portrait", "tap portrait#6"},
        {"a foe out of reach", "tile 8 1"}, {"a foe's portrait", "tap portrait#11"},
        {"a place near by", "tile 2 3"},    {"a village", "tile 4 1"},
        {"what is no tile", "aside"}};
    const engine::ScriptCommand aside{
        "aside", [this](engine::Script&, const engine::ScriptLine&) { battle.View().SelectOutside(); }};
    battle.game.Script().Add({&aside, 1});
    // Puts the rider on 4 3 between foe 1 on 4 2 and foe 0 on 4 4, so a cascade aimed at one can
    // be turned to the other.
    Put(0, 3, 4, 3);
    Put(1, 0, 4, 4);
    // GetUnit takes a tile, here the guard's, while UnitOf takes a side and a number. Finishing
    // his turn makes him the tired guard of the lists above.
    battle.Runner().GetUnit(1, 4)->FinishTurn();
    battle.Runner().InvalidateAllVisualInfos();
    // Returns the answer to the last touch alone: "tile 1 5; tile 2 4" gives what the second tile
    // causes. The earlier touches are watched too, which keeps their effects out of that answer.
    const auto play = [&](const char* touches) {
        Lines answer;
        for (const std::string& touch : Split(touches, ';')) {
            if (!touch.empty()) battle.game.Script().Run(Trim(touch));
            answer = battle.Watch(witness, 0.1);
        }
        return answer;
    };
    Record record("battle/view/moments");
    for (const Moment& moment : Moments) {
        const auto expect = [&](const char* touched, const char* touch) {
            // Going aside first drops the choice that the previous entry has left. For a village
            // while the archer aims, this runs "aside", "tile 1 5" and "tile 4 1", and records the
            // answer to the last.
            play("aside");
            play(moment.touches);
            record.Expect(Format("{0}: touch {1}", {moment.what, touched}), play(touch));
        };
        for (const auto& [touched, touch] : Touches) expect(touched, touch);
        if (!moment.otherChoice) continue;
        // The moment "tile 1 5; tap AbilityIcon_RainOfFire" ends with its other choice, the tap on
        // the icon, so that is a repetition. One that ends with "tile 3 5" and goes on to "tile 4
        // 4" has a new target.
        const bool isSame = std::string_view(moment.touches).ends_with(moment.otherChoice);
        expect(isSame ? "the same again" : "another target", moment.otherChoice);
    }

    play("aside; tile 1 5; tile 2 4; tap UnitInfoButton");
    record.Expect("an archer's values are open while he plans a march: touch another place", play("tile 4 5"));

    Put(1, 1, 2, 5);
    // Gives the guard back the turn that was finished for the loops above, since he is to march
    // and push now.
    battle.Runner().GetUnit(1, 4)->NewTurn();
    battle.Runner().InvalidateAllVisualInfos();
    play("tile 1 4");
    // Unlike the entries above, these steps build on each other, and only the fourth starts
    // afresh. The push comes last because it carries out the order. The first pair is spelled out,
    // since the type of the list is deduced from it and not from bare braces.
    for (const auto& [does, touch] : {std::pair("wants to push", "tap AbilityIcon_PushBack"),
                                      {"finds nobody to push from here", "tile 1 3"},
                                      {"is told why", "tile 2 5"},
                                      {"wants to push again", "aside; tile 1 4; tap AbilityIcon_PushBack"},
                                      {"finds a foe to push from here", "tile 2 4"},
                                      {"marches and pushes", "tile 2 5"}})
        record.Expect(Format("the guard, rested, {0}", {does}), play(touch));
}

}  // namespace
}  // namespace Diza
