#include "foundation/StringUtils.h"

#include "base/format.h"
#include "base/numbers.h"
#include "base/text.h"
#include "foundation/Foundation.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

namespace {

struct TimeParts {
    int days = 0;
    int hours = 0;
    int minutes = 0;
};

/// Splits the seconds into days, hours and minutes, rounded up to a whole minute.
TimeParts InMinutes(int seconds) {
    int left = std::min(seconds, INT32_MAX - 59) + 59;
    TimeParts parts;
    StringUtils::SplitSeconds(left, parts.minutes, parts.hours, parts.days);
    return parts;
}

template <class E>
struct Meaning {
    std::string_view text;
    E value;
};

template <class E, size_t N>
std::optional<E> Find(const Meaning<E> (&meanings)[N], std::string_view text) {
    for (const auto& meaning : meanings)
        if (meaning.text == text) return meaning.value;
    return std::nullopt;
}

/// Looks the text up, ignoring case. An unknown text is logged as a warning and gives `unknown`.
template <class E, size_t N>
E Read(const Meaning<E> (&meanings)[N], std::string_view text, E unknown, std::string_view warning) {
    const auto found = Find(meanings, ToLower(text));
    if (!found) DebugLog::Warning(warning, text);
    return found.value_or(unknown);
}

std::string TwoDigits(int number) { return PadLeft(std::to_string(number), 2, '0'); }

}  // namespace

std::string StringUtils::SafeFormat(std::string_view format, const Value::List& args) {
    if (format.empty() || args.empty()) return std::string(format);
    try {
        return Format(format, args);
    } catch (const std::exception&) {
        DebugLog::SilentWarning("Exception while format msg '{0}'", format);
        return std::string(format);
    }
}

std::string StringUtils::GetLocalizedString(std::string_view key) {
    const auto& texts = Foundation::Current().texts;
    return texts ? texts->GetLocalizedString(key) : std::string(key);
}

// Spans of time

void StringUtils::SplitSeconds(int& seconds, int& minutes, int& hours) {
    if (seconds >= 3600) {
        hours = seconds / 3600;
        seconds %= 3600;
    }
    if (seconds >= 60) {
        minutes = seconds / 60;
        seconds %= 60;
    }
}

void StringUtils::SplitSeconds(int& seconds, int& minutes, int& hours, int& days) {
    SplitSeconds(seconds, minutes, hours);
    if (hours >= 24) {
        days = hours / 24;
        hours %= 24;
    }
}

std::string StringUtils::TransformSecondsIntoTimeString(int seconds) {
    int minutes = 0, hours = 0;
    SplitSeconds(seconds, minutes, hours);
    std::string text;
    const auto add = [&](int count, std::string_view key) {
        if (count > 0) text += (text.empty() ? "" : " ") + GetLocalizedStringWithFormat(key, count);
    };
    add(hours, "TimeDisplay_Hours");
    add(minutes, "TimeDisplay_Minutes");
    add(seconds, "TimeDisplay_Seconds");
    return text;
}

std::string StringUtils::TransformSecondsIntoShortTimeString(int seconds) {
    int minutes = 0, hours = 0;
    SplitSeconds(seconds, minutes, hours);
    const std::string prefix =
        hours > 0 ? GetLocalizedStringWithFormat("TimeDisplay_Short_HoursPrefix", hours) : std::string();
    return prefix + GetLocalizedStringWithFormat("TimeDisplay_Short_MinutesSeconds", minutes, seconds);
}

std::string StringUtils::TransformSecondsIntoTimeString2(int seconds) {
    const auto [days, hours, minutes] = InMinutes(seconds);
    if (days > 0 && hours > 0) return GetLocalizedStringWithFormat("TimeDisplay_DayHours", days, hours);
    if (days > 0) return GetLocalizedStringWithFormat("TimeDisplay_Day", days);
    if (hours > 0 && minutes > 0) return GetLocalizedStringWithFormat("TimeDisplay_HoursMinutes", hours, minutes);
    if (hours > 0) return GetLocalizedStringWithFormat("TimeDisplay_Hours", hours);
    return GetLocalizedStringWithFormat("TimeDisplay_Minutes", minutes);
}

std::string StringUtils::GetEventLogFormatTime(int seconds) {
    const auto [days, hours, minutes] = InMinutes(seconds);
    if (days > 0) return GetLocalizedStringWithFormat("timedisplay_days_ago", days);
    if (hours > 0) return GetLocalizedStringWithFormat("timedisplay_hours_ago", hours);
    if (minutes > 0) return GetLocalizedStringWithFormat("timedisplay_minutes_ago", minutes);
    return GetLocalizedString("battlelog_listitem_new");
}

