#pragma once
#include <string>
#include <vector>

namespace engine {

class SceneObject;

/// Something on the screen that no player should meet.
struct ScreenFault {
    const SceneObject* object;
    std::string what;
};

/// Looks at the screen as it is now: for texts that can't be read or aren't texts, pictures that are only guessed, and
/// buttons that don't work. What lies behind a popup is left alone.
std::vector<ScreenFault> CheckScreen();

}  // namespace engine
