#pragma once
#include "tutorial/steps/ATutorialStep.h"
#include <deque>

namespace Diza {

/// One run of a tutorial: its steps one after the other, and global steps beside them. Any call that it makes may end
/// it, so its caller holds it meanwhile.
class TutorialBatch final : public Object {
public:
    explicit TutorialBatch(std::string id) : _id(std::move(id)) {}

    const std::string& Id() const { return _id; }
    /// None before the start and after the end.
    const Ptr<ATutorialStep>& CurrentStep() const { return _currentStep; }
    /// Those that have not started yet.
    const std::deque<Ptr<ATutorialStep>>& Steps() const { return _steps; }

    void Add(const Ptr<ATutorialStep>& step);
    void AddGlobal(Ptr<ATutorialStep> step) { _globalSteps.push_back(std::move(step)); }
    void AddPrecondition(Ptr<ITutorialPrecondition> precondition) { _preconditions.Add(std::move(precondition)); }
    void AddCancelCriteria(const Ptr<AStepCompleteCriteria>& criteria);
    void ClearCancelCriteria() { _cancelCriterias.clear(); }

    /// Begins after this step, or with the first for the empty text. An unknown step leaves nothing to do.
    void Start(const std::string& lastFinishedStep);
    void ExecuteGameAction(TutorialGameAction action, const std::string& id);
    /// Ends it as finished, wherever it stands.
    void Complete();
    void Cancel();

    bool Retryable = true;    // else a cancelled batch counts as finished
    bool IsBlocking = false;  // OnUnblock comes at the end, not at the start

    std::function<void()> OnFinished;
    std::function<void()> OnCanceled;
    std::function<void(const std::string& stepId)> OnStepFinished;  // for save points only
    std::function<void(const std::string& where)> OnFailed;         // OnFinished follows
    ITutorialService::Unblock OnUnblock;

private:
    void Next();
    void OnFinishStep();
    void Fail(const std::string& where);
    void Unblock();
    /// Takes everything off the screen. False when the batch had ended before.
    bool End();

    std::string _id;
    std::deque<Ptr<ATutorialStep>> _steps;
    std::vector<Ptr<ATutorialStep>> _globalSteps;
    Ptr<ATutorialStep> _currentStep;
    TutorialPreconditions _preconditions;
    std::vector<Ptr<AStepCompleteCriteria>> _cancelCriterias;
    bool _hasEnded = false;
};

}  // namespace Diza
