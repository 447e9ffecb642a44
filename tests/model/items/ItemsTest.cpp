/*
 * Takes the player's items through equipping, forging, selling and comparing, and reads the
 * outcome back as short texts. Items of the same base and level share a stack, so a change of
 * either moves an id to another stack. The loaded state has the level 1 spears a, b and c in the
 * inventory, a level 2 spear called worn on the pikes and a staff on the locked monks.
 */
#include "base/text.h"
#include "model/items/itemSignals.h"
#include "rules/definitions/UnitStats.h"
#include "support/game/ModelStage.h"

namespace Diza {

class PlayerItems : public ModelStage {
protected:
    PlayerItems() { Load(); }

    /// Returns the stacks as a text such as "spear.1=a+b halberd.1=c".
    std::string Stacks() {
        Texts stacks;
        for (const auto& item : Items().InventoryItems())
            stacks.push_back(item->Key() + "=" + Join(item->GetIds(), "+"));
        return Join(stacks, " ");
    }
    std::string Weapon() { return Live("pikes").GetItemInSlot(ItemSlot::Weapon)->Id(); }
};

TEST_F(PlayerItems, EquippingTakesTheFirstOfAStackAndGivesTheOldItemBack) {
    Watch<ItemEquippedSignal>("equipped");
    EXPECT_EQ(Stacks(), "spear.1=a+b+c");
    // c is asked for, but the first id of its stack, a, is sent and worn. The model has already
    // changed while the command still waits for its answer.
    Items().EquipItem("pikes", "c");
    EXPECT_EQ(server.Waiting(), Texts{R"(equip_item {"regimentId":"pikes","itemId":"a"})"});
    EXPECT_EQ(Weapon(), "a");
    EXPECT_EQ(Stacks(), "spear.1=b+c spear.2=worn");

    // The returned a goes to the end of its old stack, not back to the front.
    Items().EquipItem("pikes", "worn");
    EXPECT_EQ(Stacks(), "spear.1=b+c+a");
    EXPECT_EQ(engine.Recorded(), "equipped, equipped");
}

TEST_F(PlayerItems, OnlyAnItemOfTheInventoryCanBeEquipped) {
    Watch<ItemEquippedSignal>("equipped");
    // worn and staff are on regiments and not in the inventory; the last two pairs have an unknown
    // item and an unknown regiment. These calls do nothing rather than throw. The first pair gives
    // the braces after it their type.
    for (const auto& [regiment, item] :
         {std::pair{"pikes", "worn"}, {"guards", "worn"}, {"pikes", "staff"}, {"pikes", "nothing"}, {"nobody", "a"}})
        Items().EquipItem(regiment, item);
    EXPECT_EQ(server.Waiting(), Texts{});
    EXPECT_EQ(engine.Recorded(), "");
    EXPECT_EQ(Weapon(), "worn");
}

TEST_F(PlayerItems, TheForgeLevelsOneItemOfAStackAndTheRestWaitsNoMore) {
    // The waiting mark set through b must not stay on a and c once b has left their stack.
    Items().GetStatefulItem("b")->StartWaiting(ItemWaitingType::Forging, Now);
    Items().UpgradeUserItemState("b", 2);
    EXPECT_EQ(Stacks(), "spear.1=a+c spear.2=b");
    EXPECT_FALSE(Items().GetStatefulItem("a")->IsWaiting());

    Items().UpgradeUserItemState("a", 2);
    Items().UpgradeUserItemState("c", 2);
    // A lower level is ignored: worn rises to 3 and stays there when told 2. The staff of the
    // locked regiment is not raised at all.
    Items().UpgradeUserItemState("worn", 3);
    Items().UpgradeUserItemState("worn", 2);
    Items().UpgradeUserItemState("staff", 2);
    EXPECT_EQ(Stacks(), "spear.2=b+a+c");
    EXPECT_EQ(Live("pikes").GetItemInSlot(ItemSlot::Weapon)->Level(), 3);
    EXPECT_EQ(Items().GetLockedItem("staff")->Level(), 1);
}

TEST_F(PlayerItems, AnEvolvedItemIsFiledAnewAndCanBeWorn) {
    // Level 1 for a spear already at level 1 evolves it: a keeps its id but becomes a level 1
    // halberd.
    Items().UpgradeUserItemState("a", 1);
    EXPECT_EQ(Stacks(), "spear.1=b+c halberd.1=a");
    Items().EquipItem("pikes", "a");
    EXPECT_EQ(Live("pikes").GetItemInSlot(ItemSlot::Weapon)->BaseItem()->Id(), "halberd");
}

TEST_F(PlayerItems, SellingShrinksAStackAndUnknownItemsAreLeftOut) {
    const auto stack = Items().GetInventoryItem("a");
    Items().DestroyInventoryItem(*stack, {"a", "z"});
    // A stack goes by the id of its first remaining item.
    EXPECT_EQ(stack->Id(), "b");
    Items().DestroyInventoryItem(*stack, *stack->ItemState()->GetIds());
    Items().StoreAllItems(false);
    EXPECT_EQ(Stacks(), "spear.2=worn");
    EXPECT_THAT(Items().EquippedItems(), testing::IsEmpty());

    engine.Expect("Unknown base item: wand");
    // Rebuilding reads the state's records again, where a, b and c still stand, so the sold items
    // return. The record with the unknown base is skipped.
    Apply(R"({"itemStates": {"w": {"itemId": "wand", "level": 1}}})");
    ReloadControllers();
    EXPECT_EQ(Stacks(), "spear.1=a+b+c");
}

TEST_F(PlayerItems, GroupAndRaritySayWhoWearsWhat) {
    const auto fits = [&](const char* regiment, const char* item) {
        const auto result = Items().CanRegimentEquipItem(Live(regiment), *Items().GetItem(item));
        return std::pair(result.IsCorrectItemGroup, result.HasCorrectLevelForRarity);
    };
    EXPECT_EQ(fits("pikes", "spear"), std::pair(true, true));
    EXPECT_EQ(fits("pikes", "halberd"), std::pair(true, false));
    EXPECT_EQ(fits("guards", "halberd"), std::pair(false, true));
    EXPECT_EQ(fits("guards", "flag"), std::pair(true, true));
    EXPECT_EQ(Items().GetUnitsAbleToEquipItem(*Items().GetItem("spear")), Texts{"pikes"});
    // Passing both checks is not enough to be listed: the guards do so for the flag, yet nobody is
    // returned.
    EXPECT_EQ(Items().GetUnitsAbleToEquipItem(*Items().GetItem("flag")), Texts{});
    EXPECT_EQ(Items().UsableItemRaritiesForStarLevel(4), Texts{"Common"});
    // Stacks are counted, so a, b and c together make one.
    EXPECT_THAT(Items().EquippableItems("pikes", ItemSlot::Weapon), testing::SizeIs(1));
    EXPECT_THAT(Items().EquippableItems("guards", ItemSlot::Weapon), testing::IsEmpty());
}

TEST_F(PlayerItems, GearScoreFindsBetterItems) {
    const auto worn = Items().GetEquipedItem("worn");
    EXPECT_FALSE(Items().InventoryHaveBetterItemForAnyRegiment());
    // -1 means the inventory has nothing to match the level 2 spear; raising a to level 3 turns
    // the result into 1.
    EXPECT_EQ(Items().CompareGearScoreToInventory(Live("pikes"), *worn, true), -1);

    Items().UpgradeUserItemState("a", 3);
    EXPECT_TRUE(Items().InventoryHaveBetterItemForAnyRegiment());
    EXPECT_TRUE(Items().IsItemBetterThanItem("a", "worn"));
    EXPECT_EQ(Items().CompareGearScoreToInventory(Live("pikes"), *worn, true), 1);
    EXPECT_EQ(Items().CompareGearScoreToEquipped(Live("pikes"), *Items().GetInventoryItem("b")), -1);
    EXPECT_TRUE(Items().ItemIsBetterInSomeRegiment(*Items().GetStatefulItemFromReward("flag"))) << "an empty slot";
}

TEST_F(PlayerItems, LevelsCountThroughTheStatisticsInTheOrderOfTheirNumbers) {
    BattleLogic::UnitStats bare;
    bare.SetDefense(100);
    // The bare defense is 100, so level 1 adds 1 and level 3 adds 30, while 0 and 4 add nothing.
    // The bonuses do not pile up from turn to turn, so bare itself stays unchanged.
    for (const auto& [level, defense] : {std::pair{-1, 102}, {0, 100}, {1, 101}, {3, 130}, {4, 100}})
        EXPECT_EQ(Items().GetEquipedItem("worn")->ApplyItemStats(bare, level)->Defense(), defense) << level;
}

}  // namespace Diza
