#include "model/regiments/RegimentTemplate.h"

#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "model/config/armyRecords.h"

namespace Diza {

void RegimentTemplate::LoadFromConfig(const ParsedRegimentTemplate& record) {
    _id = record.id;
    _initialStats = record.initialStats ? Make<UnitStats>(*record.initialStats) : Make<UnitStats>();
    _baseClass = StringUtils::StringToUnitType(record.baseClass);
    _unitRangeType = StringUtils::StringToUnitRangeType(record.unitRangeType);
    _levels.clear();
    for (const auto& info : record.levels) {
        const RegimentTemplateLevel level{info->level, info->xp, info->artFrameId, info->artFrameRarity};
        if (!_levels.emplace(level.Level, level).second)
            DebugLog::Warning("regiment template {0} has the level {1} twice.", _id, level.Level);
    }
}

int RegimentTemplate::XpForLevel(int level) const { return HasLevel(level) ? _levels.at(level).Xp : 0; }

int RegimentTemplate::LevelForXp(int xp) const {
    int reached = 0;
    for (const auto& [number, level] : _levels)
        if (level.Xp <= xp) reached = number;
    return reached;
}

std::string RegimentTemplate::ArtFrameIdForLevel(int level) const {
    if (HasLevel(level)) return _levels.at(level).ArtFrameId;
    DebugLog::Warning("Regiment template {0} doesn't have an art frame id for level {1}", _id, level);
    return {};
}

std::string RegimentTemplate::ArtFrameRarityForLevel(int level) const {
    if (HasLevel(level)) return _levels.at(level).ArtFrameRarity;
    DebugLog::Warning("Regiment template {0} doesn't have an art frame rarity for level {1}", _id, level);
    return {};
}

}  // namespace Diza
