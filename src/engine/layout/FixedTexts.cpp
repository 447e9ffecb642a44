/*
 * Loads the English texts of the package in the constructor and answers lookups without regard to
 * case. The static lookup asks the translator first, if one has been set, and falls back to the
 * English text, which for an unknown key is the key itself.
 */
#include "engine/layout/FixedTexts.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/json/Json.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"

namespace engine {
namespace {

FixedTexts::Translator theTranslator = nullptr;

}  // namespace

FixedTexts& FixedTexts::Current() { return Player::Current().Part<FixedTexts>(); }

FixedTexts::FixedTexts() {
    // With an error code, a missing folder gives an empty iterator instead of an exception, and
    // the map stays empty.
    std::error_code noFolder;
    for (const auto& entry : std::filesystem::directory_iterator(Folders::Packaged() + "/texts/en", noFolder)) {
        if (entry.path().extension() != ".json") continue;
        const JsonDocument file(ReadFile(entry.path()).value_or(""), entry.path().string());
        for (const auto& [key, text] : file.Root().Members()) _english[ToLower(key)] = text.Text();
    }
}

void FixedTexts::SetTranslator(Translator translator) { theTranslator = translator; }

std::string FixedTexts::Shown(const std::string& key) {
    const std::optional<std::string> translated = theTranslator ? theTranslator(key) : std::nullopt;
    return translated ? *translated : Current().English(key);
}

bool FixedTexts::Has(std::string_view key) const { return _english.Find(ToLower(key)) != nullptr; }

std::string FixedTexts::English(std::string_view key) const {
    const std::string* text = _english.Find(ToLower(key));
    return text ? *text : std::string(key);
}

// The views point into _english and are valid as long as its entries stay.
std::vector<std::string_view> FixedTexts::Keys() const {
    std::vector<std::string_view> keys;
    for (const auto& [key, text] : _english) keys.push_back(key);
    return keys;
}

}  // namespace engine
