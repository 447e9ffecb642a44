#pragma once
#include "base/fields.h"

namespace Diza {

enum class MetaCounter {
    BrigandGoldMedal,
    GrubakWin,
    TrutWin,
    TwoSkullWin,
    DrakhaBossWin,
    GozuraBossWin,
    AllianceRaidsCompleted,
    Max
};
ENUM_NAMES(MetaCounter, BrigandGoldMedal, GrubakWin, TrutWin, TwoSkullWin, DrakhaBossWin, GozuraBossWin,
           AllianceRaidsCompleted, Max)

struct ParsedBattleData {
    int win = 0;
    int lose = 0;
    int surrender = 0;

    FIELDS(win, lose, surrender)
};

/// The server's counters for a player.
struct ParsedMetaData {
    int lastLogin = 0;
    int lastUpdate = 0;
    OrderedMap<std::string, Ptr<ParsedBattleData>> battleCount;  // by kind of battle
    OrderedMap<std::string, int> counters;

    FIELDS(lastLogin, lastUpdate, battleCount, counters)

    // For a kind of battle that was never fought, these return a record whose counts are all 0.
    Ptr<ParsedBattleData> PVE() const { return Battles("PVE"); }
    Ptr<ParsedBattleData> PVP() const { return Battles("PVP"); }
    Ptr<ParsedBattleData> Bandits() const { return Battles("Bandits"); }
    Ptr<ParsedBattleData> C01() const { return Battles("C01"); }

    /// Returns -1 for a counter that the server hasn't sent.
    int GetMetaCounterValue(MetaCounter counter) const;
    /// Returns an empty text for MetaCounter::Max.
    static std::string_view GetMetaCounterKey(MetaCounter counter);

private:
    Ptr<ParsedBattleData> Battles(std::string_view kind) const;
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedMetaData>();
