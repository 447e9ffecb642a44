#include "frame/routines/nextFrame.h"
#include "engine/Errors.h"
#include "foundation/Foundation.h"
#include <mutex>

namespace Diza {

namespace {

struct NextFrameActions {
    std::mutex lock;
    std::vector<std::function<void()>> toExecute;
};

}  // namespace

void RunInNextFrame(std::function<void()> action) {
    auto& actions = Foundation::Current().Part<NextFrameActions>();
    const std::lock_guard guard(actions.lock);
    actions.toExecute.push_back(std::move(action));
}

void RunScheduledActions(engine::Object& caller) {
    auto& actions = Foundation::Current().Part<NextFrameActions>();
    std::unique_lock guard(actions.lock);
    const auto batch = std::exchange(actions.toExecute, {});
    guard.unlock();
    for (const auto& action : batch) engine::Errors::Try(&caller, action);
}

}  // namespace Diza
