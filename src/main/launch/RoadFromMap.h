#pragma once
#include "base/Event.h"
#include "base/vectors.h"
#include "engine/script/ScreenLook.h"
#include <map>
#include <optional>

class Session;
namespace engine {
class Script;
}

/// The taps that led from the map to the open screen, so that a restarted game can be led there as well. Detours are
/// left out, and so are taps with which the player paid.
class RoadFromMap {
public:
    using Goods = std::map<std::string, int>;
    struct Step {
        std::string shire;  // or a button:
        std::string place, look;
        size_t number = 0;                 // among the buttons at this place, in case that none looks the same any more
        std::optional<base::Vec3> camera;  // the map's pan and zoom, for a button on the map
        // Before the tap:
        std::string screen;
        engine::ScreenLook things;
        Goods goods;
    };

    explicit RoadFromMap(Session& session);

    /// A tap on the map itself, which no button takes.
    void NoteVisit(const std::string& shire) { Note({.shire = shire}); }
    /// The way to the open screen. Empty if only a payment, or something other than taps, has led there.
    std::optional<std::vector<Step>> Steps();
    /// Repeats the taps from the map. Throws if one isn't possible, or if it costs something.
    static void Follow(engine::Script& script, const std::vector<Step>& steps);
    static std::string Told(const std::vector<Step>& steps);
    static Goods PlayersGoods();

private:
    void Begin();
    void Note(Step step);

    base::Subscription _starts, _taps;
    std::vector<Step> _steps;
    bool _isLost = false;
};
