#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Runs routines for code that is neither injected nor part of a scene:
/// CoRoutineProvider::Instance().StartCoroutine(…). Stands on an object of its own, which is made at first use and
/// outlasts its scene.
class CoRoutineProvider final : public engine::Component {
public:
    static CoRoutineProvider& Instance();

    engine::RoutineHandle StartCoroutine(Ptr<engine::IRoutine> routine) { return StartRoutine(std::move(routine)); }
    /// Runs the action at least once, with delays in game seconds before the first run and between the runs.
    engine::RoutineHandle StartCoroutine(std::function<void()> action, float initialExecutionDelay, int numIterations,
                                         float iterationDelay);
    /// The same for a routine; each run lasts to its end. Running an ended routine again does nothing.
    engine::RoutineHandle StartCoroutine(Ptr<engine::IRoutine> action, float initialExecutionDelay, int numIterations,
                                         float iterationDelay);

    void OnCreated() override { Object().KeepAcrossScenes(); }

private:
    static inline Ref<CoRoutineProvider> _instance;
};

}  // namespace Diza
