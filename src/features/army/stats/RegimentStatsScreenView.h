#pragma once
#include "engine/scene/SceneObject.h"
#include "features/army/stats/RegimentStatsHeaderWidget.h"
#include "features/army/stats/RegimentStatsListWidget.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

/// The view of one regiment's statistics, with the header above them.
class RegimentStatsScreenView final : public UIWidget<RegimentStatsScreenView> {
public:
    Ref<engine::SceneObject> HeaderPos, StatsListPos;
    Ref<RegimentStatsHeaderWidget> StatsHeader;
    Ref<RegimentStatsListWidget> StatsList;

    /// Creates the header and the list.
    void Initialize();

    FIELDS_OF(DizaUIWidget, HeaderPos, StatsListPos)
};

}  // namespace Diza
