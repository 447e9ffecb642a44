#pragma once
#include "engine/content/SettingsAsset.h"
#include "foundation/logging/loggerTags.h"

namespace Diza {

/// The colour of one tag's lines, and the levels at which they are shown.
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

/// The settings of a category's tags. To update them without losing authored values: mark all as invalid, add each
/// current tag, then remove those that are still invalid.
struct LoggerCategory {
    std::string CategoryName;
    std::vector<TagSettings> TagSettingsEntries;
    bool IsStillValid = true;

    /// Adds a new tag. An existing one keeps its settings and is marked as valid.
    void AddTag(const TagSettings& newTag);
    void RemoveInvalids();

    FIELDS(CategoryName, TagSettingsEntries, IsStillValid)
};

/// What the sinks of the core logger show.
class LoggerSettingsSO : public engine::SettingsAsset {
public:
    static constexpr std::string_view ResourcePath = "VantaroCore/Settings/Logger/LoggerSettings";

    LoggerCategory NewCategory;  // a draft for editing tools; no sink reads it
    std::vector<LoggerCategory> LoggerCategories;
    bool LogTime = false;

    /// The packaged settings; null when they are missing.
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
