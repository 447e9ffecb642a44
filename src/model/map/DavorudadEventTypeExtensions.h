#pragma once
#include "model/config/DavorudadEventType.h"
#include "model/map/PointOfInterestType.h"

namespace Diza {

/// Where on the map each live event takes place. An event or a shire without a place is an error.
struct DavorudadEventTypeExtensions {
    static std::vector<DavorudadEventType> AllPossibleEvents();
    static std::vector<std::string> GetAllShireIds();
    static bool IsEventShire(std::string_view shireId);

    static std::string GetShireId(DavorudadEventType type);
    template <class EventTypeHolder>
    static std::string EventShireId(const EventTypeHolder& holder) {
        return GetShireId(holder.EventType());
    }
    static DavorudadEventType GetEventType(std::string_view shireId);
    static PointOfInterestType GetPOI(std::string_view shireId);
};

}  // namespace Diza
