#pragma once
#include "foundation/enumerations.h"
#include "model/stats/UnitStats.h"
#include <map>

namespace Diza {

struct ParsedRegimentTemplate;

struct RegimentTemplateLevel {
    int Level = 0;
    int Xp = 0;  // what it takes to reach this level
    std::string ArtFrameId;
    std::string ArtFrameRarity;
};

/// The class, the first statistics and the levels of one kind of regiment.
class RegimentTemplate {
public:
    explicit RegimentTemplate(const ParsedRegimentTemplate& record) { LoadFromConfig(record); }
    void LoadFromConfig(const ParsedRegimentTemplate& record);
    void Destroy() { _levels.clear(); }

    const std::string& Id() const { return _id; }
    UnitType BaseClass() const { return _baseClass; }
    ::Diza::UnitRangeType UnitRangeType() const { return _unitRangeType; }
    const Ptr<UnitStats>& GetInitialStats() const { return _initialStats; }
    /// A copy: levels don't change statistics.
    Ptr<UnitStats> GetStatsForLevel(const UnitStats& current, int) const { return Make<UnitStats>(current); }

    bool HasLevel(int level) const { return _levels.contains(level); }
    /// 0 for a level that it doesn't have.
    int XpForLevel(int level) const;
    /// The highest level that is reached; 0 when none is.
    int LevelForXp(int xp) const;
    // Empty, with a warning, for a level that it doesn't have.
    std::string ArtFrameIdForLevel(int level) const;
    std::string ArtFrameRarityForLevel(int level) const;

private:
    std::string _id;
    Ptr<UnitStats> _initialStats;
    UnitType _baseClass = UnitType::None;
    ::Diza::UnitRangeType _unitRangeType = ::Diza::UnitRangeType::None;
    std::map<int, RegimentTemplateLevel> _levels;
};

}  // namespace Diza
