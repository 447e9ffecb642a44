#pragma once
#include "assets/manifests/AssetServiceSettings.h"
#include "frame/routines/ICoroutineService.h"

/// Helpers for routines of the asset service that run other routines.
namespace Diza {

/// `co_yield Failure("…")` makes the promise fail that runs the routine. Without a promise the routine continues, so
/// `co_return` must follow.
inline Ptr<PromiseFailureYieldInstruction> Failure(std::string error) {
    return Make<PromiseFailureYieldInstruction>(std::move(error));
}

/// Starts a routine. When an inner routine ends, the outer one continues in the same frame.
inline Ptr<DirectChainPromiseEnumerator> StartChain(ICoroutineService& coroutines, Ptr<engine::IRoutine> routine) {
    return coroutines.StartCoroutineWithDirectChainPromise(
        std::move(routine), AssetServiceConstants::DirectChainCoroutineProviderMaxIterationsInSameFrame);
}

/// A routine that runs separately, so that the routine waiting for it can handle its failure.
///
///     const AssetStep step(_coroutines, Fetch());
///     while (step.IsRunning()) co_yield engine::NextFrame();
///     if (step.HasFailed()) …
class AssetStep {
public:
    AssetStep(ICoroutineService& coroutines, Ptr<engine::IRoutine> routine)
        : _promise(StartChain(coroutines, std::move(routine))) {
        _promise->OnFailure(
            [error = _error](const PromiseFailureYieldInstruction& failure) { *error = failure.Error; });
    }

    /// Calls the action when the routine ends, whether it succeeds or fails, and even if nothing waits for it any more.
    void OnEnd(std::function<void()> action) const {
        _promise->OnFailure([action](const auto&) { action(); }).OnSuccess(action);
    }

    bool IsRunning() const { return !_promise->IsMarkedAsFinished(); }
    bool HasFailed() const { return !_error->empty(); }
    const std::string& Error() const { return *_error; }

private:
    Ptr<APromiseEnumerator> _promise;
    Ptr<std::string> _error = Make<std::string>();
};

}  // namespace Diza
