#include "features/army/stats/RegimentStatsScreenView.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"

namespace Diza {

void RegimentStatsScreenView::Initialize() {
    StatsHeader = UiUtils::ResourcesManager().GetInstance<RegimentStatsHeaderWidget>(HeaderPos, Vec3());
    StatsList = UiUtils::ResourcesManager().GetInstance<RegimentStatsListWidget>(StatsListPos, Vec3());
}

}  // namespace Diza
