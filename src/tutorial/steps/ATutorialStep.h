#pragma once
#include "frame/tutorial/ITutorialService.h"
#include "tutorial/ITutorialPrecondition.h"

namespace Diza {

/// Waits for one condition that ends a step or cancels a batch.
class AStepCompleteCriteria : public Object {
public:
    virtual void Start() {}
    virtual void Stop() {}
    /// Called directly after Start. Returns true if the object to watch doesn't exist.
    virtual bool Failed() const { return false; }
    virtual void EvaluateGameAction(TutorialGameAction, const std::string&) {}

    std::function<void()> OnSuccess;
    bool IsFailState = false;  // if true, the step fails when the condition is met

protected:
    void Signal() const {
        if (const auto tell = OnSuccess) tell();
    }
};

/// The preconditions of a step or a batch.
class TutorialPreconditions {
public:
    void Add(Ptr<ITutorialPrecondition> precondition) { _list.push_back(std::move(precondition)); }
    /// Applies the preconditions in order. Stops and returns false if one fails or throws.
    bool Apply();
    /// Reverts all preconditions in the same order, even those after a failed one. Does nothing unless they have been
    /// applied.
    void Revert();

private:
    std::vector<Ptr<ITutorialPrecondition>> _list;
    bool _isApplied = false;
};

/// One thing that the player is shown or asked to do. A step runs only once. However it ends, it removes its views and
/// reverts its preconditions before it notifies its batch.
class ATutorialStep : public Object {
public:
    explicit ATutorialStep(std::string id) : _id(std::move(id)) {}

    const std::string& Id() const { return _id; }
    bool IsSavePoint() const { return _isSavePoint; }
    void SetSavePoint(bool isSavePoint) { _isSavePoint = isSavePoint; }
    void AddCriteria(const Ptr<AStepCompleteCriteria>& criteria);
    bool HasCriteria() const { return !_criterias.empty(); }
    void AddPrecondition(Ptr<ITutorialPrecondition> precondition) { _preconditions.Add(std::move(precondition)); }

    /// When this returns, the step may already have ended, and the next one may have started.
    void Start();
    void ExecuteGameAction(TutorialGameAction action, const std::string& id);
    void Finish() { End(OnFinish); }
    void FinishWithError() { End(OnError); }
    void Cancel() { End(nullptr); }
    bool HasEnded() const { return _hasEnded; }
    /// Whether nothing is left of what the step has pointed at.
    virtual bool HasLostItsObject() const { return false; }

    std::function<void()> OnFinish;
    std::function<void()> OnError;

protected:
    /// Returns false if something that the step needs is missing.
    virtual bool Show() { return true; }
    /// Also called for a step that was never shown.
    virtual void Hide() {}

private:
    bool TryShow();
    void End(std::function<void()> tell);

    std::string _id;
    std::vector<Ptr<AStepCompleteCriteria>> _criterias;
    TutorialPreconditions _preconditions;
    bool _isSavePoint = false;
    bool _hasEnded = false;
};

/// Shows nothing and only waits for its criteria.
class TutorialStepWait final : public ATutorialStep {
public:
    using ATutorialStep::ATutorialStep;
};

/// Lets some time pass.
class TutorialStepPause final : public ATutorialStep {
public:
    using ATutorialStep::ATutorialStep;
};

}  // namespace Diza
