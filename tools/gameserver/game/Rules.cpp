#include "gameserver/game/Rules.h"

namespace gameserver {

#define ROUTES(Feature) void Add##Feature(Rules& rules);
#include "lists/gameserver_routes.inc"
#undef ROUTES

Rules::Rules() {
#define ROUTES(Feature) \
    _file = #Feature;   \
    Add##Feature(*this);
#include "lists/gameserver_routes.inc"
#undef ROUTES
}

void Rules::Route(std::string_view requestClass, Step handler) {
    if (!routes.emplace(RouteName(requestClass), std::move(handler)).second)
        throw base::GameError("two routes answer " + std::string(requestClass));
}

void Rules::Order(std::string_view requestClass, Step handler) {
    orders.insert(RouteName(requestClass));
    Route(requestClass, std::move(handler));
}

void Rules::Listen(const std::string& plugin, const std::string& method, Step handler) {
    if (!listeners.emplace(std::pair(plugin, method), std::move(handler)).second)
        throw base::GameError("two routes listen to " + plugin + " " + method);
}

std::string RouteName(std::string_view requestClass) {
    std::string name;
    for (const unsigned char letter : requestClass) {
        if (std::isupper(letter) && !name.empty()) name += '_';
        name += static_cast<char>(std::tolower(letter));
    }
    return name;
}

}  // namespace gameserver
