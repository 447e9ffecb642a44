#pragma once
#include <deque>
#include <optional>
#include <set>
#include <string>
#include <vector>

class Fingers;

/// What a curious player does beside the story, each thing once: visits every site that opens, and tries the features
/// that the story doesn't need.
class Errands {
public:
    struct Errand {
        std::string feature;            // the feature that it needs
        std::string shireId;            // tapped first; may be empty
        std::vector<std::string> taps;  // names or captions; missing ones are skipped
        bool isDaily = false;

        std::string Key() const { return shireId.empty() ? taps.front() : shireId; }
    };

    explicit Errands(Fingers& fingers) : _fingers(fingers) {}

    bool IsOneDue() const { return Next().has_value(); }
    /// Call this on the world map. Returns false when no errand is due.
    bool StartNext();
    /// Makes the next tap of the running errand. Returns false when nothing can be tapped now.
    bool Continue();
    /// Call this when the player is back on the map.
    void End() { _taps.clear(); }
    void StartANewDay();
    /// Makes all errands due again, for what their battles pay.
    void StartAgain() { _done.clear(); }

private:
    std::optional<Errand> Next() const;

    Fingers& _fingers;
    std::set<std::string> _done;  // by key
    std::deque<std::string> _taps;
};
