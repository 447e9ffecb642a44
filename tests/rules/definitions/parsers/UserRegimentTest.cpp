/*
 * Checks the regiments of a player, which combine the values stored for the player with the
 * regiment from the factory and the items it wears. Read completes a JSON record and constructs a
 * UserRegiment from it; a missing part or an unknown level fails there. Items are not requested
 * until BattleDefinition or ViewDefinition is called, so an unknown item is noticed only then.
 * Soldiers that are still recovering at the given time are taken off the stack.
 */
#include "foundation/json/JsonMapper.h"
#include "rules/definitions/parsers/PlayerJsonParser.h"
#include "support/ErrorOf.h"
#include "support/rules/Regiments.h"
#include <gmock/gmock.h>

namespace BattleLogic {
namespace {

using testing::HasSubstr;

/// An item factory that only knows "helmet", an armour that adds 5 hit points and 2 soldiers.
class Helmets final : public IItemFactory {
public:
    // Counts the requests, which lets a test see when items are looked up and whether results are
    // kept.
    int Asked = 0;

    Ptr<const IItemDefinition> GetItem(std::string_view itemId) override {
        ++Asked;
        // An unknown item gives an empty pointer, which the regiment has to turn into an error
        // itself.
        if (itemId != "helmet") return {};
        const Ptr<UnitStats> bonus = Make<UnitStats>();
        bonus->SetHP(5);
        bonus->SetStackSize(2);
        // Level 1 with a single entry selects exactly this bonus; a level past the list would add
        // nothing.
        return Make<ItemConfiguration>("Armor", 9, "plate", 1, std::vector<Ptr<const IUnitStats>>{bonus});
    }
    std::string GetItemId(std::string_view, std::string_view itemId, int) override { return std::string(itemId); }
};

class UserRegimentTest : public testing::Test, public Regiments {
protected:
    Ptr<Helmets> items = Make<Helmets>();

    /// Reads "Spears" of level 2 with these additional members.
    UserRegiment Read(const std::string& members, int64_t now = 0) {
        // The members are pasted after a comma, so they must be there and must not begin with a
        // comma themselves.
        return UserRegiment(R"({"name": "Spears", "level": 2, )" + members + "}", items, factory, now);
    }
};

TEST_F(UserRegimentTest, KeepsTheTemplatesStatisticsUnlessItHasItsOwn) {
    // An empty "stats" object is valid and leaves the 10 hit points of the factory's regiment in
    // place; "stackSize" beside it still counts.
    const UserRegiment plain = Read(R"("stats": {}, "abilities": [], "stackSize": 40)");
    EXPECT_EQ(plain.BattleDefinition()->StackSize(), 40);
    EXPECT_EQ(plain.BattleDefinition()->HP(), 10);
    EXPECT_EQ(plain.ViewDefinition()->Level, 2);
    EXPECT_EQ(plain.ViewDefinition()->PortraitFrame, "iron");

    const UserRegiment own =
        Read(R"("abilities": [], "stackSize": 40, "stats": {"armor": 1, "criticalBonus": 2, "hp": 3,
        "minA": 4, "maxA": 5, "move": 6, "range": 7, "resistance": 8, "attackRating": 9, "stackSize": 30,
        "criticalChance": 0.125, "decimate": 0.75})");
    const IUnitStats& stats = *own.BattleDefinition();
    // The stack size appears twice in this record, and the one inside "stats" wins: 30, not 40.
    EXPECT_EQ(
        (std::vector{stats.Defense(), stats.CriticalHitBonusDamage(), stats.HP(), stats.DamageMin(), stats.DamageMax(),
                     stats.Movement(), stats.Range(), stats.Resist(), stats.Attack(), stats.StackSize()}),
        (std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 30}));
    EXPECT_EQ(stats.CriticalHitChance(), 0.125);
    EXPECT_EQ(stats.DecimateBonus(), 0.75);
}

TEST_F(UserRegimentTest, TheNumberAboveTheUndefinedOneIsUndefinedToo) {
    // -123456, -123455 and INT32_MIN count as not given, so the regiment's own defense of 11
    // stays. -123454 is taken as a real value.
    for (const auto& [armor, answer] : {std::pair(-123456, 11), {-123455, 11}, {-123454, -123454}, {INT32_MIN, 11}})
        EXPECT_EQ(
            Read(R"("abilities": [], "stats": {"armor": )" + std::to_string(armor) + "}").BattleDefinition()->Defense(),
            answer);
}

TEST_F(UserRegimentTest, ItsDefaultAttackJoinsItsAbilities) {
    // The default attack goes in front of the listed abilities, and the archer's variant is turned
    // into the plain PhysicalAttack. The Rush that the factory gives to Spears is gone, since the
    // player's list replaces it.
    for (const auto& [attack, abilities] : {std::pair("PhysicalAttack", "PhysicalAttack Slam"),
                                            {"PhysicalAttackArcher", "PhysicalAttack Slam"},
                                            {"MagicalAttack", "MagicalAttack Slam"},
                                            {"", "Slam"}}) {
        const auto regiment =
            Read(R"("stats": {}, "abilities": ["Slam"], "defaultAbility": ")" + std::string(attack) + "\"");
        EXPECT_EQ(AbilitiesOf(*regiment.BattleDefinition()), abilities) << attack;
    }
}

