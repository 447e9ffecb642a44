#pragma once
#include "engine/script/ScreenLook.h"
#include "main/launch/RoadFromMap.h"

/// Compares the open screen with the same screen after a restart.
class FreshEyes {
public:
    struct Result {
        std::string screen;
        std::string road;                // the taps from the map to the screen
        std::string whyNot;              // why the screen couldn't be made anew; else empty
        std::string news;                // popups that only the restarted game has shown
        std::vector<std::string> gifts;  // goods that the restart has brought, such as those of a new day
        std::vector<engine::ScreenLook::Difference> differences;
    };

    explicit FreshEyes(Session& session) : road(session), _session(session) {}

    /// The game has been restarted afterwards, and shows the same screen if it could be reached. If `pictures` isn't
    /// empty, it begins the names of two pictures that are taken.
    Result Compare(engine::Script& script, const std::string& pictures = {});
    static void Print(std::ostream& out, const Result& result);

    RoadFromMap road;

private:
    Session& _session;
};
