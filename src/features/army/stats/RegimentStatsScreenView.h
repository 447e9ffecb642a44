#pragma once
#include "engine/scene/SceneObject.h"
#include "features/army/stats/RegimentStatsHeaderWidget.h"
#include "features/army/stats/RegimentStatsListWidget.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

/// The sheet of one regiment: its header above its statistics.
class RegimentStatsScreenView final : public UIWidget<RegimentStatsScreenView> {
public:
    Ref<engine::SceneObject> HeaderPos, StatsListPos;
    Ref<RegimentStatsHeaderWidget> StatsHeader;
    Ref<RegimentStatsListWidget> StatsList;

    /// Makes the header and the list.
    void Initialize();

    FIELDS_OF(DizaUIWidget, HeaderPos, StatsListPos)
};

}  // namespace Diza