TEST_F(UserRegimentTest, WearsItsItems) {
    const UserRegiment regiment = Read(R"("stats": {}, "abilities": [], "items": ["helmet", "helmet"])");
    // Construction alone looks nothing up.
    EXPECT_EQ(items->Asked, 0);
    // The same item counts each time it is listed: 10 + 2 * 5 = 20.
    EXPECT_EQ(regiment.BattleDefinition()->HP(), 20);
    EXPECT_EQ(regiment.ViewDefinition()->ArmorCategoryId, "plate");
    const int asked = items->Asked;
    // Both definitions are kept after their first use: later calls return the same object and the
    // count of requests stays where it was.
    EXPECT_EQ(regiment.BattleDefinition(), regiment.BattleDefinition());
    EXPECT_EQ(regiment.ViewDefinition(), regiment.ViewDefinition());
    EXPECT_EQ(items->Asked, asked);
}

TEST_F(UserRegimentTest, FightsWithoutItemsWhenItHasNone) {
    // A null list means the same as a missing one.
    for (const char* none : {R"("stats": {}, "abilities": [])", R"("stats": {}, "abilities": [], "items": null)"}) {
        const UserRegiment regiment = Read(none);
        EXPECT_EQ(regiment.BattleDefinition()->HP(), 10);
        EXPECT_THAT(regiment.Items(), testing::IsEmpty());
    }
}

TEST_F(UserRegimentTest, LacksTheSoldiersThatHaveNotRecovered) {
    // Beyond the range of a 32-bit integer, so a time that is narrowed anywhere on the way would
    // spoil the results.
    constexpr int64_t after2038 = 5'000'000'000;
    struct Case {
        int64_t wait;
        int perUnit;
        int stack;
    };
    // Each started interval costs a soldier: a wait of 61 at 60 per unit rounds up to 2 and leaves
    // 98, while exactly 60 costs one. Nothing is lost when the wait is over or the time per unit
    // is not positive, and a loss of 4'000'000'000 stops at an empty stack.
    for (const auto& [wait, perUnit, stack] :
         {Case{61, 60, 98}, Case{60, 60, 99}, Case{6000, 60, 0}, Case{0, 60, 100}, Case{-1, 60, 100}, Case{61, 0, 100},
          Case{61, -1, 100}, Case{4'000'000'000, 1, 0}}) {
        const auto regiment =
            Read(R"("stats": {}, "abilities": [], "stackSize": 100, "availableAt": )" +
                     std::to_string(after2038 + wait) + R"(, "recoveryPerUnit": )" + std::to_string(perUnit),
                 after2038);
        EXPECT_EQ(regiment.BattleDefinition()->StackSize(), stack) << wait << " / " << perUnit;
    }
}

TEST_F(UserRegimentTest, SoldiersThatItemsBringRecoverToo) {
    const auto regiment = Read(R"("stats": {"stackSize": 10}, "abilities": [], "items": ["helmet"], "availableAt": 5,
                                  "recoveryPerUnit": 1)");
    // 10 of its own and 2 from the helmet make 12; a wait of 5 at 1 per unit takes 5 away.
    EXPECT_EQ(regiment.BattleDefinition()->StackSize(), 7);
}

TEST_F(UserRegimentTest, FaultsNameTheRegiment) {
    EXPECT_THAT(ErrorOf([&] { Read(R"("abilities": [])"); }), HasSubstr("\"Spears\" of a player has no stats"));
    EXPECT_THAT(ErrorOf([&] { Read(R"("stats": {})"); }), HasSubstr("\"Spears\" of a player has no abilities"));
    EXPECT_THAT(ErrorOf([&] {
                    // Constructed directly because Read always asks for level 2.
                    UserRegiment(R"({"name": "Spears", "level": 9, "stats": {}, "abilities": []})", items, factory, 0);
                }),
                HasSubstr("no regiment \"Spears\" of level 9"));
    // -123454 is the lowest number above that still counts as given, so it replaces the 10 hit
    // points and reaches the check of the stack. The 20 soldiers come from the factory's regiment.
    EXPECT_THAT(ErrorOf([&] { Read(R"("stats": {"hp": -123454}, "abilities": [])").BattleDefinition(); }),
                HasSubstr("\"Spears\" cannot have 20 soldiers of -123454 hit points"));
    // The unknown item does not disturb the construction; the error comes with the first request
    // for the statistics.
    const auto regiment = Read(R"("stats": {}, "abilities": [], "items": ["crown"])");
    EXPECT_THAT(ErrorOf([&] { regiment.BattleDefinition(); }), HasSubstr("\"Spears\" wears an unknown item \"crown\""));
}

TEST_F(UserRegimentTest, APlayersStateGivesItsRegimentsInOrder) {
    // As with armies, "9" precedes "1" in the text, and the regiments must keep that order instead
    // of being sorted by key.
    const auto session = Diza::JsonMapper::ToObject<ParsedUserSession>(R"({"user": {"regiments": {
        "9": {"name": "Witches", "stats": {}, "abilities": []}, "1": {"name": "Spears", "stats": {}, "abilities": []}}}})");
    const auto regiments = PlayerJsonParser::ParseRegiments(session->user->regiments, items, factory, false, 0);
    ASSERT_THAT(regiments, testing::SizeIs(2));
    EXPECT_EQ(regiments[0]->ViewDefinition()->UnitId, "Witches");
    EXPECT_EQ(regiments[1]->ViewDefinition()->UnitId, "Spears");
}

}  // namespace
}  // namespace BattleLogic