std::string StringUtils::GetEventLogInvasionFormatTime(int seconds, std::string_view baseKey) {
    const auto [days, hours, minutes] = InMinutes(seconds);
    std::string time;
    if (days > 0)
        time = GetLocalizedStringWithFormat("timedisplay_dayhours", days, hours);
    else if (hours > 0)
        time = GetLocalizedStringWithFormat("timedisplay_hoursminutes", hours, minutes);
    else if (minutes > 0)
        time = GetLocalizedStringWithFormat("timedisplay_minutes", minutes);
    else
        return GetLocalizedString("battlelog_listitem_new");
    return GetLocalizedStringWithFormat(baseKey, time);
}

// Pieces of screens

std::string StringUtils::FormatRegimentXpForProgressBar(int currentXp, int xpForNextLevel, bool hasRegimentNextRank,
                                                        const FormatRegimentXpForProgressBarDisplayOptions& options) {
    const std::string& color = options.CurrentXpSpecialColorRRGGBB;
    const std::string current =
        color.empty() ? std::to_string(currentXp) : SafeFormat("[{0}]{1:0}[-]", color, currentXp);
    const std::string next = hasRegimentNextRank ? std::to_string(xpForNextLevel) : GetLocalizedString("XP_Bar_Max_XP");
    return GetLocalizedStringWithFormat("ConsumablePopup_ProgressBar_XP", current, next);
}

std::string StringUtils::ArmyScoreToString(double score) {
    const bool isLong = score > 1'000'000;
    const std::string suffix = isLong ? GetLocalizedString("ArmyScore_Abbreviation_K") : std::string();
    return SafeFormat("{0} {1}", RoundToInt<int64_t>(isLong ? score / 1000 : score), suffix);
}

std::string StringUtils::AddColorToString(const Color& color, std::string_view text) {
    return SafeFormat("[{0}]{1}[-]", color.ToHtmlRgb(), text);
}

std::string StringUtils::CullDanglingComma(std::string_view text, int objectCount) {
    if (objectCount < 1) return std::string(text);
    while (!text.empty() && (text.back() & 0xC0) == 0x80) text.remove_suffix(1);  // a character of several bytes
    text.remove_suffix(text.empty() ? 0 : 1);
    return std::string(text);
}

std::string StringUtils::CalculateSpeciesClassHash(int species, int unitClass) {
    return "S" + TwoDigits(species) + "_C" + TwoDigits(unitClass);
}

std::string StringUtils::CalculateSpeciesClassHash(int species, int unitClass, int headId, int armorId) {
    return CalculateSpeciesClassHash(species, unitClass) + "_H" + TwoDigits(headId) + "_A" + TwoDigits(armorId);
}

// What configuration texts mean

RewardType StringUtils::StringToRewardType(std::string_view text) {
    static constexpr Meaning<RewardType> meanings[] = {
        {"none", RewardType::None},
        {"resource", RewardType::Resource},
        {"feature", RewardType::Feature},
        {"rewardtable", RewardType::RewardTable},
        {"regiment", RewardType::Regiment},
        {"regimentupgrade", RewardType::RegimentUpgrade},
        {"item", RewardType::Item},
        {"shopitem", RewardType::ShopItem},
        {"consumable", RewardType::Potion},
        {"loginrewardplaceholder", RewardType::DailyLoginRewardPlaceholder},
        {"subscription", RewardType::Subscription},
        {"scroll", RewardType::Scroll},
        {"shopvoucher", RewardType::Voucher},
        {"forgematerial", RewardType::ForgeMaterial},
        {"banditspot", RewardType::None},
        {"invasionspot", RewardType::None},
    };
    if (text.empty()) return RewardType::None;
    return Read(meanings, text, RewardType::None, "Reward - Unknown unlock reward type: {0}");
}

RegimentUpgradeType StringUtils::StringToRegimentUpgradeType(std::string_view text) {
    static constexpr Meaning<RegimentUpgradeType> meanings[] = {
        {"stacksize", RegimentUpgradeType::GenericStack},      {"promotion", RegimentUpgradeType::Promotion},
        {"regimentstats", RegimentUpgradeType::RegimentStats}, {"ability", RegimentUpgradeType::Ability},
        {"genericability", RegimentUpgradeType::Ability},      {"xpbonus", RegimentUpgradeType::XPBonus},
        {"recoverybonus", RegimentUpgradeType::RecoveryBonus}, {"resourcebonus", RegimentUpgradeType::ResourceBonus},
    };
    return Read(meanings, text, RegimentUpgradeType::None,
                "StringUtils.StringToRegimentUpgradeType - no upgrade type for {0}");
}

