#pragma once
#include "ui/kit/viewContracts.h"
#include <string>

namespace Diza {

/// What a screen shows of a site.
struct PointOfInterestViewData final : IViewData {
    std::string typeString;  // for example "Stronghold"
    std::string poiId;
    std::string Title;
    std::string FlavorText;
};

}  // namespace Diza
