#pragma once
#include "engine/container/lifecycle.h"
#include "frame/routines/PromiseEnumerator.h"

namespace Diza {

/// Runs work across frames for services, which have no scene object of their own.
class ICoroutineService : public engine::IDisposable {
public:
    /// The first step runs inside the call.
    virtual engine::RoutineHandle StartCoroutine(Ptr<engine::IRoutine> routine) = 0;
    /// Returns a promise, which reports the routine's progress and outcome to listeners.
    virtual Ptr<PromiseEnumerator> StartCoroutineWithPromise(Ptr<engine::IRoutine> routine) = 0;
    /// Returns a promise that lets a limited number of inner routines in a row end within one frame.
    virtual Ptr<DirectChainPromiseEnumerator> StartCoroutineWithDirectChainPromise(Ptr<engine::IRoutine> routine,
                                                                                   int maxIterationsInSameFrame) = 0;

    // These do nothing after Dispose. A promise can be passed as a routine; its listeners are then not called.
    virtual void StopCoroutine(const engine::RoutineHandle& routine) = 0;
    virtual void StopCoroutine(const Ptr<engine::IRoutine>& routine) = 0;
    virtual void StopAllCoroutines() = 0;
};

}  // namespace Diza
