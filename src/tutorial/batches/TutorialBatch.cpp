#include "tutorial/batches/TutorialBatch.h"

namespace Diza {

void TutorialBatch::Add(const Ptr<ATutorialStep>& step) {
    step->OnFinish = Guard(this, [this] { PtrTo(this)->OnFinishStep(); });
    step->OnError = Guard(this, [this, id = step->Id()] { PtrTo(this)->Fail("its step " + id); });
    _steps.push_back(step);
}

void TutorialBatch::AddCancelCriteria(const Ptr<AStepCompleteCriteria>& criteria) {
    criteria->OnSuccess = Guard(this, [this] { PtrTo(this)->Cancel(); });
    _cancelCriterias.push_back(criteria);
}

void TutorialBatch::Start(const std::string& lastFinishedStep) {
    if (!_preconditions.Apply()) return Fail("its preconditions");
    if (!IsBlocking) Unblock();

    for (const auto& criteria : _cancelCriterias) {
        if (_hasEnded) return;
        criteria->Start();
        if (criteria->Failed()) Cancel();
    }

    _isUnderWay = !lastFinishedStep.empty();
    if (_isUnderWay) {
        const auto saved = std::ranges::find(_steps, lastFinishedStep, [](const auto& step) { return step->Id(); });
        _steps.erase(_steps.begin(), saved == _steps.end() ? saved : saved + 1);
    }
    Next();
    for (const auto& step : _globalSteps)
        if (!_hasEnded) step->Start();
}

void TutorialBatch::Next() {
    if (_hasEnded) return;
    if (_steps.empty()) return Complete();
    if (_checkCancelCriteria) _checkCancelCriteria();
    if (_hasEnded) return;
    const Ptr<ATutorialStep> step = _currentStep = _steps.front();
    _steps.pop_front();
    step->Start();
}

void TutorialBatch::OnFinishStep() {
    if (_hasEnded) return;
    _isUnderWay |= !_currentStep.As<TutorialStepPause>();
    if (_currentStep->IsSavePoint() && OnStepFinished) OnStepFinished(_currentStep->Id());
    Next();
}

void TutorialBatch::ExecuteGameAction(TutorialGameAction action, const std::string& id) {
    const auto check = [&] {
        for (const auto& criteria : _cancelCriterias)
            if (!_hasEnded) criteria->EvaluateGameAction(action, id);
    };
    const Scope end([this, before = std::exchange(_checkCancelCriteria, check)] { _checkCancelCriteria = before; });
    if (const Ptr<ATutorialStep> step = _currentStep) step->ExecuteGameAction(action, id);
    for (const auto& step : _globalSteps) step->ExecuteGameAction(action, id);
    check();
}

void TutorialBatch::Fail(const std::string& where) {
    if (!_hasEnded && OnFailed) OnFailed(where);
    Complete();
}

void TutorialBatch::Complete() {
    if (!End()) return;
    const Scope finish([this] {
        if (OnFinished) OnFinished();
    });
    Unblock();
}

void TutorialBatch::Cancel() {
    if (!End()) return;
    if (const auto& tell = Retryable ? OnCanceled : OnFinished) tell();
    Unblock();
}

bool TutorialBatch::End() {
    if (std::exchange(_hasEnded, true)) return false;
    if (const Ptr<ATutorialStep> step = std::exchange(_currentStep, nullptr)) step->Cancel();
    _steps.clear();
    _preconditions.Revert();
    for (const auto& step : _globalSteps) step->Cancel();
    for (const auto& criteria : _cancelCriterias) criteria->Stop();
    return true;
}

void TutorialBatch::Unblock() {
    if (const auto unblock = std::exchange(OnUnblock, nullptr)) unblock(true);
}

}  // namespace Diza
