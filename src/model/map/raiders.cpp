#include "model/map/raiders.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/worldRecords.h"

namespace Diza {

std::optional<int> RaidersReturnAt(const ParsedUserState& state, std::string_view type) {
    constexpr int Hour = 3600;
    const auto times = state.world ? state.world->missionTypeMetaData.Get(type) : nullptr;
    if (!times) return std::nullopt;
    return type == "Bandits" ? times->lastVictoryAt + 2 * Hour : times->lastResetAt + 8 * Hour;
}

}  // namespace Diza
