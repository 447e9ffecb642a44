/*
 * Checks how regiments are built from configuration and state, and how upgrade cards, finished
 * sets and promotions change them. A regiment exists twice, as the record in the state and as the
 * live object built from it, and a change has to reach both exactly once. Several tests therefore
 * compare the two side by side, before and after the server's answer. The last tests cover level
 * thresholds and the rounding of modified stats.
 */
#include "model/modelSignals.h"
#include "model/regiments/RegimentTemplate.h"
#include "model/regiments/RegimentsController.h"
#include "model/regiments/regimentSignals.h"
#include "model/stats/ModifiedUnitStats.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "model/upgrades/upgradeDefinitions.h"
#include "support/game/ModelStage.h"

namespace Diza {

class PlayerRegiments : public ModelStage {
protected:
    PlayerRegiments() { Load(); }

    // These helpers look their object up on every call, so they stay valid after the controllers
    // have been rebuilt and the live regiments replaced.
    RegimentUpgradesController& Upgrades() { return Get<RegimentUpgradesController>(); }
    ParsedStatefulRegiment& Record() { return *State().regiments.At("pikes"); }
    StatefulRegimentUpgradeSet& Drill() { return *Live("pikes").UpgradeSetStates().At("drill"); }
    int Gold() { return State().resources.At("gold")->stock; }
};

TEST_F(PlayerRegiments, AreBuiltFromDefinitionTemplateAndState) {
    const auto& model = Get<IRegimentsModel>();
    EXPECT_EQ(Live("pikes").Class(), UnitType::Pike);
    EXPECT_EQ(Live("pikes").Stats()->Hitpoints(), 20);
    // The guards take their 5 hit points from the template, whereas the pikes have 20.
    EXPECT_EQ(Live("guards").Stats()->Hitpoints(), 5) << "from the template";
    EXPECT_EQ(Live("guards").Stats()->FullStackSize(), 6);
    EXPECT_EQ(Live("pikes").Promotions().at(2)->starLevel, 2);
    EXPECT_EQ(Live("monks").GetItemInSlot(ItemSlot::Weapon)->Id(), "staff");
    EXPECT_TRUE(model.IsRegimentUnlocked("pikes"));
    EXPECT_FALSE(model.IsRegimentUnlocked("monks"));
    EXPECT_EQ(model.GetFactionMaxRegimentsInGameCount(FactionId::Faction2), 2);
    EXPECT_EQ(model.GetFactionRegimentCountOfLevel(FactionId::Faction2, 4), 1);
    EXPECT_EQ(model.GetFactionRegimentCountOfLevel(FactionId::Faction2, 5), 0);

    // A set without progress still gets its full list of upgrades, each with an id and a state.
    const auto later = Live("pikes").UpgradeSetStates().At("later");
    EXPECT_EQ(later->State, UpgradeSetState::Locked);
    EXPECT_EQ(later->RequiredLevel, 9);
    EXPECT_EQ(later->Upgrades.at(1)->Id, "1");
    EXPECT_EQ(later->Upgrades.at(1)->State, UpgradeSetItemState::Disabled);
}

TEST_F(PlayerRegiments, WhatTheConfigurationLacksIsReported) {
    // The set "lost" is not in the configuration. It is reported and left out, and the rest of the
    // regiment is still built.
    Apply(R"({"regiments": {"pikes": {"upgradeSetStates": {"lost": {"state": "open"},
        "drill": {"state": "Finished", "upgrades": [{"id": "2", "state": "RUNNING"}, {"id": "10", "state": "odd"}]}}}}})");
    ReloadControllers();
    EXPECT_EQ(crashes.names, Texts{"[UpgradeNotFoundException]"});
    // States are read without regard to case: "Finished" and "RUNNING" are both understood. The
    // unknown "odd" adds no report of its own.
    EXPECT_EQ(Drill().State, UpgradeSetState::Finished);
    // Upgrades are ordered by id as text, which puts "10" before "2".
    EXPECT_EQ(Drill().Upgrades.at(0)->Id, "10");
    EXPECT_EQ(Drill().Upgrades.at(1)->State, UpgradeSetItemState::Running);

    engine.Expect("ghosts");
    // Unlike a lost upgrade set, a regiment without a definition stops the rebuild with an error,
    // even when it names a template.
    Apply(R"({"newRegiments": {"ghosts": {"name": "ghosts", "template": "foot"}}})");
    EXPECT_EQ(ErrorOf([&] { ReloadControllers(); }), "no regiment found for ghosts. templateId: foot");
}

