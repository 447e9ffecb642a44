#pragma once
#include <string_view>

namespace engine {

/// A key by its number: letters by their capital's code.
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
    /// In this frame.
    static bool WentDown(Key key);
    static bool WentDown(int key) { return WentDown(static_cast<Key>(key)); }
    /// What was written in this frame.
    static std::string_view Text();

    /// By hand, for the next frame.
    static void Press(Key key);
    static void Write(std::string_view text);
};

}  // namespace engine
