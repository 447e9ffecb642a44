#pragma once
#include "base/Event.h"
#include "base/vectors.h"
#include "gameserver/game/Json.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

class Session;
namespace engine {
class Script;
}

/// The taps that led from the map to the open screen, so that a restarted game can be led there as well. Taps that only
/// select something belong to them. Detours are left out, and so are deeds: taps that changed the player.
class RoadFromMap {
public:
    using Goods = std::map<std::string, int>;
    /// The server's document of the player. Null if the server isn't this program's own.
    using Player = std::shared_ptr<const gameserver::Json>;
    /// What a tap may change.
    struct Moment {
        std::string windows;  // the screen and the popups that a finger can reach
        Goods goods;
        Player player;
    };
    struct Step {
        std::string shire;  // or a button:
        std::string place, look;
        size_t number = 0;                 // among the buttons at this place, in case that none looks the same any more
        std::optional<base::Vec3> camera;  // the map's pan and zoom, for a button on the map
        Moment before;
        std::string windows;                   // soon after the tap
        Player playerAfter;                    // likewise
        bool hasTraded = false;                // goods have come or gone
        bool hasPaid = false;                  // goods have gone
        bool hasBeenJudged = false;            // the four above are known
        std::optional<bool> hasChangedPlayer;  // in any way. Found out only when the road is asked for
    };

    explicit RoadFromMap(Session& session);

    /// A tap on the map itself, which no button takes.
    void NoteVisit(const std::string& shire) { Note({.shire = shire}); }
    /// The way to the open screen. Empty if a purchase, a battle or something other than taps has led there.
    std::optional<std::vector<Step>> Steps();
    /// Repeats the taps from the map. Throws if one isn't possible, or if it changes the player.
    void Follow(engine::Script& script, const std::vector<Step>& steps) const;
    static std::string Told(const std::vector<Step>& steps);
    static Goods PlayersGoods();

private:
    void Begin();
    void Note(Step step);
    Player KeepPlayer() const;
    void CountFrame();
    void NoteWindows();
    void Judge();

    Session& _session;
    base::Subscription _starts, _taps, _frames;
    std::vector<Step> _steps;    // all taps since the map
    int64_t _dateOfFrame = 0;    // in ticks
    int _framesToJudgement = 0;  // of the last step; 0 when it has been judged
};
