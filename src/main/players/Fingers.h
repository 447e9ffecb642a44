#pragma once
#include "base/vectors.h"
#include <deque>
#include <string>

namespace engine {
class SceneObject;
class Script;
}  // namespace engine

/// The taps of a player who looks before each one: what can't be reached now isn't tapped, and that is no error. It
/// remembers what it did last, for the report of a player who is stuck.
class Fingers {
public:
    explicit Fingers(engine::Script& script) : _script(script) {}

    /// Taps an object by its name or path, as in a script. Returns false when none can be reached.
    bool Tap(std::string_view name);
    bool Tap(const engine::SceneObject& object);
    void Tap(base::Vec2 point, const std::string& what);
    /// Taps the button with exactly this text.
    bool TapCaption(std::string_view caption);
    /// Taps a row of a list, or else drags the list towards it. Returns false when it is in no list.
    bool TapOrScroll(const engine::SceneObject& object);
    /// Drags the list that contains the row, by a part of the screen's size.
    bool Scroll(const engine::SceneObject& row, base::Vec2 direction);
    /// Runs a line of a script. Always returns true, so that a rule can end with it.
    bool Do(const std::string& line);

    std::string LastActions() const;

private:
    void Note(const std::string& action);

    engine::Script& _script;
    std::deque<std::string> _lastActions;
};
