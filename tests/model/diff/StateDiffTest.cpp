/*
 * Applies JSON diffs to a loaded player state and checks both what the state holds afterwards and
 * who is told about it. The fixture attaches one path observer and a set of signal watchers that
 * write names into the engine's record. A test applies a diff and then reads that record, which
 * reading also empties, so whatever a setup diff leaves there must be read away first. The later
 * tests cover merging into existing records, diffs that are refused and a section that fails
 * halfway.
 */
#include "model/config/boosterTypes.h"
#include "model/signals/eventlogSignals.h"
#include "model/signals/factionSignals.h"
#include "model/signals/questSignals.h"
#include "model/state/allStateRecords.h"
#include "model/state/subscriptionTypes.h"
#include "rules/definitions/parsers/PlayerJsonParser.h"
#include "support/game/ModelStage.h"

namespace Diza {

class StateDiff : public ModelStage {
protected:
    // Loading before attaching keeps the load itself out of the record. A path ending in a dot
    // covers just the level below it: user.resources.gold is recorded once although both "user."
    // and "user.resources." are registered, so a nested section needs an entry of its own in this
    // list.
    StateDiff() {
        Load();
        for (const char* path :
             {"user.", "user.resources.", "user.regiments.", "user.world.", "user.inventory.", "user.transientState."})
            User().RegisterObserverForKeyPath(observer, path);
        Watch<ShowForgeRewardSignal>("forge");
        Watch<RedeemablesUserStateUpdatedSignal>("redeemables");
        Watch<SubscriptionUserStateUpdatedSignal>("subscriptions");
        Watch<EventlogUserStateUpdatedSignal>("eventLog");
        Watch<BoosterDataChangedSignal>("boosters");
        Watch<AllianceQuestRefreshedSignal>("quests");
        Watch<AllianceQuestProgressSignal>("progress");
        Watch<ActiveFactionChangedSignal>("faction");
    }

    // Returns the names recorded since the last reading, joined in order of arrival, so signals
    // and observed paths can be compared as one text.
    std::string Told(std::string_view diff) {
        Apply(diff);
        return engine.Recorded();
    }

    // Keeps the value of its latest notification in last, which tests compare with the live state
    // by address.
    PathObserver observer;
};

// The order told does not follow the diff: player stands first in the JSON and is announced last,
// while removedItemStates comes near the end and gives the first path. An allianceQuest without
// quests fires the quest signal but no progress signal.
TEST_F(StateDiff, SignalsFireAtOnceAndObserversHearOfEverySectionInItsFixedOrder) {
    EXPECT_EQ(
        Told(
            R"({"player": {"lvl": 1}, "unlocks": {"features": {}}, "queues": {"provinces": {}}, "metaData": {"lastLogin": 1},
        "factions": {"nextRotation": 1}, "allianceQuest": {"nextSpawn": 1}, "boosterData": {"activeBoosters": []},
        "eventLog": [], "shop": {"removedProducts": []}, "dailyOffer": {"sold": true}, "subscriptions": {"s": {"state": "x"}},
        "removedInvasions": ["1"], "bosses": {"b": {"wins": 1}}, "tutorialStates": {"t": {"finishedAt": 1}},
        "expeditionData": {"expeditionCount": 1}, "loginRewards": {"lastRewardedDay": 1}, "pendingActions": [{"uuid": "p"}],
        "inventory": {"consumables": [], "removedRegimentUpgrades": []}, "leaderboard": {"global": {"currentSeason": "1"}},
        "merchants": {"voodooMerchant": {"regenerationTime": 1}},
        "world": {"missionTypeMetaData": {}, "strongholdDetails": {}, "shires": [], "pvseBattleMode": {"levels": {}}, "nextProvinces": []},
        "transientState": {"bosses": {}}, "resources": {"gold": {"stock": 1}}, "redeemables": {"r": {"used": true}},
        "newRegiments": {"monks": {"name": "monks"}}, "removedItemStates": ["a"],
        "regiments": {"pikes": {"score": 1, "equipment": {"weapon": {"level": 10}, "armor": {"level": 10}}}}})"),
        "forge, redeemables, subscriptions, eventLog, boosters, quests, faction, "
        "user.itemStates, user.regiments.score, user.regiments, user.regiments, user.regiments.score, "
        "user.redeemables, user.resources.gold, user.resources, user.transientState.bosses, user.transientState, "
        "user.world.nextProvinces, user.world.pvseBattleMode, user.world.shires, user.world.strongholdDetails, "
        "user.world.missionTypeMetaData, user.world, user.voodooMerchant, user.leaderboard, "
        "user.inventory.consumables, user.inventory.regimentUpgrades, user.pendingActions, user.loginRewards, "
        "user.expeditionData, user.tutorialStates, user.bosses, user.invasions, user.subscriptions, "
        "user.dailyOffer, user.eventLog, user.boosterData, user.metaData, user.queues, user.unlocks, user.player");
    // user.player is the last path announced, so the value held must be the very object in the
    // state and not a copy.
    EXPECT_EQ(observer.last.FindShared<ParsedPlayerState>(), State().player);
}

