#include "features/offers/dailyoffer/DailyOfferRegimentBackgroundSettings.h"
#include "foundation/logging/faults.h"

namespace Diza {

auto DailyOfferRegimentBackgroundSettings::GetBackgroundData(const std::string& regimentId) const
    -> const BackgroundMapping& {
    const auto found = std::ranges::find(Backgrounds, regimentId, &BackgroundMapping::RegimentId);
    if (found != Backgrounds.end()) return *found;
    RecordFault("[DailyOfferRegimentBackgroundSettings]", "Could not find a daily offer background for " + regimentId);
    return Default;
}

}  // namespace Diza
