/*
 * Checks how unit kinds are translated between the Diza enum and the enums of the battle, and how
 * the numbers of a view form the name of its portrait.
 */
#include "rules/definitions/IUnitViewDefinition.h"

#include "base/GameError.h"

namespace BattleLogic {
namespace {

TEST(UnitTypesTest, TheMetaGameAndTheBattleUnderstandEachOther) {
    using Diza::UnitType;
    EXPECT_EQ(ToUnitClass(UnitType::Ranged), UnitClass::Archer);
    EXPECT_EQ(ToUnitClass(UnitType::Boss), UnitClass::Boss);
    for (const UnitType unitType : {UnitType::None, UnitType::Warrior, UnitType::All, UnitType(99)})
        EXPECT_THROW(ToUnitClass(unitType), GameError);

    EXPECT_EQ(ToUnitType(UnitTypes(2)), UnitType::Ranged);
    EXPECT_EQ(ToUnitType(UnitTypes(4)), UnitType::LightCavalry);
    // Unknown numbers answer None in this direction, where ToUnitClass throws.
    for (const int unknown : {0, 8, 255, -1}) EXPECT_EQ(ToUnitType(UnitTypes(unknown)), UnitType::None);
}

TEST(UnitTypesTest, PortraitsAreFoundByLook) {
    IUnitViewDefinition look;
    look.Specie = SpecieTypes::Orc;
    look.Type = UnitTypes::Mage;
    look.HeadId = 123;
    EXPECT_EQ(look.Portrait(), "S02_C05_H123");
    // Two digits are a minimum: 123 stays whole, and a minus sign comes on top of the padding.
    look.HeadId = -5;
    EXPECT_EQ(look.Portrait(), "S02_C05_H-05");
}

}  // namespace
}  // namespace BattleLogic
