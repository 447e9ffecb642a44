#pragma once

#include "base/Object.h"
#include "frame/Callback.h"
#include "rules/events/IGameStateEvent.h"

namespace Diza {

class UnitView;

/// One thing to show, which may take any number of frames.
class IVisualStep {
public:
    virtual ~IVisualStep() = default;

    virtual void Execute() = 0;
    /// Returns true if the step has finished since it was last started.
    virtual bool Finished() const = 0;
    /// Reserved for whoever runs the step.
    virtual void SetOnFinish(Callback callback) = 0;
    /// Sets a callback that is called before the step's own work begins.
    virtual void SetOnExecuteStart(Callback callback) = 0;
    /// Sets a callback that is called before OnFinish.
    virtual void SetOnExecuteFinish(Callback callback) = 0;
    /// Ends the step where it is, with the steps inside it. No callback that it has handed out does anything any more.
    virtual void Abandon() = 0;
};

/// The base of all steps. A step lives as long as the queue that received it, even after it has finished, so callbacks
/// that it hands out need only Guard(this, …).
class VisualStep : public Object, public IVisualStep {
public:
    void Execute() override;
    bool Finished() const override { return _finished; }
    void SetOnFinish(Callback callback) override { _onFinish = std::move(callback); }
    void SetOnExecuteStart(Callback callback) override { _onExecuteStart = std::move(callback); }
    void SetOnExecuteFinish(Callback callback) override { _onExecuteFinish = std::move(callback); }
    void Abandon() override { EndLife(); }

    /// Begins the step like Execute, but without the timeout and without the step's own work.
    void BeginExecute();
    /// Makes Execute finish the step after Timeout seconds at the latest.
    void UseFinishTimeout() { _scheduleFinishTimeout = true; }
    /// Finishes the step. Later calls do nothing.
    void Finish();
    void FinishTimeout();

    /// Plays the death of a barrel, mortar or tree if `died` is true, and reports whether it did.
    static void Die(UnitView& unitView, bool died, std::function<void(bool)> onFinished);

    float Timeout = 5;  // in seconds
    bool TimedOut = false;

protected:
    virtual void ExecuteInternal() = 0;
    /// Overrides must call this implementation first.
    virtual void FinishExecute();
    /// Runs the action after so many seconds of the game's clock, if the step still lives then.
    void After(float seconds, Callback action);

private:
    Callback _onFinish;
    Callback _onExecuteStart;
    Callback _onExecuteFinish;
    bool _scheduleFinishTimeout = false;
    bool _isFinishing = false;
    bool _finished = false;
};

/// Finishes at once. What it shows is in its callbacks.
class GenericVisualStep : public VisualStep {
public:
    GenericVisualStep() = default;
    explicit GenericVisualStep(Callback onExecuteStart) { SetOnExecuteStart(std::move(onExecuteStart)); }

private:
    void ExecuteInternal() override { Finish(); }
};

/// A step whose visible result can be undone.
class UndoableVisualStep final : public GenericVisualStep, public BattleLogic::IUndoable {
public:
    explicit UndoableVisualStep(Callback undo) { UndoAction = std::move(undo); }
};
using IUndoableVisualStep = UndoableVisualStep;

/// Waits by the game's clock, regardless of the time scale.
class WaitVisualStep final : public VisualStep {
public:
    explicit WaitVisualStep(float seconds) : _seconds(seconds) {}

private:
    void ExecuteInternal() override;

    float _seconds;
};

/// Waits by frame time, which follows the time scale.
class RoutineWaitVisualStep final : public VisualStep {
public:
    explicit RoutineWaitVisualStep(float seconds) : _seconds(seconds) {}

private:
    void ExecuteInternal() override;

    float _seconds;
};

}  // namespace Diza
