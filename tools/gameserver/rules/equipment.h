#pragma once

namespace gameserver {

inline constexpr const char* Rarities[] = {"base", "common",    "uncommon", "rare",
                                           "epic", "legendary", "mythical", "sacred"};
inline constexpr int RarityCount = 8;
inline constexpr int LevelsPerRarity = 3;
inline constexpr int EquipmentLevels = LevelsPerRarity * RarityCount;

}  // namespace gameserver
