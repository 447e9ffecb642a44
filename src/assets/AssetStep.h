#pragma once
#include "app/core/routines/ICoroutineService.h"
#include "assets/manifests/AssetServiceSettings.h"

/// How the routines of the asset service run each other.
namespace Diza {

/// `co_yield Failure("…")` ends the promise that runs the routine. A plain host goes on, so `co_return` follows.
inline Ptr<PromiseFailureYieldInstruction> Failure(std::string error) {
    return Make<PromiseFailureYieldInstruction>(std::move(error));
}

/// Starts a routine whose inner routines hand back within the frame.
inline Ptr<DirectChainPromiseEnumerator> StartChain(ICoroutineService& coroutines, Ptr<engine::IRoutine> routine) {
    return coroutines.StartCoroutineWithDirectChainPromise(
        std::move(routine), AssetServiceConstants::DirectChainCoroutineProviderMaxIterationsInSameFrame);
}

/// A routine that runs on its own, so that its failure doesn't end the one that waits for it.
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

    /// Runs at its end, whatever the outcome, also when nobody waits any more.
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