TEST_F(PlayerRegiments, ACardTakesEffectBeforeTheServerAnswers) {
    PathObserver cards;
    User().RegisterObserverForKeyPath(cards, "user.inventory.regimentUpgrades");
    Watch<RegimentUpgradeSuccessfullSignal>("signal");
    // Records the live stack size at the moment of the event, which shows that the card has
    // already taken effect when listeners are called.
    const auto listening = Upgrades().OnUpgradeApplied.Listen(
        [&](auto&&...) { SteppedEngine::Record(std::to_string(Live("pikes").StackSize())); });
    EXPECT_TRUE(Upgrades().CanUpgradeBeUsedByAnyRegiment("men"));

    // The index is read as a number, so "00" is sent as "0".
    Upgrades().StartUpgrade("pikes", "drill", "00", "men", [] { SteppedEngine::Record("finished"); });
    EXPECT_EQ(server.Waiting(),
              Texts{R"(upgrade_regiment_in_set {"regimentId":"pikes","setIndexId":"0","setId":"drill"})"});
    // The card leaves the inventory first, then the stack grows from 10 to 12. Gold falls from 100
    // to 70, and all of this happens while the command is still waiting.
    EXPECT_EQ(engine.Recorded(), "user.inventory.regimentUpgrades, 12");
    EXPECT_EQ(Gold(), 70);
    EXPECT_EQ(User().GetUpgradeInventory("men")->amount, 3);
    EXPECT_EQ(std::pair(Record().stackSize, Record().stats->stackSize), std::pair(12, 12));
    EXPECT_EQ(Drill().Upgrades[0]->State, UpgradeSetItemState::Finished);
    // With its place in the set finished, the card has no further use, although three of them are
    // left.
    EXPECT_FALSE(Upgrades().CanUpgradeBeUsedByAnyRegiment("men"));
    server.Answer();
    // The caller's callback runs before the signal, and both wait for the answer.
    EXPECT_EQ(engine.Recorded(), "finished, signal");
}

TEST_F(PlayerRegiments, ClaimingASetGrantsItsBonusToRecordAndRegiment) {
    Upgrades().FinishUpgradeSet("pikes", "drill");
    EXPECT_EQ(Record().upgradeSetStates.At("drill")->state, "finished");
    EXPECT_EQ(Drill().State, UpgradeSetState::Finished);
    EXPECT_EQ(std::pair(Record().stats->armor, Live("pikes").Stats()->Armor()), std::pair(3, 3));
    // The sum covers record and live regiment at once: this bonus must stay at zero in both.
    EXPECT_EQ(Record().stats->lightningBonusMin + Live("pikes").Stats()->LightningBonusMin(), 0);
    EXPECT_EQ(Live("pikes").abilities, Texts{"Rush"});
}

TEST_F(PlayerRegiments, CardsSellForTheirRevenueAndUnknownOnesSendNothing) {
    // Both calls throw before a command is queued, as the waiting list below holds just the two
    // sales.
    EXPECT_NE(ErrorOf([&] { Upgrades().SellUpgradeCommand("joker", 1); }), "none");
    EXPECT_NE(ErrorOf([&] { Upgrades().StartUpgrade("guards", "drill", "0", "men"); }), "none");
    // An amount of 0 is sent as 1. With the 3 that follow, four cards are sold at 10 each, which
    // takes the gold from 100 to 140 and leaves none.
    Upgrades().SellUpgradeCommand("men", 0);
    Upgrades().SellUpgradeCommand("men", 3);
    EXPECT_EQ(server.Waiting(), (Texts{R"(destroy_regiment_upgrade {"upgradeId":"men","amount":1})",
                                       R"(destroy_regiment_upgrade {"upgradeId":"men","amount":3})"}));
    EXPECT_EQ(Gold(), 140);
    EXPECT_FALSE(Upgrades().HasUpgrade("men"));
}

