#pragma once
#include "base/Ptr.h"
#include <cstdint>
#include <string>
#include <string_view>

namespace BattleLogic {

/// The meta-game data of a regiment that the screens of a battle show.
struct IMetaGameUnitContext {
    int XP = 0;
    int CurrentLevelMaxXP = 0;
    int Level = 0;
    bool IsRecovering = false;
    bool HasNextRank = false;
    int StarLevel = 0;
    int SortId = 0;
    std::string FactionIcon;  // name of a sprite; only for enemy regiments
    int FullStackSize = 0;    // after full recovery
    double RegimentScore = 0;
    bool OnExpedition = false;
    int64_t AvailableInRaidAt = 0;  // in Unix seconds
    std::string I18nTitle;          // a text key
    bool IsRaidBoss = false;
};

/// Looks up the regiments of a battle by id. Returns an empty context for an unknown one.
class IMetaGameUnitCollection {
public:
    virtual ~IMetaGameUnitCollection() = default;
    virtual Ptr<const IMetaGameUnitContext> GetMetaGameUnitContextForPlayer(std::string_view regimentId) const = 0;
    virtual Ptr<const IMetaGameUnitContext> GetMetaGameUnitContextForEnemy(std::string_view regimentId) const = 0;
};

}  // namespace BattleLogic
