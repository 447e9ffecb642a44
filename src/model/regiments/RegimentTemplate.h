#pragma once
#include "foundation/enumerations.h"
#include "model/stats/UnitStats.h"
#include <map>

namespace Diza {

struct ParsedRegimentTemplate;

struct RegimentTemplateLevel {
    int Level = 0;
    int Xp = 0;  // the experience needed to reach this level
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
    /// Returns a copy, since levels don't change statistics.
    Ptr<UnitStats> GetStatsForLevel(const UnitStats& current, int) const { return Make<UnitStats>(current); }

    bool HasLevel(int level) const { return _levels.contains(level); }
    /// Returns 0 for a level that the template doesn't have.
    int XpForLevel(int level) const;
    /// Returns the highest level that this much experience reaches, or 0.
    int LevelForXp(int xp) const;
    // For a level that the template doesn't have, these log a warning and return an empty text.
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
