#pragma once

#include "base/Guard.h"
#include "battle/view/steps/compositeSteps.h"

namespace Diza {

class IVisualSteps {
public:
    virtual ~IVisualSteps() = default;

    virtual void AddStep(Ptr<IVisualStep> step) = 0;
    virtual bool IsRunning() const = 0;
};

/// Shows steps one after the other. Steps added inside a block become one step when the block closes:
///
///     {
///         const auto block = steps.ParallelBlock();
///         steps.AddStep(blow);
///         steps.AddStep(sparks);
///     }
class VisualSteps final : public Object, public IVisualSteps {
public:
    /// Closes its block at the end of the C++ scope.
    using Block = Scope<Callback>;

    /// If the queue is idle and no block is open, the step starts before this function returns.
    void AddStep(Ptr<IVisualStep> step) override;
    /// Returns true while a step runs or waits. Steps in an open block don't count.
    bool IsRunning() const override { return _isRunningVisualStep || _next < _steps.size(); }
    /// Returns the last step that was queued. After a block has closed, that is the step made from the block.
    const Ptr<IVisualStep>& GetLatestEnqueuedStep() const { return _lastEnqueued; }

    /// Raised when the last step has finished.
    Event<> OnAllShown;

    /// Destroys all steps, including running ones, without finishing them.
    void Clear();

    // The function that closes a block decides its kind. Closing without an open block is an error.
    void StartParallelizing() { _blocks.emplace_back(); }
    void StartSequencing() { _blocks.emplace_back(); }
    void StopParallelizing() { AddStep(Make<ParallelVisualStep>(PopBlock())); }
    void StopSequencing() { AddStep(Make<SequentialVisualStep>(PopBlock())); }
    void StopForking() { AddStep(Make<ForkVisualStep>(PopBlock())); }

    [[nodiscard]] Block ParallelBlock() { return Open(&VisualSteps::StopParallelizing); }
    [[nodiscard]] Block SequentialBlock() { return Open(&VisualSteps::StopSequencing); }
    [[nodiscard]] Block ForkBlock() { return Open(&VisualSteps::StopForking); }

private:
    Block Open(void (VisualSteps::*close)());
    VisualStepList PopBlock();
    void RunNextStep();

    VisualStepList _steps;  // includes finished steps, whose animations and forks may still be running
    size_t _next = 0;
    bool _isRunningVisualStep = false;
    std::vector<VisualStepList> _blocks;  // ends with the innermost block
    Ptr<IVisualStep> _lastEnqueued;
};

}  // namespace Diza