TEST_F(StateDiff, WhatHasNotChangedIsNotAnnounced) {
    // Sets the values that the faction and quest cases are compared with. Reading the record right
    // after discards the signals of this step.
    Apply(R"({"factions": {"activeFactionIndex": 1}, "allianceQuest": {"quests": [{"slotId": 1, "progress": 2}]}})");
    engine.Recorded();
    // The cases share one state and run in order, so each builds on those before it. Gold already
    // stands at 100, so its own path stays silent. The score path appears where a regiment's diff
    // names a score. Slot 2 is new and tells no progress, while slot 1 going from 2 to 3 does.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"ok": true})", ""},
        {R"({"pendingActions": []})", ""},
        {R"({"resources": {"gold": {"stock": 100}}})", "user.resources"},
        {R"({"regiments": {"pikes": {"dust": 6}, "guards": {}}})", "user.regiments"},
        {R"({"regiments": {"pikes": {"dust": 7}}})", "user.regiments"},
        {R"({"regiments": {"pikes": {"dust": 8}, "guards": {"score": 0}}})", "user.regiments.score, user.regiments"},
        {R"({"factions": {"activeFactionIndex": 1}})", ""},
        {R"({"factions": {"activeFactionIndex": 0}})", "faction"},
        {R"({"allianceQuest": {"quests": [{"slotId": 2, "progress": 9}, {"slotId": 1, "progress": 2}]}})", "quests"},
        {R"({"allianceQuest": {"quests": [{"slotId": 1, "progress": 3}]}})", "quests, progress"},
    };
    for (const auto& [diff, told] : cases) EXPECT_EQ(Told(diff), told) << diff;
}

TEST_F(StateDiff, ARegimentTakesOnlyTheFieldsThatAreGiven) {
    // Both pointers are taken before the diff, so the checks below hold only if the regiment and
    // its stats are changed in place.
    const auto pikes = State().regiments.At("pikes");
    const auto stats = pikes->stats;
    Apply(
        R"({"regiments": {"pikes": {"level": 0, "items": [], "starLevel": 3, "abilities": ["x"], "stats": {"hp": 9, "xp": 99}}}})");
    // A level of zero and an empty item list count as given and are written, while the absent
    // stackSize keeps its 10.
    EXPECT_EQ(pikes->level, 0);
    EXPECT_EQ(pikes->stackSize, 10);
    EXPECT_THAT(pikes->items, testing::IsEmpty());
    // hp is taken from the diff, but xp stays at 3 despite the 99 that was sent.
    EXPECT_EQ(std::pair(stats->hp, stats->xp), std::pair(9, 3));
    EXPECT_EQ(*pikes->CacheAbilities(Get<GameModel>().Config())->abilities, (Texts{"a", "b"}));
    // The notification carries the whole map of regiments, not the one that changed.
    EXPECT_EQ(observer.last.FindObject<decltype(ParsedUserState::regiments)>(), &State().regiments);
}

