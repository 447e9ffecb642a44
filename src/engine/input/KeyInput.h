#pragma once
#include "engine/input/Keys.h"

union SDL_Event;

namespace engine {

/// Collects keys and text from the system and from Keys::Press until the frame's input step. A part of the player.
class KeyInput {
public:
    static KeyInput& Current();

    void Read(const SDL_Event& event);
    void Run();

    void Press(Key key);
    void Write(std::string_view text);
    bool WentDown(Key key) const;
    bool Take(Key key);
    std::vector<Stroke> TakeAll();

private:
    bool IsNow() const;

    std::vector<Stroke> _waiting;
    std::vector<Stroke> _strokes;
    int _frame = -1;  // the frame to which they belong
};

}  // namespace engine
