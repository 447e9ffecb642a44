#pragma once
#include "base/vectors.h"
#include <optional>
#include <string>

namespace engine {
class Script;
}

/// Does what the running tutorials ask, by taps, until none runs or the player is left to play on. A step that has
/// failed, here or before, is an error. With `count`, it stops after so many taps.
void FollowTutorial(engine::Script& script, int count = -1);
/// The same, but no time passes unless a tutorial asks for a tap right now.
void FollowTutorialIfAsked(engine::Script& script);
/// Where the running step wants a tap, if it wants one.
std::optional<base::Vec2> PointAskedByTutorial();
/// Empty while no tutorial runs.
std::string TutorialStepName();
