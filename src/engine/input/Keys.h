#pragma once
#include <string_view>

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

struct Keys {
    /// Returns whether the key was pressed in this frame.
    static bool WentDown(Key key);
    static bool WentDown(int key) { return WentDown(static_cast<Key>(key)); }
    /// The text that was typed in this frame.
    static std::string_view Text();

    /// These simulate input in the next frame, for tests and scripts.
    static void Press(Key key);
    static void Write(std::string_view text);
};

}  // namespace engine
