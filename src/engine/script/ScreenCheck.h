#pragma once
#include <string>
#include <vector>

namespace engine {

class SceneObject;

/// A fault on the screen that players must not see.
struct ScreenFault {
    const SceneObject* object;
    std::string what;
};

/// Checks the current screen for texts that are unreadable or aren't real texts, for guessed pictures, and for buttons
/// that don't work. Everything behind a popup is ignored.
std::vector<ScreenFault> CheckScreen();

}  // namespace engine
