#include "tutorial/steps/ATutorialStep.h"
#include "engine/Errors.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/logging/faults.h"

namespace Diza {

bool TutorialPreconditions::Apply() {
    _isApplied = true;
    for (const auto& precondition : _list) {
        if (!_isApplied) break;  // the previous precondition has ended the step or batch
        try {
            precondition->Apply();
            if (!precondition->HasFailed()) continue;
        } catch (const std::exception& error) {
            RecordFault("Failed to apply precondition", "", &error);
        }
        const ITutorialPrecondition& failed = *precondition;
        DebugLog::Notice("precondition {0} failed", ReadableName(typeid(failed).name()));
        return false;
    }
    return true;
}

void TutorialPreconditions::Revert() {
    if (!std::exchange(_isApplied, false)) return;
    for (const auto& precondition : _list) precondition->Revert();
}

void ATutorialStep::AddCriteria(const Ptr<AStepCompleteCriteria>& criteria) {
    criteria->OnSuccess = Guard(this, [this, fails = criteria->IsFailState] { fails ? FinishWithError() : Finish(); });
    _criterias.push_back(criteria);
}

void ATutorialStep::Start() {
    if (_hasEnded) {
        DebugLog::Error("Tutorial Step - started step before success criteria is set. This step cannot be finished.");
        return;
    }
    const Ptr<ATutorialStep> self = PtrTo(this);
    if (!_preconditions.Apply()) return FinishWithError();
    for (const auto& criteria : _criterias) {
        if (_hasEnded) return;
        criteria->Start();
        if (criteria->Failed()) return FinishWithError();
    }
    if (!_hasEnded && !TryShow()) FinishWithError();
}

/// Catches exceptions, so that a failed step doesn't leave its blocker on the screen.
bool ATutorialStep::TryShow() {
    try {
        return Show();
    } catch (const GameError& error) {
        engine::Errors::Report(error);
        return false;
    }
}

void ATutorialStep::ExecuteGameAction(TutorialGameAction action, const std::string& id) {
    for (const auto& criteria : _criterias)
        if (!_hasEnded) criteria->EvaluateGameAction(action, id);
}

void ATutorialStep::End(std::function<void()> tell) {
    if (std::exchange(_hasEnded, true)) return;
    const Ptr<ATutorialStep> self = PtrTo(this);
    for (const auto& criteria : _criterias) criteria->Stop();
    Hide();
    _preconditions.Revert();
    if (tell) tell();
}

}  // namespace Diza
