#pragma once
#include "engine/drawing/NameHash.h"
#include "engine/script/ScreenLook.h"
#include "engine/script/SeenScreen.h"
#include "main/launch/whereabouts.h"
#include "support/game/PlayedGame.h"
#include <set>

namespace Diza {

/// Taps all that can be reached from the map without a battle, each thing once. So no screen has to be listed, and a
/// new one is tested, too.
class Tour {
public:
    /// Does the tap. It may leave the screen, also by a restart.
    using Tap = std::function<void(const engine::SeenScreen::Button&)>;

    /// Of things that are alike, such as the rows of a list, it taps only so many.
    Tour(PlayedGame& game, Tap tap, size_t mostAlike = 2) : _game(game), _tap(std::move(tap)), _mostAlike(mostAlike) {}

    /// Another way, which may come at the end.
    static inline const std::string ToTheSettings = "tap SettingsButton";

    /// Lines that open the screens of the bars, the tiles of what is going on, and the sites.
    static std::vector<std::string> WaysFromTheMap() {
        std::vector<std::string> ways;
        for (const auto& button : engine::SeenScreen::Buttons())
            for (const char* kind : {"Nav_", "Project_", "GoldShopButton"})
                if (button.object->Name().starts_with(kind)) ways.push_back("tap " + button.object->Name());
        for (const std::string& shire : ShiresToVisit()) ways.push_back("visit " + shire);
        return ways;
    }

    /// Deals the ways out, so that a new one takes no other to another share.
    static bool IsInShare(const std::string& way, int share, int shares) {
        return static_cast<uint32_t>(engine::NameHash(way)) / 2 % static_cast<uint32_t>(shares) ==
               static_cast<uint32_t>(share);
    }

    /// Whether the way is there. An offer's tile goes once it has been bought.
    static bool IsOpen(const std::string& way) {
        return !way.starts_with("tap ") || !engine::SeenScreen::Named(way.substr(4)).empty();
    }

    /// Whether a tap at this place only closes something.
    static bool IsExit(const std::string& place) {
        return place.ends_with("Back") || place.ends_with("Close") || place.ends_with("/Outside");
    }
    static void TapOnce(PlayedGame& game, const engine::SeenScreen::Button& button) {
        // A tap may count as half of a double click.
        for (int tries = 0; tries < 10 && !game.Script().Tap(button.point); ++tries) game.Play("step 0.3");
        game.Play("step 0.3");
    }

    void Explore(const std::string& way) {
        SCOPED_TRACE(way);
        for (bool goesOn = true; std::exchange(goesOn, false);) {
            if (!IsOpen(way)) return;
            _game.Play(way + "\n step 1");
            for (int steps = 1; !IsOnTheMap(); ++steps) {
                const auto next = steps < 200 ? NextButton() : std::nullopt;
                if (next) {
                    const std::string place = engine::ScreenLook::PlaceOf(*next->object);
                    SCOPED_TRACE("tap " + place);
                    _looksTapped[place].insert(engine::ScreenLook::Of(*next->object));
                    _tap(*next);
                    goesOn = true;
                } else {
                    _game.Play(steps % 8 > 0 ? "key back\n step 0.7" : "leave");
                }
            }
        }
    }

private:
    /// Something that hasn't been tapped yet. What closes a window comes last.
    std::optional<engine::SeenScreen::Button> NextButton() {
        std::optional<engine::SeenScreen::Button> next;
        int best = 0;
        for (const auto& button : engine::SeenScreen::Buttons()) {
            const std::string place = engine::ScreenLook::PlaceOf(*button.object);
            const std::string name = place.substr(place.rfind('/') + 1);
            const auto isIn = [&](std::string_view part) { return base::Contains(place, part); };
            if (isIn(NavigationBars) || isIn("WorldMapElements") || isIn("languageSettings")) continue;
            if (name.ends_with("StartBattle") || name.ends_with("Attack") || name == "BattleButton") continue;
            const std::set<std::string>& known = _looksTapped[place];
            if (known.size() >= _mostAlike || known.contains(engine::ScreenLook::Of(*button.object))) continue;
            const int worth = (IsExit(place) ? 1 : 3) + (known.empty() ? 1 : 0);
            if (worth > best) next = button, best = worth;
        }
        return next;
    }

    PlayedGame& _game;
    const Tap _tap;
    const size_t _mostAlike;
    std::map<std::string, std::set<std::string>> _looksTapped;  // by place
};

}  // namespace Diza
