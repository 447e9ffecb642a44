#include "model/map/DavorudadEventTypeExtensions.h"

namespace Diza {
namespace {

struct EventPlace {
    DavorudadEventType event;
    std::string_view shireId;
    PointOfInterestType site;
};

constexpr EventPlace EventPlaces[] = {
    {DavorudadEventType::dazerudEvent19, "C01_E001", PointOfInterestType::BrigandStronghold},
    {DavorudadEventType::zerudEvent20, "C01_E002", PointOfInterestType::PyramidStronghold},
};

const EventPlace& EventPlaceOn(std::string_view shireId) {
    for (const EventPlace& place : EventPlaces)
        if (place.shireId == shireId) return place;
    throw GameError("no live event takes place on the shire " + std::string(shireId));
}

}  // namespace

std::vector<DavorudadEventType> DavorudadEventTypeExtensions::AllPossibleEvents() {
    std::vector<DavorudadEventType> events;
    for (const EventPlace& place : EventPlaces) events.push_back(place.event);
    return events;
}

std::vector<std::string> DavorudadEventTypeExtensions::GetAllShireIds() {
    std::vector<std::string> ids;
    for (const EventPlace& place : EventPlaces) ids.emplace_back(place.shireId);
    return ids;
}

bool DavorudadEventTypeExtensions::IsEventShire(std::string_view shireId) {
    return std::ranges::count(EventPlaces, shireId, &EventPlace::shireId) > 0;
}

std::string DavorudadEventTypeExtensions::GetShireId(DavorudadEventType type) {
    for (const EventPlace& place : EventPlaces)
        if (place.event == type) return std::string(place.shireId);
    throw GameError("the live event " + std::string(NameOf(type)) + " has no shire");
}

DavorudadEventType DavorudadEventTypeExtensions::GetEventType(std::string_view shireId) {
    return EventPlaceOn(shireId).event;
}

PointOfInterestType DavorudadEventTypeExtensions::GetPOI(std::string_view shireId) {
    return EventPlaceOn(shireId).site;
}

}  // namespace Diza
