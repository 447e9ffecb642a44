#include "frame/routines/CoroutineService.h"

namespace Diza {

engine::RoutineHandle CoroutineService::StartCoroutine(Ptr<engine::IRoutine> routine) {
    return StartRoutine(std::move(routine));
}

Ptr<PromiseEnumerator> CoroutineService::StartCoroutineWithPromise(Ptr<engine::IRoutine> routine) {
    auto promise = Make<PromiseEnumerator>(std::move(routine), *this);
    StartRoutine(promise);
    return promise;
}

Ptr<DirectChainPromiseEnumerator> CoroutineService::StartCoroutineWithDirectChainPromise(Ptr<engine::IRoutine> routine,
                                                                                         int maxIterationsInSameFrame) {
    auto promise = Make<DirectChainPromiseEnumerator>(std::move(routine), *this, maxIterationsInSameFrame);
    StartRoutine(promise);
    return promise;
}

engine::RoutineHandle CoroutineService::StartCoroutine(std::string_view, const Value&) {
    throw GameError(
        "This method overload is not supported by the system. Please call StartCoroutine(IEnumerator routine);");
}

void CoroutineService::Dispose() {
    if (WasDisposed()) return;
    StopAllCoroutines();
    Object().Destroy();
}

}  // namespace Diza
