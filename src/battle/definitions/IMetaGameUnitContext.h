#pragma once
#include <cstdint>
#include <string>

namespace BattleLogic {

/// What the screens of a battle show of a regiment's life outside of it.
struct IMetaGameUnitContext {
    int XP = 0;
    int CurrentLevelMaxXP = 0;
    int Level = 0;
    bool IsRecovering = false;
    bool HasNextRank = false;
    int StarLevel = 0;
    int SortId = 0;
    std::string FactionIcon;  // a sprite, on enemy regiments
    int FullStackSize = 0;    // once it has recovered
    double RegimentScore = 0;
    bool OnExpedition = false;
    int64_t AvailableInRaidAt = 0;  // Unix seconds
    std::string I18nTitle;          // a text key
    bool IsRaidBoss = false;
};

}  // namespace BattleLogic
