#pragma once
#include "tutorial/ITutorialPrecondition.h"
#include "tutorial/ITutorialService.h"

namespace Diza {

/// Watches for one thing that ends a step, or cancels a batch.
class AStepCompleteCriteria : public Object {
public:
    virtual void Start() {}
    virtual void Stop() {}
    /// Asked right after Start: what it would watch is not there.
    virtual bool Failed() const { return false; }
    virtual void EvaluateGameAction(TutorialGameAction, const std::string&) {}

    std::function<void()> OnSuccess;
    bool IsFailState = false;  // what it watches for makes the step fail

protected:
    void Signal() const {
        if (const auto tell = OnSuccess) tell();
    }
};

/// The preconditions of a step or a batch.
class TutorialPreconditions {
public:
    void Add(Ptr<ITutorialPrecondition> precondition) { _list.push_back(std::move(precondition)); }
    /// In order, up to the first that fails or throws.
    bool Apply();
    /// All of them in the same order, also those behind one that failed. Only once, and only after Apply.
    void Revert();

private:
    std::vector<Ptr<ITutorialPrecondition>> _list;
    bool _isApplied = false;
};

/// One thing that the player is shown or asked to do. It runs once. Whichever way it ends, it leaves the screen and
/// reverts its preconditions before its batch is told.
class ATutorialStep : public Object {
public:
    explicit ATutorialStep(std::string id) : _id(std::move(id)) {}

    const std::string& Id() const { return _id; }
    bool IsSavePoint() const { return _isSavePoint; }
    void SetSavePoint(bool isSavePoint) { _isSavePoint = isSavePoint; }
    void AddCriteria(const Ptr<AStepCompleteCriteria>& criteria);
    bool HasCriteria() const { return !_criterias.empty(); }
    void AddPrecondition(Ptr<ITutorialPrecondition> precondition) { _preconditions.Add(std::move(precondition)); }

    /// The step may have ended, and the next one begun, when it returns.
    void Start();
    void ExecuteGameAction(TutorialGameAction action, const std::string& id);
    void Finish() { End(OnFinish); }
    void FinishWithError() { End(OnError); }
    void Cancel() { End(nullptr); }
    bool HasEnded() const { return _hasEnded; }

    std::function<void()> OnFinish;
    std::function<void()> OnError;

protected:
    /// False when something that it needs is missing.
    virtual bool Show() { return true; }
    /// Also runs for a step that was never shown.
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

/// Shows nothing and waits for its criteria.
class TutorialStepWait final : public ATutorialStep {
public:
    using ATutorialStep::ATutorialStep;
};

}  // namespace Diza
