#include "model/registries/UnitsDatabase.h"

#include "model/config/battleRecords.h"

namespace Diza {

void UnitsDatabase::LoadUnitsFromConfig(const std::vector<Ptr<ParsedUnitsDatabaseEntry>>& entries) {
    ClearDatabase();
    for (const auto& entry : entries) {
        const CombinedUnitEntry unit{
            .Id = entry->id,
            .Mesh = entry->mesh,
            .Animator = entry->animator,
            .MoveSpeed = static_cast<float>(entry->movementSpeed),
            .TurnSpeed = static_cast<float>(entry->turnSpeed),
            .NumGetHitAnims = entry->numberGetHitAnims,
            .NumDieAnims = entry->numberDieAnims,
            .NumIdleAnims = entry->numberIdleAnims,
            .NumSpecialIdleAnims = entry->numberSpecialIdleAnims,
            .NumInteractAnims = entry->numberInteractAnims,
            .NumDefendAnims = entry->numberDefendAnims,
            .IdleCycleDuration = entry->idleAnimCycleDuration,
            .SpecialIdleChance = entry->specialIdleChance,
            .PushBackDuration = static_cast<float>(entry->pushBackDuration),
        };
        _entries.TryAdd(unit.Id, Make<CombinedUnitEntry>(unit));
    }
}

}  // namespace Diza
