#include "frame/naming/MetaGameConstants.h"
#include "frame/naming/nameBuilding.h"

namespace Diza::NamingConventions::MetaGameConstants {

int GetRarityIndex(std::string_view rarity) {
    constexpr std::pair<std::string_view, int> indexes[] = {
        {"Uncommon", 1}, {"Rare", 2}, {"Epic", 3}, {"Legendary", 4}};
    const auto* row = FindPair(indexes, rarity);
    return row ? row->second : 0;
}

}  // namespace Diza::NamingConventions::MetaGameConstants
