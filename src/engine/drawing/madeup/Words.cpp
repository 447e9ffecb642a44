#include "engine/drawing/madeup/Words.h"
#include "base/text.h"

namespace engine {

// Stores the words in lower case with an underscore on both sides of each, so that Has can find
// whole words by a plain text search.
Words::Words(std::string_view name) : _joined("_") {
    unsigned char last = '_';
    for (const unsigned char letter : name) {
        const bool begins = !std::isalnum(letter) || (std::isupper(letter) && std::islower(last)) ||
                            !std::isdigit(letter) != !std::isdigit(last);
        // A capital begins a word only after a small letter: "FXHit2" becomes "_fxhit_2_". The
        // check of the last character prevents double underscores.
        if (begins && _joined.back() != '_') _joined += '_';
        if (std::isalnum(letter)) _joined += static_cast<char>(std::tolower(letter));
        last = letter;
    }
    if (_joined.back() != '_') _joined += '_';
}

bool Words::Has(std::initializer_list<std::string_view> any) const {
    return std::ranges::any_of(any, [this](std::string_view word) {
        const std::string wanted = '_' + std::string(word);
        return Contains(_joined, wanted + '_') || Contains(_joined, wanted + "s_");
    });
}

}  // namespace engine
