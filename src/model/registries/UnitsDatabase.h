#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"

namespace Diza {

struct ParsedUnitsDatabaseEntry;

/// The model and animation data of each kind of unit.
class UnitsDatabase final : public base::Object {
public:
    struct CombinedUnitEntry {
        std::string Id;
        std::string Mesh;
        std::string Animator;
        float MoveSpeed = 0;
        float TurnSpeed = 0;
        int NumGetHitAnims = 0;
        int NumDieAnims = 0;
        int NumIdleAnims = 0;
        int NumSpecialIdleAnims = 0;
        int NumInteractAnims = 0;
        int NumDefendAnims = 0;
        int IdleCycleDuration = 0;
        int SpecialIdleChance = 0;
        float PushBackDuration = 0;
    };

    /// Replaces all entries. Of two with the same id the first is kept.
    void LoadUnitsFromConfig(const std::vector<Ptr<ParsedUnitsDatabaseEntry>>& entries);
    /// Returns null for an unknown id.
    Ptr<CombinedUnitEntry> GetEntry(std::string_view unitID) const { return _entries.Get(unitID); }
    const OrderedMap<std::string, Ptr<CombinedUnitEntry>>& Entries() const { return _entries; }
    void ClearDatabase() { _entries.Clear(); }

private:
    OrderedMap<std::string, Ptr<CombinedUnitEntry>> _entries;
};

}  // namespace Diza
