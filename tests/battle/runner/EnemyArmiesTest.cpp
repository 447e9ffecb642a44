#include "base/text.h"
#include "battle/runner/setup/enemyFactories.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/itemRecords.h"
#include "model/items/IEquipmentService.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/parsers/ArmyFactoryJsonParser.h"
#include "support/game/ModelStage.h"

namespace Diza {
namespace {

using namespace BattleLogic;

/// A smith who marks each piece with its owner and level.
class MarkedArt final : public IEquipmentService {
public:
    Ptr<ParsedRegimentEquipmentState> GetCurrentEquipment(const std::string&, Slot) const override { return {}; }
    Ptr<const IUnitStats> GetRegimentAndItemsStats(const std::string&) const override { return {}; }
    Ptr<const IUnitStats> WithWornItems(const std::string&, Ptr<const IUnitStats> stats) const override {
        return stats;
    }
    Ptr<const IItemDefinition> GetItem(const std::string&, Slot, int) const override { return {}; }
    std::string GetItemId(const std::string&, Slot, int) const override { return {}; }
    int GetArtPackageId(const std::string&, Slot, int level) const override { return level; }
    std::string GetArtCategoryId(const std::string& owner, Slot slot, int) const override {
        return Format("{0}'s {1} of level", {owner, NameOf(slot)});
    }
    int GetArtPackageIdByStarLevel(const std::string&, Slot, int starLevel) const override { return starLevel; }
    std::string GetArtCategoryIdByStarLevel(const std::string& owner, Slot slot, int) const override {
        return Format("{0}'s {1} of rank", {owner, NameOf(slot)});
    }
};

/// All regiments are alike, and have nothing on.
class Recruits final : public IUnitDefinitionFactory {
public:
    Ptr<const IUnitDefinition> getUnitDefinition(std::string_view, int, bool) override {
        const auto stats = Make<BattleLogic::UnitStats>();
        stats->SetHP(10);
        stats->SetDefense(5);
        stats->SetAttack(5);
        stats->SetAbilities(Make<AbilitiesDefinition>(std::vector<std::string>{"PhysicalAttack"}));
        return Make<UnitDefinition>(stats, Make<IUnitViewDefinition>());
    }
    bool IsPlayerRegiment(const BaseUnit&) const override { return false; }
    bool IsEnemyRegiment(const BaseUnit&) const override { return true; }
};

class EnemyArmies : public ModelStage {
protected:
    EnemyArmies() {
        Load();
        auto& items = Get<GameModel>().Config().ConfigFile()->items;
        const auto add = [&](const char* id, const char* slot, const char* category, int art, ParsedItemStats stats) {
            const auto item = Make<ParsedConfigItem>();
            item->id = id, item->itemSlot = slot, item->artCategoryId = category, item->artPackageId = art;
            item->stats.Set("1", ParsedItemStats()), item->stats.Set("2", stats);
            items.push_back(item);
        };
        ParsedItemStats sharp, thick;
        sharp.attackRating = 3;
        thick.armor = 4;
        add("axe", "Weapon", "Axe", 7, sharp);
        add("plate", "Armor", "Plate", 8, thick);
    }

    static NewParsedArmyRegiment Entry() {
        NewParsedArmyRegiment entry;
        entry.regimentId = "Orc", entry.starLevel = 3, entry.stackSize = 20;
        entry.abilities.emplace();
        return entry;
    }
    static std::string Told(const Ptr<const IUnitDefinition>& unit) {
        const IUnitStats& stats = *unit->BattleDefinition();
        const IUnitViewDefinition& look = *unit->ViewDefinition();
        return Format("attack {0}, defence {1}, armour: {2} {3}, weapon: {4} {5}",
                      {stats.Attack(), stats.Defense(), look.ArmorCategoryId, look.ArmorId, look.WeaponCategoryId,
                       look.WeaponId});
    }

    Recruits recruits;
    MarkedArt art;
};

TEST_F(EnemyArmies, ShowWhatTheyWear) {
    const FactionEnemyFactory campaign(recruits, Get<GameModel>(), art);
    NewParsedArmyRegiment entry = Entry();
    entry.items.Set("axe", 2), entry.items.Set("plate", 2);
    EXPECT_EQ(Told(campaign.CreateUnitDefinition(entry, false)), "attack 8, defence 9, armour: Plate 8, weapon: Axe 7");

    entry.equipment = Make<ParsedRegimentEquipment>();
    entry.equipment->weapon = Make<ParsedRegimentEquipmentState>(ParsedRegimentEquipmentState{.level = 11});
    entry.equipment->armor = Make<ParsedRegimentEquipmentState>(ParsedRegimentEquipmentState{.level = 12});
    EXPECT_EQ(Told(campaign.CreateUnitDefinition(entry, false)),
              "attack 5, defence 5, armour: Orc's Armor of level 12, weapon: Orc's Weapon of level 11");

    entry.baseRegimentId = "Ogre";
    EXPECT_EQ(Told(campaign.CreateUnitDefinition(entry, false)),
              "attack 5, defence 5, armour: Ogre's Armor of level 12, weapon: Ogre's Weapon of level 11");
    EXPECT_EQ(Told(ShireEnemyFactory(recruits, Get<GameModel>(), art).CreateUnitDefinition(entry, false)),
              "attack 5, defence 5, armour: Ogre's Armor of rank 3, weapon: Ogre's Weapon of rank 3");
}

}  // namespace
}  // namespace Diza
