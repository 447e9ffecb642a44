#pragma once
#include "engine/scene/Component.h"
#include "frame/routines/ICoroutineService.h"

namespace Diza {

/// Stands in the first scene and lasts to the end of the game.
class CoroutineService final : public engine::Component, public ICoroutineService {
public:
    engine::RoutineHandle StartCoroutine(Ptr<engine::IRoutine> routine) override;
    Ptr<PromiseEnumerator> StartCoroutineWithPromise(Ptr<engine::IRoutine> routine) override;
    Ptr<DirectChainPromiseEnumerator> StartCoroutineWithDirectChainPromise(Ptr<engine::IRoutine> routine,
                                                                           int maxIterationsInSameFrame) override;
    /// Always throws: routines can't be started by the name of a method.
    engine::RoutineHandle StartCoroutine(std::string_view methodName, const Value& argument = {});

    void StopCoroutine(const engine::RoutineHandle& routine) override { StopRoutine(routine); }
    void StopCoroutine(const Ptr<engine::IRoutine>& routine) override { StopRoutine(routine); }
    void StopAllCoroutines() override { StopAllRoutines(); }

    /// Stops everything and destroys its scene object.
    void Dispose() override;
    bool WasDisposed() const { return IsDestroyed(); }
};

}  // namespace Diza
