/*
 * Merges the authored text files of each language into one sorted JSON file per language.
 * ReadLanguage gathers a folder and refuses contradictions, JoinTexts fills the gaps from English,
 * and ToJson makes the text that is written.
 */
#include "pack/texts.h"
#include "base/text.h"
#include "engine/json/Json.h"
#include "pack/folders.h"
#include <map>

namespace fs = std::filesystem;

namespace pack {
namespace {

constexpr std::string_view JoinedPrefix = "Localization.";

struct AuthoredText {
    std::string text;
    fs::path file;
};
using Language = std::map<std::string, AuthoredText>;

Language ReadLanguage(const fs::path& folder) {
    Language language;
    for (const fs::path& file : FilesBelow(folder)) {
        if (file.extension() != ".json") continue;
        const engine::JsonDocument document(ReadWhole(file), file.string());
        for (const auto& [key, value] : document.Root().Members()) {
            // emplace keeps the first text. "Play" and "play" are one key, which is accepted as
            // long as both have the same text.
            const auto [known, isNew] =
                language.emplace(base::ToLower(key), AuthoredText{std::string(value.Text()), file});
            if (!isNew && known->second.text != value.Text())
                value.Fail("this key has another text in " + known->second.file.string());
        }
    }
    return language;
}

std::string ToJson(const Language& language) {
    std::string json = "{";
    for (const auto& [key, authored] : language) {
        // A size above 1 means that an entry already follows the brace.
        json += json.size() > 1 ? ",\n" : "\n";
        engine::Json::AppendText(json, key);
        json += ':';
        engine::Json::AppendText(json, authored.text);
    }
    return json + "\n}\n";
}

}  // namespace

size_t JoinTexts(const fs::path& content) {
    const fs::path texts = content / "texts", resources = content / "resources";
    // English is there from the start, so at() below finds it even without a folder of texts.
    std::map<std::string, Language> languages{{"en", {}}};
    if (fs::is_directory(texts))
        for (const auto& entry : fs::directory_iterator(texts))
            if (entry.is_directory()) languages[entry.path().filename()] = ReadLanguage(entry.path());

    const Language english = languages.at("en");
    std::set<fs::path> joined;
    for (auto& [code, language] : languages) {
        // insert leaves existing keys alone, so only the missing ones come from English.
        language.insert(english.begin(), english.end());
        const fs::path file = resources / (std::string(JoinedPrefix) + code + ".txt");
        WriteIfChanged(file, ToJson(language));
        joined.insert(file);
    }
    // Removes the files of languages whose folder is gone. The resources folder exists by now,
    // because at least the English file belongs there.
    for (const auto& entry : fs::directory_iterator(resources))
        if (entry.path().filename().string().starts_with(JoinedPrefix) && entry.path().extension() == ".txt" &&
            !joined.contains(entry.path()))
            fs::remove(entry.path());
    return english.size();
}

}  // namespace pack
