#pragma once
#include "base/Ptr.h"
#include "features/events/lottery/IEventType.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

struct ParsedStrongholdDetail;

/// The stronghold of a live event.
class IStrongholdService : public IService, public IEventType {
public:
    /// Requests the free refresh of the stronghold's battles. Unless a page awaits the answer, a failure shows no
    /// popup.
    virtual void RefreshStronghold(bool isAwaited = true) = 0;
    virtual int GetMaxBattlesPerDay() const = 0;
    virtual bool IsStrongholdActive() const = 0;
    virtual bool IsStrongholdPlayable() const = 0;
    virtual bool IsStrongholdNameplateVisible() const = 0;
    /// Returns null when there is no such stronghold.
    virtual Ptr<ParsedStrongholdDetail> GetStrongholdDetail(const std::string& strongholdShireId) const = 0;
};

}  // namespace Diza
