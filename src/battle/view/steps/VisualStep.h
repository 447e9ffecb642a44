#pragma once

#include "base/Object.h"
#include "battle/events/IGameStateEvent.h"
#include "ui/Callback.h"

namespace Diza {

class UnitView;

/// One thing to show, which takes any number of frames.
class IVisualStep {
public:
    virtual ~IVisualStep() = default;

    virtual void Execute() = 0;
    /// Since it was last started.
    virtual bool Finished() const = 0;
    /// Belongs to whoever runs the step.
    virtual void SetOnFinish(Callback callback) = 0;
    /// Raised before the step's own work.
    virtual void SetOnExecuteStart(Callback callback) = 0;
    /// Raised before OnFinish.
    virtual void SetOnExecuteFinish(Callback callback) = 0;
};

/// The base of all steps. A step lives as long as the queue that it was given to, also after it has finished, so what
/// it hands out for later needs only Guard(this, …).
class VisualStep : public Object, public IVisualStep {
public:
    void Execute() override;
    bool Finished() const override { return _finished; }
    void SetOnFinish(Callback callback) override { _onFinish = std::move(callback); }
    void SetOnExecuteStart(Callback callback) override { _onExecuteStart = std::move(callback); }
    void SetOnExecuteFinish(Callback callback) override { _onExecuteFinish = std::move(callback); }

    /// The start of Execute, without the timeout and without the work.
    void BeginExecute();
    /// From now on Execute finishes the step after Timeout seconds at the latest.
    void UseFinishTimeout() { _scheduleFinishTimeout = true; }
    /// Only the first call counts.
    void Finish();
    void FinishTimeout();

    /// Plays the death of a barrel, mortar or tree that has died, and tells whether it did.
    static void Die(UnitView& unitView, bool died, std::function<void(bool)> onFinished);

    float Timeout = 5;  // seconds
    bool TimedOut = false;

protected:
    virtual void ExecuteInternal() = 0;
    /// An override calls this one first.
    virtual void FinishExecute();

private:
    Callback _onFinish;
    Callback _onExecuteStart;
    Callback _onExecuteFinish;
    bool _scheduleFinishTimeout = false;
    bool _isFinishing = false;
    bool _finished = false;
};

/// Finishes at once; what it shows is in its callbacks.
class GenericVisualStep : public VisualStep {
public:
    GenericVisualStep() = default;
    explicit GenericVisualStep(Callback onExecuteStart) { SetOnExecuteStart(std::move(onExecuteStart)); }

private:
    void ExecuteInternal() override { Finish(); }
};

/// A step whose visible result can be taken back.
class UndoableVisualStep final : public GenericVisualStep, public BattleLogic::IUndoable {
public:
    explicit UndoableVisualStep(Callback undo) { UndoAction = std::move(undo); }
};
using IUndoableVisualStep = UndoableVisualStep;

/// Waits by the game's clock, whatever the time scale.
class WaitVisualStep final : public VisualStep {
public:
    explicit WaitVisualStep(float seconds) : _seconds(seconds) {}

private:
    void ExecuteInternal() override;

    float _seconds;
};

/// Waits by frame time.
class RoutineWaitVisualStep final : public VisualStep {
public:
    explicit RoutineWaitVisualStep(float seconds) : _seconds(seconds) {}

private:
    void ExecuteInternal() override;

    float _seconds;
};

}  // namespace Diza
