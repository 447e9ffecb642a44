#pragma once
#include "engine/input/Keys.h"
#include <string>
#include <vector>

union SDL_Event;

namespace engine {

/// Keys and text of the system and those given by hand wait here for the frame's input step. A part of the player.
class KeyInput {
public:
    static KeyInput& Current();

    void Read(const SDL_Event& event);
    void Run();

    void Press(Key key);
    void Write(std::string_view text) { _waitingText += text; }
    bool WentDown(Key key) const;
    std::string_view Text() const;

private:
    bool IsNow() const;

    std::vector<Key> _waiting;
    std::vector<Key> _down;
    std::string _waitingText;
    std::string _text;
    int _frame = -1;  // that these belong to
};

}  // namespace engine
