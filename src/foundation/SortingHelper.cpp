#include "foundation/SortingHelper.h"

#include "base/text.h"
#include "foundation/StringUtils.h"

namespace Diza {

namespace {

/// The letter below an accent: U+00C0 to U+017F in order, '?' where a sign is none.
constexpr std::string_view plainLetters = "aaaaaaaceeeeiiiidnooooo?ouuuuytsaaaaaaaceeeeiiiidnooooo?ouuuuyty"
                                          "aaaaaaccccccccddddeeeeeeeeeegggggggghhhhiiiiiiiiiiiijjkkklllllll"
                                          "lllnnnnnnnnnoooooooorrrrrrssssssssttttttuuuuuuuuuuuuwwyyyzzzzzzs";

char32_t Letter(char32_t character) {
    const size_t place = character - 0xC0;
    if (character >= 0xC0 && place < plainLetters.size() && plainLetters[place] != '?')
        return static_cast<char32_t>(plainLetters[place]);
    return ToLower(character);
}

/// Signs stand before digits, and digits before letters.
int Rank(char32_t letter) {
    if (letter >= '0' && letter <= '9') return 1;
    return (letter >= 'a' && letter <= 'z') || letter > 0x7F ? 2 : 0;
}

}  // namespace

int SortingHelper::Compare(std::string_view a, std::string_view b) {
    const std::u32string left = ToCharacters(a), right = ToCharacters(b);
    int accents = 0, capitals = 0;  // count only where all letters are the same
    for (size_t at = 0; at < std::min(left.size(), right.size()); ++at) {
        const char32_t one = Letter(left[at]), other = Letter(right[at]);
        if (one != other) return std::pair(Rank(one), one) < std::pair(Rank(other), other) ? -1 : 1;
        const char32_t small = ToLower(left[at]), otherSmall = ToLower(right[at]);
        if (accents == 0 && small != otherSmall) accents = small < otherSmall ? -1 : 1;
        if (capitals == 0 && left[at] != right[at]) capitals = left[at] == small ? -1 : 1;
    }
    if (left.size() != right.size()) return left.size() < right.size() ? -1 : 1;
    return accents ? accents : capitals;
}

std::string SortingHelper::Localized(std::string_view key) { return StringUtils::GetLocalizedString(key); }

std::vector<size_t> SortingHelper::Order(const std::vector<Key>& keys) {
    std::vector<size_t> order(keys.size());
    for (size_t place = 0; place < order.size(); ++place) order[place] = place;
    StableSort(order, [&](size_t a, size_t b) {
        if (keys[a].level != keys[b].level) return keys[a].level < keys[b].level;
        return Compare(keys[a].text, keys[b].text) < 0;
    });
    return order;
}

}  // namespace Diza
