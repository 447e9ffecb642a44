#pragma once
#include "engine/content/SettingsAsset.h"
#include "foundation/logging/loggerTags.h"

namespace Diza {

/// How the lines of one tag show: their colour, and which levels do at all.
struct TagSettings {
    std::string TagName;       // "Debug" of Davorudad_Debug
    std::string CategoryName;  // "Davorudad"
    std::optional<LoggerTag> Tag;
    base::Color Color;
    bool Verbose = false;
    bool Log = false;
    bool Info = false;
    bool Warning = false;
    bool Error = false;
    bool Exception = false;
    bool IsStillValid = true;

    TagSettings() = default;
    TagSettings(std::string tagName, std::string categoryName, const base::Color& color, bool verbose, bool log,
                bool info, bool warning, bool error, bool exception);

    FIELDS(TagName, CategoryName, Color, Verbose, Log, Info, Warning, Error, Exception, IsStillValid)
};

/// To bring a category up to date without losing what was authored: clear all marks of validity, add each tag that
/// there is now, then remove the invalid ones.
struct LoggerCategory {
    std::string CategoryName;
    std::vector<TagSettings> TagSettingsEntries;
    bool IsStillValid = true;

    /// Only confirms a tag that is there.
    void AddTag(const TagSettings& newTag);
    void RemoveInvalids();

    FIELDS(CategoryName, TagSettingsEntries, IsStillValid)
};

/// What the sinks of the core logger show.
class LoggerSettingsSO : public engine::SettingsAsset {
public:
    static constexpr std::string_view ResourcePath = "VantaroCore/Settings/Logger/LoggerSettings";

    LoggerCategory NewCategory;  // an editor's scratch; no sink reads it
    std::vector<LoggerCategory> LoggerCategories;
    bool LogTime = false;

    /// The packaged settings; none when they are missing.
    static Ref<LoggerSettingsSO> Instance();

    FIELDS(NewCategory, LoggerCategories, LogTime)
};

class CoreLoggerSettings final : public LoggerSettingsSO {
public:
    FIELDS_OF(LoggerSettingsSO)
};

/// Finds the settings of a tag by its name, "Davorudad_Debug".
class TagTable {
public:
    TagTable() = default;
    /// Two entries of one name are an error.
    explicit TagTable(const std::vector<LoggerCategory>& categories);

    const TagSettings* Find(const LoggerTag& tag) const { return _tags.Find(tag.Name()); }

private:
    OrderedMap<std::string, TagSettings> _tags;
};

class CoreLoggerTessanHelpers {
public:
    static Color GetDefaultColor();
    /// Without blanks, a digit at the start, and the characters , _ % # @ ! - + . $ ;
    static std::string RemoveSpecialChars(std::string_view str);
};

}  // namespace Diza
