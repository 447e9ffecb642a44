#pragma once
#include "ui/kit/viewContracts.h"
#include <string>

namespace Diza {

/// What a screen tells of a site.
struct PointOfInterestViewData final : IViewData {
    std::string typeString;  // "Stronghold"
    std::string poiId;
    std::string Title;
    std::string FlavorText;
};

}  // namespace Diza
