#pragma once
#include "base/Ptr.h"

namespace Diza {

class IRecoveringWaitingTimePresenter;
class IRegimentPurchaseObserver;

/// The player's army in numbers.
class IRegimentCollection {
public:
    virtual ~IRegimentCollection() = default;

    /// Carries the price of healing all regiments at once.
    virtual Ptr<IRecoveringWaitingTimePresenter> Recovery() const = 0;
    virtual void ListenPurchase(IRegimentPurchaseObserver& observer) = 0;
    virtual void UnlistenPurchase(IRegimentPurchaseObserver& observer) = 0;
    /// The value from when the collection was made.
    virtual bool IsAnyRegimentRecovering() const = 0;
    virtual int TotalSoldiersToRecover() const = 0;
    virtual int NumExpeditionRegiments() const = 0;
    /// The number of regiments without a single soldier.
    virtual int NumSickRegiments() const = 0;
    virtual int NumAvailableRegiments() const = 0;
    virtual int NumTotalRegiments() const = 0;
};

}  // namespace Diza