TEST_F(StateDiff, ListsAreMergedInPlaceAndRemovalsComeLast) {
    // Lays down the records that the second diff updates, leaves out or removes.
    Apply(R"({"world": {"shires": [{"id": "s1"}, {"id": "s2"}]}, "pendingActions": [{"uuid": "p"}, {"uuid": "q"}],
        "shop": {"newProductValues": [{"id": "x"}, {"id": "y"}], "newVouchersValues": {"ship": {"amount": 1}}},
        "transientState": {"bosses": {"b": {"shireId": "s1"}}}, "tutorialStates": {"t": {"lastStep": "one"}},
        "leaderboard": {"global": {"currentSeason": "1", "seasons": {"1": {"rank": 5}}}},
        "allianceRaid": {"unlockedRaidUuid": "raid", "canCollectReward": true}})");
    const auto tutorial = State().tutorialStates.At("t");
    Apply(
        R"({"world": {"shires": [{"id": "s3"}, {"id": "s1", "reachable": false}]}, "pendingActions": [{"uuid": "p", "state": "Claimed"}],
        "shop": {"removedProducts": ["x"], "newProductValues": [{"id": "x"}], "newVouchersValues": {}},
        "transientState": {"bosses": {"b": {"shireId": "s2"}}, "removedLockedRegiments": ["monks"]},
        "tutorialStates": {"t": {"finishedAt": 4}}, "leaderboard": {"global": {"currentSeason": "2", "seasons": {"2": {"rank": 1}}}},
        "allianceRaid": {"canCollectReward": false},
        "itemStates": {"d": {"level": 1}, "e": {"level": 1}}, "removedItemStates": ["a", "d"],
        "inventory": {"regimentUpgrades": [{"id": "mail", "amount": 2}, {"id": "men", "amount": 1}], "removedRegimentUpgrades": ["men"],
                      "consumables": [{"id": "potion", "amount": 5}, {"id": "scroll", "amount": 1}], "removedConsumables": ["scroll"]}})");

    // Shires are matched by id: s1 is updated and s3 joins s1 and s2, which makes three.
    EXPECT_THAT(State().world->shires, testing::SizeIs(3));
    EXPECT_FALSE(State().world->shires[0]->reachable);
    // q is absent from the second diff and stays, so a list in a diff does not replace the whole
    // list.
    EXPECT_THAT(State().pendingActions, testing::SizeIs(2));
    EXPECT_EQ(State().pendingActions[0]->state, PendingActionState::Claimed);
    // The shop removes before it adds: x is dropped from x and y, then added again behind y, and
    // so lands at index 1.
    EXPECT_EQ(State().shop->products.at(1)->id, "x");
    EXPECT_TRUE(State().shop->vouchers.Has("ship"));
    // A boss that is already known keeps its s1 although the second diff says s2.
    EXPECT_EQ(State().transientState->bosses.At("b")->shireId, "s1");
    EXPECT_TRUE(State().transientState->lockedRegiments.IsEmpty());
    // Read through the pointer taken before the second diff, so the record was updated and not
    // replaced.
    EXPECT_EQ(tutorial->finishedAt, 4);
    // The current season stays as first set, while the new season is added beside the old one.
    EXPECT_EQ(State().leaderboard->global->currentSeason, "1");
    EXPECT_EQ(State().leaderboard->global->seasons.Keys(), (Texts{"1", "2"}));
    EXPECT_EQ(State().allianceRaid->unlockedRaidUuid, "raid");
    EXPECT_EQ(State().allianceRaid->canCollectReward, false);
    // d is added and removed by the same diff and ends up gone, so for item states the removals
    // run after the additions.
    EXPECT_EQ(State().itemStates.Keys(), (Texts{"worn", "b", "c", "e"}));
    EXPECT_FALSE(User().GetUpgradeInventory("men"));
    EXPECT_EQ(User().GetUpgradeInventory("mail")->amount, 2);
    ASSERT_THAT(State().inventory->consumables, testing::SizeIs(1));
    EXPECT_EQ(State().inventory->consumables[0]->amount, 5);
}

TEST_F(StateDiff, ABadOneNamesItsRecordChangesNothingAndTheNextOneWorks) {
    // An unusable record is named by its key or index in brackets, a bad field by its dotted path.
    const std::pair<std::string, const char*> cases[] = {
        {R"("regiments": {"ghosts": {"xp": 1}})", "regiments[ghosts]"},
        {R"("resources": {"gold": null})", "resources[gold]"},
        {R"("world": {"shires": [{"id": "s"}, {}]})", "world.shires[1]"},
        {R"("resources": {"gold": {"stock": "much"}})", "resources.gold.stock"},
    };
    for (const auto& [section, name] : cases) {
        // A valid removal stands in front of each bad section. That "a" survives shows the diff is
        // refused before its first change is written.
        const std::string error =
            ErrorOf([&, text = section] { Apply(R"({"removedItemStates": ["a"], )" + text + "}"); });
        EXPECT_TRUE(Contains(error, name)) << error;
        EXPECT_TRUE(State().itemStates.Has("a"));
    }
    EXPECT_EQ(Told(R"({"player": {"lvl": 1}})"), "user.player");
}

TEST_F(StateDiff, ASectionThatFailsStillEndsTheAtomicChange) {
    // Lets the equipment change fail while the diff is being applied, when the item states have
    // already been dealt with.
    rarities.isBroken = true;
    EXPECT_NE(
        ErrorOf([&] {
            Apply(R"({"removedItemStates": ["a"], "regiments": {"pikes": {"equipment": {"weapon": {"level": 10}}}}})");
        }),
        "none");
    // The notification gathered before the failure is still delivered.
    EXPECT_EQ(engine.Recorded(), "user.itemStates");
    // This one arrives at once; it would be held back if the failed diff had left the atomic
    // change open.
    User().NotifyValueChanged("user.player", 1);
    EXPECT_EQ(engine.Recorded(), "user.player");
}

}  // namespace Diza