TEST_F(PlayerRegiments, APromotionCountsOnceWhetherOrNotTheDiffCarriesItsUpgrades) {
    Watch<RegimentPromotedSignal>("promoted");
    // The second tap comes while the first command is unanswered and sends nothing.
    for (int tap = 0; tap < 2; ++tap) Get<RegimentsController>().PromoteRegiment("pikes", {"men"});
    EXPECT_THAT(server.Waiting(), testing::SizeIs(1));
    EXPECT_EQ(Live("pikes").StarLevel(), 0);
    // This answer has no stackSize, so the effect of the card is added here: 10 becomes 12 in both
    // places.
    server.Answer(R"({"regiments": {"pikes": {"starLevel": 1}}})");
    EXPECT_EQ(std::tuple(Live("pikes").StarLevel(), Live("pikes").StackSize(), Record().stackSize),
              std::tuple(1, 12, 12));

    Get<RegimentsController>().PromoteRegiment("pikes", {"men"});
    // This answer already contains the effect. 14 must be taken as it is; adding the card again
    // would give 16.
    server.Answer(R"({"regiments": {"pikes": {"starLevel": 2, "stackSize": 14}}})");
    EXPECT_EQ(std::tuple(Live("pikes").StarLevel(), Live("pikes").StackSize(), Record().stackSize),
              std::tuple(2, 14, 14));
    EXPECT_EQ(engine.Recorded(), "promoted, promoted");

    // There is no star level to move on to, so the regiment stays at 2 and the attempt is
    // reported.
    Live("pikes").IncreaseStarLevel();
    EXPECT_EQ(Live("pikes").StarLevel(), 2);
    EXPECT_EQ(crashes.names, Texts{"[IncreaseStarLevel]"});
}

TEST_F(PlayerRegiments, APromotionCountsOnceWhenItsDiffHasTheRegimentsBuiltAnew) {
    PathObserver reload;
    // Rebuilds the regiments in the middle of handling the answer, so the promotion has to finish
    // on live objects that already contain its effect. Counting it again would give star level 2
    // or a stack of 14.
    reload.then = [&] { ReloadControllers(); };
    User().RegisterObserverForKeyPath(reload, "user.regiments");
    Get<RegimentsController>().PromoteRegiment("pikes", {"men"});
    server.Answer(R"({"regiments": {"pikes": {"starLevel": 1, "stackSize": 12}}})");
    EXPECT_EQ(std::pair(Live("pikes").StarLevel(), Live("pikes").StackSize()), std::pair(1, 12));
}

TEST_F(PlayerRegiments, TheTypedViewOfACardHasTheSameEffect) {
    for (const char* id : {"men", "mail", "trick"}) {
        RegimentUpgradeStats card;
        card.LoadFromConfig(*Get<GameModel>().Config().GetUpgradeConfig(id));
        card.ApplyToRegiment(Live("guards"));
    }
    // The men card adds two to the template's 6, the same gain that takes the pikes from 10 to 12.
    EXPECT_EQ(Live("guards").Stats()->FullStackSize(), 8);
    EXPECT_EQ(Live("guards").Stats()->Armor(), 3);
    EXPECT_EQ(Live("guards").abilities, Texts{"Rush"});
}

TEST_F(PlayerRegiments, TheLevelIsTheHighestWhoseThresholdIsReached) {
    // The levels are out of order on purpose of the rule: at 300 both level 2 and level 3 are
    // reached, and the higher number wins. The second entry for level 1, with a threshold of 0,
    // does not count, since 9 still gives level 0.
    const RegimentTemplate levels(
        *JsonParser::Deserialize<ParsedRegimentTemplate>(R"({"baseClass": "mage", "unitRangeType": "ranged",
        "levels": [{"level": 3, "xp": 200}, {"level": 2, "xp": 300}, {"level": 1, "xp": 10}, {"level": 1, "xp": 0}]})",
                                                         "template"));
    for (const auto& [xp, level] : {std::pair{9, 0}, {10, 1}, {199, 1}, {250, 3}, {300, 3}})
        EXPECT_EQ(levels.LevelForXp(xp), level) << xp;
    // A level that is not in the list has a threshold of 0 rather than an error.
    EXPECT_EQ(levels.XpForLevel(4), 0);
}

TEST(ModifiedStats, RoundHalvesToEvenAndCutTheStackSize) {
    UnitStats stats;
    stats.SetArmor(2);
    stats.SetFullStackSize(5);
    ModifiedUnitStats modified(stats);
    modified.StatModifiers().At(AffectedStats::Armor).bonus = 0.5f;
    modified.StatModifiers().At(AffectedStats::StackSize).modifier = 1.5f;
    UnitStats plate;
    plate.SetArmor(1);
    // 2 + 1 + 0.5 = 3.5 rounds to 4, while 2 + 0.5 = 2.5 rounds to 2 on the next line. That second
    // result also shows that the plate was not added to modified itself.
    EXPECT_EQ(modified.ApplyStatChange(plate).Armor(), 4);
    EXPECT_EQ(modified.Armor(), 2);
    plate.ApplyStatChange(modified);
    // 5 * 1.5 = 7.5 is cut to 7, where rounding to even would give 8.
    EXPECT_EQ(plate.FullStackSize(), 7);
}

}  // namespace Diza
