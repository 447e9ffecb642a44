#pragma once
#include "engine/script/ScreenLook.h"
#include "main/launch/RoadFromMap.h"

/// Compares the open screen with the same screen after a restart, and with the same screen entered once more before: it
/// may keep something from the first visit.
class FreshEyes {
public:
    struct Result {
        std::string screen;
        std::string road;                // the taps from the map to the screen
        std::string whyNot;              // why the screen couldn't be made anew; else empty
        std::string news;                // popups that only the restarted game has shown
        std::vector<std::string> gifts;  // goods that the restart has brought, such as those of a new day
        std::vector<engine::ScreenLook::Difference> differences;
        std::vector<engine::ScreenLook::Difference> kept;  // differences that it shows only when it's entered again

        bool IsSame() const { return differences.empty() && kept.empty(); }
    };

    explicit FreshEyes(Session& session) : road(session), _session(session) {}

    /// The game has been restarted afterwards, and shows the same screen if it could be reached. If `pictures` isn't
    /// empty, it begins the names of two pictures that are taken.
    Result Compare(engine::Script& script, const std::string& pictures = {});
    static void Print(std::ostream& out, const Result& result);

    RoadFromMap road;

private:
    /// Leaves the screen, and repeats the taps that led there. Returns whether they do so again.
    bool EnterAgain(engine::Script& script, const std::vector<RoadFromMap::Step>& steps);

    Session& _session;
};
