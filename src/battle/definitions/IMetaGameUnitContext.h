#pragma once
#include "base/Ptr.h"
#include <cstdint>
#include <string>
#include <string_view>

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

/// Knows the regiments of a battle by id; for an unknown one it gives a context that says nothing.
class IMetaGameUnitCollection {
public:
    virtual ~IMetaGameUnitCollection() = default;
    virtual Ptr<const IMetaGameUnitContext> GetMetaGameUnitContextForPlayer(std::string_view regimentId) const = 0;
    virtual Ptr<const IMetaGameUnitContext> GetMetaGameUnitContextForEnemy(std::string_view regimentId) const = 0;
};

}  // namespace BattleLogic
