#pragma once
#include <functional>

namespace engine {
class Object;
}

namespace Diza {

/// Runs the action on the main thread in the next frame of the game's flow, which may be that of a restarted game: what
/// belongs to the old one needs a Guard. Any thread.
void RunInNextFrame(std::function<void()> action);
/// Runs what has been scheduled until now. An error ends only its own action. The flow calls this in each frame.
void RunScheduledActions(engine::Object& caller);

}  // namespace Diza
