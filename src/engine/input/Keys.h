#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Key codes. Letters have the code of the capital.
enum class Key : int {
    None = 0,
    Backspace = 8,
    Tab = 9,
    Return = 13,
    Escape = 27,  // the device's back key
    Space = 32,
    Delete = 127,
    Left = 276,
    Right = 275,
    Up = 273,
    Down = 274,
    Home = 278,
    End = 279,
};

/// A key, or the text between two keys.
struct Stroke {
    Key key = Key::None;
    std::string text;
};

struct Keys {
    /// Returns whether the key was pressed in this frame and nobody has taken it.
    static bool WentDown(Key key);
    static bool WentDown(int key) { return WentDown(static_cast<Key>(key)); }
    /// The same, for a key that does one thing at a time: whoever asks later in this frame no longer sees it.
    static bool Take(Key key);
    /// Takes the keys and the text of this frame, in the order in which they were typed.
    static std::vector<Stroke> TakeAll();

    /// These simulate input in the next frame, for tests and scripts.
    static void Press(Key key);
    static void Write(std::string_view text);
};

}  // namespace engine
