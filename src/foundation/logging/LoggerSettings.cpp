#include "foundation/logging/LoggerSettings.h"

#include "engine/Player.h"
#include "engine/content/Resources.h"
#include "foundation/Foundation.h"

namespace Diza {

TagSettings::TagSettings(std::string tagName, std::string categoryName, const base::Color& color, bool verbose,
                         bool log, bool info, bool warning, bool error, bool exception)
    : TagName(std::move(tagName)),
      CategoryName(std::move(categoryName)),
      Color(color),
      Verbose(verbose),
      Log(log),
      Info(info),
      Warning(warning),
      Error(error),
      Exception(exception) {}

void LoggerCategory::AddTag(const TagSettings& newTag) {
    for (TagSettings& entry : TagSettingsEntries) {
        if (entry.TagName != newTag.TagName) continue;
        entry.IsStillValid = true;
        return;
    }
    TagSettings added = newTag;
    added.CategoryName = CategoryName;
    added.Tag.reset();
    added.IsStillValid = true;
    TagSettingsEntries.push_back(std::move(added));
}

void LoggerCategory::RemoveInvalids() {
    std::erase_if(TagSettingsEntries, [](const TagSettings& entry) { return !entry.IsStillValid; });
}

Ref<LoggerSettingsSO> LoggerSettingsSO::Instance() {
    struct Shared {
        std::mutex lock;
        Ref<LoggerSettingsSO> settings;
    };
    auto& shared = Foundation::Current().Part<Shared>();
    const std::lock_guard guard(shared.lock);
    if (!shared.settings && Foundation::IsMainThread() && engine::Player::Exists())
        shared.settings = engine::Resources::Load<LoggerSettingsSO>(ResourcePath);
    return shared.settings;
}

TagTable::TagTable(const std::vector<LoggerCategory>& categories) {
    for (const LoggerCategory& category : categories)
        for (const TagSettings& entry : category.TagSettingsEntries)
            _tags.Add(category.CategoryName + "_" + entry.TagName, entry);
}

Color CoreLoggerTessanHelpers::GetDefaultColor() { return Color::FromPacked(0xB2B2B2FF); }

std::string CoreLoggerTessanHelpers::RemoveSpecialChars(std::string_view str) {
    std::string text;
    for (size_t at = 0; at < str.size(); ++at) {
        const bool isFirstDigit = at == 0 && str[at] >= '0' && str[at] <= '9';
        if (!isFirstDigit && std::string_view(" \t\r\n\v\f,_%#@!-+.$;").find(str[at]) == std::string_view::npos)
            text += str[at];
    }
    return text;
}

}  // namespace Diza
