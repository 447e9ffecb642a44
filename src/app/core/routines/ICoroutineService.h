#pragma once
#include "app/core/routines/PromiseEnumerator.h"
#include "engine/container/lifecycle.h"

namespace Diza {

/// Runs work across frames for services, which have no scene object of their own.
class ICoroutineService : public engine::IDisposable {
public:
    /// The first step runs inside the call.
    virtual engine::RoutineHandle StartCoroutine(Ptr<engine::IRoutine> routine) = 0;
    /// The same, telling listeners how it goes and how it ends.
    virtual Ptr<PromiseEnumerator> StartCoroutineWithPromise(Ptr<engine::IRoutine> routine) = 0;
    /// The same; so many inner routines in a row may end within one frame.
    virtual Ptr<DirectChainPromiseEnumerator> StartCoroutineWithDirectChainPromise(Ptr<engine::IRoutine> routine,
                                                                                   int maxIterationsInSameFrame) = 0;

    // Harmless after the end. A promise is stopped as the routine that its start gave; its listeners are not told.
    virtual void StopCoroutine(const engine::RoutineHandle& routine) = 0;
    virtual void StopCoroutine(const Ptr<engine::IRoutine>& routine) = 0;
    virtual void StopAllCoroutines() = 0;
};

}  // namespace Diza
