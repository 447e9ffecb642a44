#pragma once
#include "base/OrderedMap.h"

namespace engine {

/// The texts that layouts name by key: the English ones of content/texts/en/, and the way to the player's language. A
/// part of the player.
class FixedTexts {
public:
    static FixedTexts& Current();
    FixedTexts();

    /// The game's own table of texts; it gives none for a key that it lacks, as before it is loaded. Set at start-up.
    using Translator = std::optional<std::string> (*)(const std::string& key);
    static void SetTranslator(Translator translator);
    /// In the player's language, else in English.
    static std::string Shown(const std::string& key);

    bool Has(std::string_view key) const;
    /// The key itself when it has no text.
    std::string English(std::string_view key) const;
    std::vector<std::string_view> Keys() const;

private:
    OrderedMap<std::string, std::string> _english;  // keys in small letters
};

}  // namespace engine
