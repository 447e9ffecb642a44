#pragma once
#include "base/enums.h"
#include "base/namespaces.h"

namespace Diza {

enum class TrackingLoadingTarget {
    BarracksWindow,
    ForgeWindow,
    RegimentGridWindow,
    DrillSergeantWindow,
    ItemEquipWindow,
    BrigandIslandWindow,
    InventoryWindow,
    Battle,
    FactionTavern,
    FactionStory,
    ForgeOverview,
    Forge,
};
ENUM_NAMES(TrackingLoadingTarget, BarracksWindow, ForgeWindow, RegimentGridWindow, DrillSergeantWindow, ItemEquipWindow,
           BrigandIslandWindow, InventoryWindow, Battle, FactionTavern, FactionStory, ForgeOverview, Forge)

/// Measures and reports how long a screen or a battle takes to load. Incorrect calls log a warning and return false.
class ITrackLoadingTimeService {
public:
    virtual ~ITrackLoadingTimeService() = default;

    /// If `unique` is true, a target is measured only once.
    virtual bool StartTrackingFor(TrackingLoadingTarget target, bool unique = false) = 0;
    virtual bool StopTrackingFor(TrackingLoadingTarget target, bool unique = false) = 0;
};

}  // namespace Diza
