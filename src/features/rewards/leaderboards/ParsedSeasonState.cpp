#include "features/rewards/leaderboards/ParsedSeasonState.h"
#include "app/composition/MainGameInstaller.h"
#include "model/state/pvpRecords.h"
#include "services/crash/ICrashlyticsService.h"

namespace Diza {

std::string ParsedSeasonState::GetPayout(const std::string& key) const {
    if (const int* amount = payout.Find(key)) return std::to_string(*amount);
    MainGameInstaller::Resolve<ICrashlyticsService>().RecordException("ParsedSeasonState",
                                                                      "Payout missing key = " + key);
    return {};
}

int ParsedSeasonState::RatedBattles() const {
    return static_cast<int>(
        std::ranges::count_if(awardedBattles, [](const auto& battle) { return battle->isValidForRanking; }));
}

}  // namespace Diza
