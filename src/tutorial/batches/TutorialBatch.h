#pragma once
#include "tutorial/steps/ATutorialStep.h"
#include <deque>

namespace Diza {

/// One run of a tutorial. Its steps run one after the other, and its global steps run in parallel. Any callback may end
/// the batch, so callers must keep a Ptr to it during each call.
class TutorialBatch final : public Object {
public:
    explicit TutorialBatch(std::string id) : _id(std::move(id)) {}

    const std::string& Id() const { return _id; }
    /// Returns null before the start and after the end.
    const Ptr<ATutorialStep>& CurrentStep() const { return _currentStep; }
    /// Returns the steps that haven't started yet.
    const std::deque<Ptr<ATutorialStep>>& Steps() const { return _steps; }
    /// Whether a step is over, pauses apart, in this run or before it.
    bool IsUnderWay() const { return _isUnderWay; }

    void Add(const Ptr<ATutorialStep>& step);
    void AddGlobal(Ptr<ATutorialStep> step) { _globalSteps.push_back(std::move(step)); }
    void AddPrecondition(Ptr<ITutorialPrecondition> precondition) { _preconditions.Add(std::move(precondition)); }
    void AddCancelCriteria(const Ptr<AStepCompleteCriteria>& criteria);
    void ClearCancelCriteria() { _cancelCriterias.clear(); }

    /// Starts with the step after this one, or with the first step if the id is empty. If the id is unknown, no step
    /// remains.
    void Start(const std::string& lastFinishedStep);
    void ExecuteGameAction(TutorialGameAction action, const std::string& id);
    /// Finishes the batch, whichever step it is in.
    void Complete();
    void Cancel();

    bool Retryable = true;    // if false, a cancelled batch counts as finished
    bool IsBlocking = false;  // if true, OnUnblock is called at the end instead of the start

    std::function<void()> OnFinished;
    std::function<void()> OnCanceled;
    std::function<void(const std::string& stepId)> OnStepFinished;  // only called for save points
    std::function<void(const std::string& where)> OnFailed;         // called before OnFinished
    ITutorialService::Unblock OnUnblock;

private:
    void Next();
    void OnFinishStep();
    void Fail(const std::string& where);
    void Unblock();
    /// Removes everything from the screen. Returns false if the batch had already ended.
    bool End();

    std::string _id;
    std::deque<Ptr<ATutorialStep>> _steps;
    std::vector<Ptr<ATutorialStep>> _globalSteps;
    Ptr<ATutorialStep> _currentStep;
    TutorialPreconditions _preconditions;
    std::vector<Ptr<AStepCompleteCriteria>> _cancelCriterias;
    /// Set during a game action. One that ends a step may also have taken the player away from what the next one needs.
    std::function<void()> _checkCancelCriteria;
    bool _isUnderWay = false;
    bool _hasEnded = false;
};

}  // namespace Diza
