#pragma once
#include "base/Color.h"
#include "base/Value.h"
#include "foundation/enumerations.h"

namespace Diza {

/// Formats texts for players, and parses the words that the configuration uses. Any thread.
class StringUtils {
public:
    /// "{0}" is the first argument, "{1:0.0}" the second by a number format. Never fails: a text that doesn't fit its
    /// arguments is given back as it is, with a warning. Without arguments braces stay as they are.
    static std::string SafeFormat(std::string_view format, const Value::List& args);
    template <class... Args>
    static std::string SafeFormat(std::string_view format, const Args&... args) {
        return SafeFormat(format, Value::List{Value(args)...});
    }

    static std::string GetLocalizedString(std::string_view key);
    template <class... Args>
    static std::string GetLocalizedStringWithFormat(std::string_view key, const Args&... args) {
        return SafeFormat(GetLocalizedString(key), args...);
    }

    // Spans of time

    /// Hours, minutes and seconds without those that are 0; empty for 0.
    static std::string TransformSecondsIntoTimeString(int seconds);
    static std::string TransformSecondsIntoShortTimeString(int seconds);
    /// Days and hours, or hours and minutes. Minutes are rounded up.
    static std::string TransformSecondsIntoTimeString2(int seconds);
    /// How long ago something was, in its largest unit.
    static std::string GetEventLogFormatTime(int seconds);
    /// Puts the time into the placeholder of the text `baseKey`.
    static std::string GetEventLogInvasionFormatTime(int seconds, std::string_view baseKey);

    /// Splits the seconds in place. Pass minutes, hours and days as 0.
    static void SplitSeconds(int& seconds, int& minutes, int& hours);
    static void SplitSeconds(int& seconds, int& minutes, int& hours, int& days);

    // Pieces of screens

    struct FormatRegimentXpForProgressBarDisplayOptions {
        std::string CurrentXpSpecialColorRRGGBB;  // empty: the colour of the remaining text
    };
    static std::string FormatRegimentXpForProgressBar(int currentXp, int xpForNextLevel, bool hasRegimentNextRank,
                                                      const FormatRegimentXpForProgressBarDisplayOptions& options = {});
    static std::string ArmyScoreToString(double score);
    static std::string AddColorToString(const Color& color, std::string_view text);
    /// Removes a list's last character, its trailing comma, unless `objectCount` is 0.
    static std::string CullDanglingComma(std::string_view text, int objectCount);

    /// The look of a unit: "S03_C12" or "S03_C12_H00_A07".
    static std::string CalculateSpeciesClassHash(int species, int unitClass);
    static std::string CalculateSpeciesClassHash(int species, int unitClass, int headId, int armorId);

    // Parsing the configuration's words. An unknown text is logged and gives None or false; the last two throw.

    static RewardType StringToRewardType(std::string_view text);  // an empty text gives None and isn't logged
    static RegimentUpgradeType StringToRegimentUpgradeType(std::string_view text);
    static ItemSlot StringToSlotType(std::string_view text);
    static UnitType StringToUnitType(std::string_view text);
    static UnitRangeType StringToUnitRangeType(std::string_view text);
    static MissionLoadingType StringToMissionLoadingType(std::string_view text);
    static bool StringToBool(std::string_view text);
    static RewardPreviewType StringToRewardPreviewType(std::string_view rewardType);
    static LoadingScreenType StringToLoadingScreenType(std::string_view text);
};

class StringExtension {
public:
    static std::string ToInvariantString(int value) { return std::to_string(value); }
    /// The value of exactly this name, or the default.
    template <class TEnum>
    static TEnum ToEnum(std::string_view text, TEnum defaultValue) {
        Parse(text, defaultValue);
        return defaultValue;
    }
};

class ItemStatUtils {
public:
    static constexpr StatType StatsWithPercentageValues[] = {StatType::Decimate, StatType::CriticalChance,
                                                             StatType::LightningJumpChance};
    static bool IsPercentageStat(StatType type);
    /// A percentage comes as a fraction: 0.15 gives "15%", with a sign "+ 15%".
    static std::string FormatValue(StatType type, float value, bool showSigned);
};

}  // namespace Diza
