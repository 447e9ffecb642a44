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
    /// Closes its block at the end of the scope.
    using Block = Scope<Callback>;

    /// On an idle queue, outside all blocks, the step starts inside the call.
    void AddStep(Ptr<IVisualStep> step) override;
    /// Steps in a block that is still open don't count.
    bool IsRunning() const override { return _isRunningVisualStep || _next < _steps.size(); }
    /// After a block has closed, the step that was made of it.
    const Ptr<IVisualStep>& GetLatestEnqueuedStep() const { return _lastEnqueued; }

    /// Ends all steps, running ones too, without finishing them.
    void Clear();

    // The call that closes a block decides its kind. Closing while none is open is an error.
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

    VisualStepList _steps;  // finished ones too: their animations and forks may still be running
    size_t _next = 0;
    bool _isRunningVisualStep = false;
    std::vector<VisualStepList> _blocks;  // the innermost last
    Ptr<IVisualStep> _lastEnqueued;
};

}  // namespace Diza
