#pragma once
#include "base/OrderedMap.h"

namespace engine {

/// The texts that layouts refer to by key: the English ones of content/texts/en/, and their translations. A part of the
/// player.
class FixedTexts {
public:
    static FixedTexts& Current();
    FixedTexts();

    /// Looks a key up in the game's texts, in the player's language. Returns nothing for an unknown key, and before the
    /// texts are loaded. Set at start-up.
    using Translator = std::optional<std::string> (*)(const std::string& key);
    static void SetTranslator(Translator translator);
    /// Returns the translation of a text, or the English text if there is none.
    static std::string Shown(const std::string& key);

    bool Has(std::string_view key) const;
    /// Returns the key itself if it has no text.
    std::string English(std::string_view key) const;
    std::vector<std::string_view> Keys() const;

private:
    OrderedMap<std::string, std::string> _english;  // keys in lower case
};

}  // namespace engine
