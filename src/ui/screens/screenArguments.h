#pragma once
#include "base/Ptr.h"

namespace Diza {

class IItemPresenter;
class IRegimentPresenter;
class IStatsPresenter;
enum class Slot;

using ItemCallback = std::function<void(Ptr<IItemPresenter>)>;

/// How a screen opens.
struct AnimationInformation {
    float Delay = 0;  // in seconds
    bool ShowBuildInAnimation = false;
};

struct ItemEquippedEvent {
    Ptr<IRegimentPresenter> regiment;
    Ptr<IItemPresenter> equippedItem;        // null when the slot was emptied
    Ptr<IStatsPresenter> prevComparedStats;  // the stats before the change
    Slot emptiedSlot{};

    /// The slot of the item, or the slot that was emptied.
    Slot slot() const;
};

struct UnitUnlockedEvent {
    Ptr<IRegimentPresenter> unlockedRegiment;
};

struct UnitRecoveryEvent {};

}  // namespace Diza
