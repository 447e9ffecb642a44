#pragma once
#include "base/Ptr.h"

namespace Diza {

class IItemPresenter;
class IRegimentPresenter;
class IStatsPresenter;
enum class Slot;

using ItemCallback = std::function<void(Ptr<IItemPresenter>)>;

/// How a screen builds itself up.
struct AnimationInformation {
    float Delay = 0;  // seconds
    bool ShowBuildInAnimation = false;
};

struct ItemEquippedEvent {
    Ptr<IRegimentPresenter> regiment;
    Ptr<IItemPresenter> equippedItem;        // none when the slot was emptied
    Ptr<IStatsPresenter> prevComparedStats;  // before the change
    Slot emptiedSlot{};

    /// The item's, or else the emptied one.
    Slot slot() const;
};

struct UnitUnlockedEvent {
    Ptr<IRegimentPresenter> unlockedRegiment;
};

struct UnitRecoveryEvent {};

}  // namespace Diza
