/*
 * Stores the country code as the text value localRankingArea at start; without a code, whatever
 * was stored before stays.
 */
#include "foundation/settings/SimpleGeoLoc.h"

#include "engine/storage/KeyValueStore.h"
#include "foundation/Foundation.h"

namespace Diza {

void SimpleGeoLoc::OnStarted() {
    const auto& countryCode = Foundation::Current().countryCode;
    const std::string country = countryCode ? countryCode() : std::string();
    if (!country.empty()) engine::KeyValueStore::SetText("localRankingArea", country);
}

}  // namespace Diza
