#pragma once
#include "features/worldmap/strategies/IPointOfInterestStrategy.h"

namespace Diza {

/// Makes the strategy for the site's kind.
Ptr<IPointOfInterestStrategy> MakeStrategy(const StrategyArguments& arguments);

}  // namespace Diza
