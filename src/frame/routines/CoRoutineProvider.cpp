#include "frame/routines/CoRoutineProvider.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

namespace {

engine::Routine CoroutineAction(std::function<void()> action, float initialExecutionDelay, int numIterations,
                                float iterationDelay) {
    if (initialExecutionDelay > 0) {
        DebugLog::Warning("CoRoutineprovider::StartCoroutineAction: delaying initial execution by {0}Seconds.",
                          initialExecutionDelay);
        co_yield engine::Seconds{initialExecutionDelay};
    }
    numIterations = std::max(1, numIterations);
    for (int i = 0; i < numIterations; ++i) {
        if (i > 0 && iterationDelay > 0) co_yield engine::Seconds{iterationDelay};
        action();
    }
}

engine::Routine CoroutineEnumerator(Ptr<engine::IRoutine> action, float initialExecutionDelay, int numIterations,
                                    float iterationDelay) {
    if (initialExecutionDelay > 0) co_yield engine::Seconds{initialExecutionDelay};
    numIterations = std::max(1, numIterations);
    for (int i = 0; i < numIterations; ++i) {
        if (i > 0 && iterationDelay > 0) co_yield engine::Seconds{iterationDelay};
        co_yield action;
    }
}

}  // namespace

CoRoutineProvider& CoRoutineProvider::Instance() {
    if (!_instance) _instance = engine::SceneObject::Make("CoRoutineProvider").AddComponent<CoRoutineProvider>();
    return *_instance;
}

engine::RoutineHandle CoRoutineProvider::StartCoroutine(std::function<void()> action, float initialExecutionDelay,
                                                        int numIterations, float iterationDelay) {
    return StartRoutine(CoroutineAction(std::move(action), initialExecutionDelay, numIterations, iterationDelay));
}

engine::RoutineHandle CoRoutineProvider::StartCoroutine(Ptr<engine::IRoutine> action, float initialExecutionDelay,
                                                        int numIterations, float iterationDelay) {
    return StartRoutine(CoroutineEnumerator(std::move(action), initialExecutionDelay, numIterations, iterationDelay));
}

}  // namespace Diza
