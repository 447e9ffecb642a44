#include "foundation/StringUtils.h"

#include "foundation/CryptoUtility.h"
#include "foundation/Fixture.h"

namespace Diza {
namespace {

using StringUtilsTest = FoundationTest;

TEST_F(StringUtilsTest, ATextThatDoesNotFitIsGivenBackWithAWarning) {
    EXPECT_EQ(StringUtils::SafeFormat("{0} of {1}", 3, "five"), "3 of five");
    EXPECT_EQ(StringUtils::SafeFormat("{0} as it is"), "{0} as it is");
    EXPECT_EQ(StringUtils::SafeFormat("", 1), "");
    EXPECT_EQ(TakeLines(), std::vector<std::string>{});
    EXPECT_EQ(StringUtils::SafeFormat("Value {1}", 1), "Value {1}");
    EXPECT_EQ(TakeLines(), std::vector<std::string>{"Exception while format msg 'Value {1}'"});
}

TEST_F(StringUtilsTest, SpansOfTime) {
    const struct {
        int seconds;
        const char* countdown;
        const char* coarse;
        const char* ago;
    } cases[] = {
        {0, "", "TimeDisplay_Minutes(0)", "battlelog_listitem_new"},
        {1, "TimeDisplay_Seconds(1)", "TimeDisplay_Minutes(1)", "timedisplay_minutes_ago(1)"},
        {60, "TimeDisplay_Minutes(1)", "TimeDisplay_Minutes(1)", "timedisplay_minutes_ago(1)"},
        {61, "TimeDisplay_Minutes(1) TimeDisplay_Seconds(1)", "TimeDisplay_Minutes(2)", "timedisplay_minutes_ago(2)"},
        {3541, "TimeDisplay_Minutes(59) TimeDisplay_Seconds(1)", "TimeDisplay_Hours(1)", "timedisplay_hours_ago(1)"},
        {3600, "TimeDisplay_Hours(1)", "TimeDisplay_Hours(1)", "timedisplay_hours_ago(1)"},
        {3661, "TimeDisplay_Hours(1) TimeDisplay_Minutes(1) TimeDisplay_Seconds(1)", "TimeDisplay_HoursMinutes(1,2)",
         "timedisplay_hours_ago(1)"},
        {86401, "TimeDisplay_Hours(24) TimeDisplay_Seconds(1)", "TimeDisplay_Day(1)", "timedisplay_days_ago(1)"},
        {90000, "TimeDisplay_Hours(25)", "TimeDisplay_DayHours(1,1)", "timedisplay_days_ago(1)"},
        {-100, "", "TimeDisplay_Minutes(0)", "battlelog_listitem_new"},
    };
    for (const auto& [seconds, countdown, coarse, ago] : cases) {
        EXPECT_EQ(StringUtils::TransformSecondsIntoTimeString(seconds), countdown) << seconds;
        EXPECT_EQ(StringUtils::TransformSecondsIntoTimeString2(seconds), coarse) << seconds;
        EXPECT_EQ(StringUtils::GetEventLogFormatTime(seconds), ago) << seconds;
    }
    EXPECT_EQ(StringUtils::TransformSecondsIntoShortTimeString(59), "TimeDisplay_Short_MinutesSeconds(0,59)");
    EXPECT_EQ(StringUtils::TransformSecondsIntoShortTimeString(3660),
              "TimeDisplay_Short_HoursPrefix(1)TimeDisplay_Short_MinutesSeconds(1,0)");
    EXPECT_EQ(StringUtils::GetEventLogInvasionFormatTime(3600, "Invaded"), "Invaded(timedisplay_hoursminutes(1,0))");
    EXPECT_EQ(StringUtils::GetEventLogInvasionFormatTime(0, "Invaded"), "battlelog_listitem_new");
    EXPECT_EQ(StringUtils::TransformSecondsIntoTimeString2(INT32_MAX), "TimeDisplay_DayHours(24855,3)");
}

TEST_F(StringUtilsTest, PiecesOfScreens) {
    EXPECT_EQ(StringUtils::FormatRegimentXpForProgressBar(5, 80, true), "ConsumablePopup_ProgressBar_XP(5,80)");
    EXPECT_EQ(StringUtils::FormatRegimentXpForProgressBar(5, 80, false, {"00A014"}),
              "ConsumablePopup_ProgressBar_XP([00A014]5[-],XP_Bar_Max_XP)");
    EXPECT_EQ(StringUtils::ArmyScoreToString(1'000'000), "1000000 ");
    EXPECT_EQ(StringUtils::ArmyScoreToString(2'500'500), "2500 ArmyScore_Abbreviation_K");
    EXPECT_EQ(StringUtils::ArmyScoreToString(2'501'500), "2502 ArmyScore_Abbreviation_K");
    EXPECT_EQ(StringUtils::AddColorToString(Color::FromBytes(0, 160, 20, 7), "{x}"), "[00A014]{x}[-]");
    EXPECT_EQ(StringUtils::CalculateSpeciesClassHash(3, 12), "S03_C12");
    EXPECT_EQ(StringUtils::CalculateSpeciesClassHash(3, 12, 0, 107), "S03_C12_H00_A107");
    EXPECT_EQ(StringUtils::CullDanglingComma("a, b,", 2), "a, b");
    EXPECT_EQ(StringUtils::CullDanglingComma("a,", 0), "a,");
    EXPECT_EQ(StringUtils::CullDanglingComma("bä", 1), "b");
    EXPECT_EQ(StringUtils::CullDanglingComma("", 1), "");
}

TEST_F(StringUtilsTest, ConfigurationTextsBecomeValues) {
    EXPECT_EQ(StringUtils::StringToUnitType("Guardian"), UnitType::Guardian);
    EXPECT_EQ(StringUtils::StringToUnitType("all"), UnitType::All);
    EXPECT_EQ(StringUtils::StringToRewardType("consumable"), RewardType::Potion);
    EXPECT_EQ(StringUtils::StringToRewardType("BanditSpot"), RewardType::None);
    EXPECT_EQ(StringUtils::StringToRewardType(""), RewardType::None);
    EXPECT_EQ(StringUtils::StringToRegimentUpgradeType("GenericAbility"), RegimentUpgradeType::Ability);
    EXPECT_EQ(StringUtils::StringToSlotType("Relic"), ItemSlot::Relic);
    EXPECT_EQ(StringUtils::StringToUnitRangeType("melee"), UnitRangeType::Melee);
    EXPECT_EQ(StringUtils::StringToMissionLoadingType("userStateInvasion"), MissionLoadingType::UserStateInvasion);
    EXPECT_TRUE(StringUtils::StringToBool("T"));
    EXPECT_EQ(StringUtils::StringToRewardPreviewType("itemOrUpgrade"), RewardPreviewType::ItemOrTrainingCard);
    EXPECT_EQ(StringUtils::StringToLoadingScreenType("surrender"), LoadingScreenType::BattleSurrender);
    EXPECT_EQ(TakeLines(), std::vector<std::string>{});

    EXPECT_EQ(StringUtils::StringToSlotType("hat"), ItemSlot::None);
    EXPECT_EQ(StringUtils::StringToUnitRangeType("far"), UnitRangeType::None);
    EXPECT_FALSE(StringUtils::StringToBool("yes"));
    EXPECT_EQ(TakeLines(), (std::vector<std::string>{
                               "StringUtils.StringToSlotType = Unknown slot type:  hat",
                               "StringUtils.StringToUnitRangeType - This is not a valid unit range type: \"far\"",
                               "StringUtils.StringToBool - This isn't a boolean value: yes"}));
    EXPECT_THROW(StringUtils::StringToLoadingScreenType("Win"), GameError);
    EXPECT_THROW(StringUtils::StringToRewardPreviewType("itemorupgrade"), GameError);

    EXPECT_EQ(StringExtension::ToEnum("Mage", UnitType::None), UnitType::Mage);
    for (const char* text : {"mage", "5", "Mage, Pike", ""})
        EXPECT_EQ(StringExtension::ToEnum(text, UnitType::Boss), UnitType::Boss) << text;
}

TEST_F(StringUtilsTest, StatsShowTheirSignAndUnit) {
    const struct {
        StatType type;
        float value;
        const char* plain;
        const char* withSign;
    } cases[] = {
        {StatType::CriticalChance, 0.15f, "15%", "+ 15%"},
        {StatType::Decimate, -0.2f, "-20%", "- 20%"},
        {StatType::LightningJumpChance, 0, "%", "0%"},
        {StatType::Armor, -3, "-3", "- 3"},
        {StatType::Armor, 12, "12", "+ 12"},
        {StatType::Armor, 0, "", "0"},
    };
    for (const auto& [type, value, plain, withSign] : cases) {
        EXPECT_EQ(ItemStatUtils::FormatValue(type, value, false), plain);
        EXPECT_EQ(ItemStatUtils::FormatValue(type, value, true), withSign);
    }
}

TEST(CryptoUtilityTest, MakesDigests) {
    EXPECT_EQ(CryptoUtility::GetMD5String(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(CryptoUtility::GetMD5String("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(CryptoUtility::GetMD5Chars("")[0], 'd');
    EXPECT_EQ(CryptoUtility::HexCharToHexInt('c') + CryptoUtility::HexCharToHexInt('C'), 24);
    EXPECT_EQ(CryptoUtility::HexCharToHexInt('g'), -1);
}

}  // namespace
}  // namespace Diza