ItemSlot StringUtils::StringToSlotType(std::string_view text) {
    static constexpr Meaning<ItemSlot> meanings[] = {
        {"weapon", ItemSlot::Weapon},
        {"armor", ItemSlot::Armor},
        {"banner", ItemSlot::Banner},
        {"relic", ItemSlot::Relic},
    };
    return Read(meanings, text, ItemSlot::None, "StringUtils.StringToSlotType = Unknown slot type:  {0}");
}

UnitType StringUtils::StringToUnitType(std::string_view text) {
    static constexpr Meaning<UnitType> meanings[] = {
        {"guardian", UnitType::Guardian}, {"ranged", UnitType::Ranged},
        {"warrior", UnitType::Warrior},   {"lightcavalry", UnitType::LightCavalry},
        {"mage", UnitType::Mage},         {"pike", UnitType::Pike},
        {"boss", UnitType::Boss},         {"all", UnitType::All},
    };
    return Read(meanings, text, UnitType::None, "StringUtils.StringToUnitType - No known type {0}");
}

UnitRangeType StringUtils::StringToUnitRangeType(std::string_view text) {
    static constexpr Meaning<UnitRangeType> meanings[] = {
        {"ranged", UnitRangeType::Ranged},
        {"melee", UnitRangeType::Melee},
    };
    return Read(meanings, text, UnitRangeType::None,
                "StringUtils.StringToUnitRangeType - This is not a valid unit range type: \"{0}\"");
}

MissionLoadingType StringUtils::StringToMissionLoadingType(std::string_view text) {
    static constexpr Meaning<MissionLoadingType> meanings[] = {
        {"config", MissionLoadingType::Config},
        {"userstateinvasion", MissionLoadingType::UserStateInvasion},
    };
    const auto found = Find(meanings, ToLower(text));
    if (!found)
        DebugLog::Error("StringUtils.StringToMissionLoadingType - This isn't a mission loading type: {0}", text);
    return found.value_or(MissionLoadingType::None);
}

bool StringUtils::StringToBool(std::string_view text) {
    static constexpr Meaning<bool> meanings[] = {{"true", true}, {"t", true}, {"false", false}, {"f", false}};
    return Read(meanings, text, false, "StringUtils.StringToBool - This isn't a boolean value: {0}");
}

RewardPreviewType StringUtils::StringToRewardPreviewType(std::string_view rewardType) {
    static constexpr Meaning<RewardPreviewType> meanings[] = {
        {"resource", RewardPreviewType::Resource},
        {"itemOrUpgrade", RewardPreviewType::ItemOrTrainingCard},
        {"special3starReward", RewardPreviewType::Special3starReward},
        {"specificItem", RewardPreviewType::SpecificItem},
        {"specificUpgrade", RewardPreviewType::SpecificUpgrade},
        {"lootwagon", RewardPreviewType::Loot},
        {"scroll", RewardPreviewType::Scroll},
        {"upgrade", RewardPreviewType::Upgrade},
        {"forgeMaterial", RewardPreviewType::ForgeMaterial},
        {"forgeUpgradeMaterial", RewardPreviewType::ForgeMaterialRandom},
    };
    if (const auto found = Find(meanings, rewardType)) return *found;
    throw GameError("StringUtils.StringToRewardPreviewType - This isn't a reward preview type: " +
                    std::string(rewardType));
}

LoadingScreenType StringUtils::StringToLoadingScreenType(std::string_view text) {
    static constexpr Meaning<LoadingScreenType> meanings[] = {
        {"start", LoadingScreenType::StartBattle},
        {"win", LoadingScreenType::BattleVictory},
        {"lose", LoadingScreenType::BattleDefeat},
        {"surrender", LoadingScreenType::BattleSurrender},
    };
    if (const auto found = Find(meanings, text)) return *found;
    throw GameError("StrinUtils.StringToLoadingScreenType - This isn't a valid type: " + std::string(text));
}

// ItemStatUtils

bool ItemStatUtils::IsPercentageStat(StatType type) {
    return std::ranges::find(StatsWithPercentageValues, type) != std::end(StatsWithPercentageValues);
}

std::string ItemStatUtils::FormatValue(StatType type, float value, bool showSigned) {
    if (IsPercentageStat(type)) return ToText(value, showSigned ? "+ #%;- #%;0%" : "#%");
    return ToText(value, showSigned ? "+ #;- #;0" : "#");
}

}  // namespace Diza
