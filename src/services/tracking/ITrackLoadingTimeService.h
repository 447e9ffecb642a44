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

/// Measures how long a screen or a battle takes to load, and reports it. Misuse is a warning and gives false.
class ITrackLoadingTimeService {
public:
    virtual ~ITrackLoadingTimeService() = default;

    /// With `unique`, a target that has been measured before is not measured again.
    virtual bool StartTrackingFor(TrackingLoadingTarget target, bool unique = false) = 0;
    virtual bool StopTrackingFor(TrackingLoadingTarget target, bool unique = false) = 0;
};

}  // namespace Diza
