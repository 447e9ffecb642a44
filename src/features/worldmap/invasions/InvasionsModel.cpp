#include "features/worldmap/invasions/InvasionsModel.h"

#include "base/numbers.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

int InvasionsModel::GetInvasionSpotForUser(std::string_view userId) const {
    for (const auto& [spot, invasion] : _activeInvasions)
        if (invasion->UserId == userId) return spot;
    return -1;
}

void InvasionsModel::LoadInvasions(const OrderedMap<std::string, Ptr<ParsedInvasionTarget>>& invasions) {
    ClearActiveInvasions();
    for (const auto& [key, target] : invasions) {
        const auto spot = ParseInt(key);
        if (!spot) {
            DebugLog::Error("InvasionsModel - \"{0}\" is not the number of a spot", key);
            continue;
        }
        const auto invasion = Make<Invasion>();
        invasion->LoadFromConfig(*target);
        _activeInvasions.Set(*spot, invasion);
    }
}

}  // namespace Diza
