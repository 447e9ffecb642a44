#pragma once
#include "base/vectors.h"
#include <optional>
#include <string>

namespace engine {
class Script;
}

/// Does what the running tutorials ask, by taps, until they end or let the player play on. Throws
/// when a step has failed, now or earlier. With `count`, it stops after that many taps.
void FollowTutorial(engine::Script& script, int count = -1);
/// Like FollowTutorial, but no time passes unless a tutorial asks for a tap right now.
void FollowTutorialIfAsked(engine::Script& script);
/// The point that the current tutorial step wants to be tapped, if any.
std::optional<base::Vec2> PointAskedByTutorial();
/// The id of the current tutorial step. Empty while no tutorial runs.
std::string TutorialStepName();
/// Likewise of the current tutorial.
std::string TutorialName();
