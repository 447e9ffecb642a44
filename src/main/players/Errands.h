#pragma once
#include <deque>
#include <optional>
#include <set>
#include <string>
#include <vector>

class Fingers;

/// What a curious player does beside the story, each once: a look into every site that opens, and a first try of the
/// side roads.
class Errands {
public:
    struct Errand {
        std::string feature;            // that it needs
        std::string shireId;            // tapped first; may be empty
        std::vector<std::string> taps;  // names or captions; what doesn't show up is passed over
        bool isDaily = false;

        std::string Key() const { return shireId.empty() ? taps.front() : shireId; }
    };

    explicit Errands(Fingers& fingers) : _fingers(fingers) {}

    bool IsOneDue() const { return Next().has_value(); }
    /// On the world map. False when none is due.
    bool StartNext();
    /// The next tap of the running errand. False when there is none to be made now.
    bool Continue();
    /// The player is back on the map.
    void End() { _taps.clear(); }
    void StartANewDay();

private:
    std::optional<Errand> Next() const;

    Fingers& _fingers;
    std::set<std::string> _done;  // by key
    std::deque<std::string> _taps;
};
