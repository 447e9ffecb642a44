#include "model/state/ParsedSeasonState.h"
#include "foundation/logging/faults.h"
#include "model/state/pvpRecords.h"

namespace Diza {

std::string ParsedSeasonState::GetPayout(const std::string& key) const {
    if (const int* amount = payout.Find(key)) return std::to_string(*amount);
    RecordFault("ParsedSeasonState", "Payout missing key = " + key);
    return {};
}

int ParsedSeasonState::RatedBattles() const {
    return static_cast<int>(
        std::ranges::count_if(awardedBattles, [](const auto& battle) { return battle->isValidForRanking; }));
}

}  // namespace Diza
