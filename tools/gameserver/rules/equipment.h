#pragma once

namespace gameserver {

inline constexpr const char* Rarities[] = {"base", "common",    "uncommon", "rare",
                                           "epic", "legendary", "mythical", "sacred"};
inline constexpr int RarityCount = 8;
inline constexpr int LevelsPerRarity = 3;
inline constexpr int EquipmentLevels = LevelsPerRarity * RarityCount;

/// A victory pays this many materials of one rarity.
inline constexpr int FewestMaterials = 3;
inline constexpr int MostMaterials = 5;
/// How many rarities, from the lowest, a player may find after this many battles of the story.
constexpr int FoundRarities(int storyBattles) {
    constexpr int battlesPerRarity = 12;
    const int found = 1 + storyBattles / battlesPerRarity;
    return found < RarityCount ? found : RarityCount;
}

}  // namespace gameserver
