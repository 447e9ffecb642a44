#pragma once
#include "base/Event.h"

namespace Diza {

class StatefulRegiment;

/// Heals the player's regiments over time, or at once for hard currency.
class IRegimentsRecoveryService {
public:
    virtual ~IRegimentsRecoveryService() = default;

    /// The argument is the regiment's id. After each load this is also raised for every regiment that isn't recovering.
    Event<const std::string&> OnRegimentFullyRecovered;

    virtual std::vector<Ptr<StatefulRegiment>> GetRegimentsCurrentlyRecovering() const = 0;
    virtual bool IsRegimentRecovering(std::string_view id) const = 0;

    virtual int GetRegimentRecoveryCost(const StatefulRegiment& regiment) const = 0;
    virtual int GetAllRegimentsRecoveryCost() const = 0;
    virtual bool CanAffordRegimentRecovery(const StatefulRegiment& regiment) const = 0;
    virtual bool CanAffordRecoveryOfAllRegiments() const = 0;

    /// With `isRewarded` the recovery is free.
    virtual void RecoverRegimentIfAffordable(const std::string& regimentId, bool isRewarded) = 0;
    virtual void RecoverAllRegimentsIfAffordable() = 0;
};

}  // namespace Diza
