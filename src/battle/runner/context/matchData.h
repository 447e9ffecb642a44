#pragma once

#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "base/namespaces.h"

// The data that a battle between two clients would exchange. No server offers such battles yet.
namespace BattleLogic {
struct NewParsedUserRegiment;
}

namespace Diza {

/// Times are in seconds; -1 means no limit.
struct BattleConfiguration {
    void LoadFromConfig(std::optional<int> battlePreparationTime, std::optional<int> battleTurnTime) {
        PreparationTime = battlePreparationTime.value_or(-1);
        TurnTime = battleTurnTime.value_or(-1);
    }

    int PreparationTime = -1;
    int TurnTime = -1;
};

/// One action of a remote side, in a provisional format.
struct BattleOperation {
    void Pack() { packedOperation = 0x04010A05; }
    void Unpack() {}
    int GetUnitIndex() const { return 0; }
    int GetActionType() const { return 0; }
    OrderedMap<std::string, int> GetParameters() const { return {{"x", 1}, {"y", 0}}; }

    int32_t packedOperation = 0;
};

struct MatchUtils {
    struct Item {
        std::string itemId;
        int level = 0;
    };

    /// Returns one line of JSON, in which each regiment is named after its key.
    static std::string GetMatchData(const std::string& userId, const std::string& enemyId, const std::string& map,
                                    const std::string& matchId,
                                    const OrderedMap<std::string, BattleLogic::NewParsedUserRegiment>& enemyRegiments,
                                    const OrderedMap<std::string, Item>& enemyItems);
};

}  // namespace Diza
