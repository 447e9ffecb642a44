#pragma once
#include "base/fields.h"
#include "model/state/worldRecords.h"

namespace Diza {

/// The player's progress on the world map.
struct ParsedWorldConfig {
    Ptr<ParsedPVSEBattleMode> pvseBattleMode;
    std::vector<Ptr<ParsedPlayableShire>> shires;
    OrderedMap<std::string, Ptr<ParsedMissionTypeMetaData>> missionTypeMetaData;
    std::vector<std::string> provinces;
    std::vector<std::string> nextProvinces;
    std::string lastWonShire;
    OrderedMap<std::string, Ptr<ParsedStrongholdDetail>> strongholdDetails;

    FIELDS(pvseBattleMode, shires, missionTypeMetaData, provinces, nextProvinces, lastWonShire, strongholdDetails)

    /// Returns null for a shire that the player hasn't uncovered.
    Ptr<ParsedPlayableShire> GetShire(std::string_view id) const {
        for (const auto& shire : shires)
            if (shire->id == id) return shire;
        return nullptr;
    }
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedWorldConfig>();
