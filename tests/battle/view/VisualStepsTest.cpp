/*
 * Checks the order in which queued visual steps start and end: in a row, in nested blocks, in
 * forks, after clearing and after a timeout. Add notes "+name" at a step's start and "-name" at
 * its end, so that one string shows the whole course. A HeldStep runs until a test finishes it,
 * the waiting steps until enough time has passed. A block is open as long as the object returned
 * for it lives, and takes in the steps added meanwhile.
 */
#include "battle/view/steps/VisualSteps.h"

#include "support/game/VisualsStage.h"

namespace Diza {
namespace {

/// A step that only ends when the test says so.
struct HeldStep final : VisualStep {
    void ExecuteInternal() override {}
};

class VisualStepsTest : public VisualsStage {
protected:
    VisualStepsTest() : VisualsStage({}, false) {}

    template <class Step = HeldStep, class... Args>
    Ptr<Step> Add(std::string name, Args... args) {
        const Ptr<Step> step = Make<Step>(args...);
        // Both callbacks are set before the step is added, because an idle queue starts it within
        // AddStep.
        step->SetOnExecuteStart([name] { SteppedEngine::Record("+" + name); });
        step->SetOnExecuteFinish([name] { SteppedEngine::Record("-" + name); });
        steps->AddStep(step);
        return step;
    }

    Ptr<VisualSteps> steps = Make<VisualSteps>();
};

TEST_F(VisualStepsTest, StepsRunOneAfterTheOtherAndFinishOnce) {
    const auto a = Add("a");
    Add<GenericVisualStep>("b");
    const auto c = Add("c");
    EXPECT_EQ(engine.Recorded(), "+a");

    a->Finish();
    // A second Finish must neither note "-a" again nor push the queue on past "c".
    a->Finish();
    EXPECT_EQ(engine.Recorded(), "-a, +b, -b, +c");
    EXPECT_TRUE(steps->IsRunning());
    c->Finish();
    EXPECT_FALSE(steps->IsRunning());
}

TEST_F(VisualStepsTest, BlocksNestAndStartWhenTheyClose) {
    {
        const auto sequence = steps->SequentialBlock();
        {
            const auto together = steps->ParallelBlock();
            Add<WaitVisualStep>("slow", 0.5f);
            Add<RoutineWaitVisualStep>("fast", 0.2f);
        }
        EXPECT_TRUE(steps->GetLatestEnqueuedStep().As<ParallelVisualStep>());
        { const auto empty = steps->ForkBlock(); }
        Add<GenericVisualStep>("last");
        EXPECT_FALSE(steps->IsRunning());
    }
    Wait(1);
    // "fast" ends after 0.2 seconds, but "last" has to wait for "slow" at 0.5.
    EXPECT_EQ(engine.Recorded(), "+slow, +fast, -fast, -slow, +last, -last");
    EXPECT_THROW(steps->StopSequencing(), GameError);
}

TEST_F(VisualStepsTest, TheQueueWaitsOnlyForTheLeadOfAFork) {
    {
        const auto fork = steps->ForkBlock();
        Add<WaitVisualStep>("lead", 0.1f);
        Add<WaitVisualStep>("other", 2.0f);
    }
    Wait(0.5);
    // The lead ended at 0.1, so the queue is free although "other" runs on until 2.0.
    EXPECT_FALSE(steps->IsRunning());
    Wait(2);
    EXPECT_EQ(engine.Recorded(), "+lead, +other, -lead, -other");
}

TEST_F(VisualStepsTest, AClearedQueueAlsoEndsTheStepsInsideABlockAtOnce) {
    Ref<VisualStep> inner;
    {
        const auto together = steps->ParallelBlock();
        inner = Add("inner").Get();
    }
    EXPECT_TRUE(inner);
    steps->Clear();
    EXPECT_FALSE(inner) << "what it has planned would still run in this frame";
}

TEST_F(VisualStepsTest, OnlyAStepThatIsStillRunningTimesOut) {
    const Ptr<HeldStep> punctual = Make<HeldStep>(), stuck = Make<HeldStep>();
    for (const auto& step : {punctual, stuck}) {
        step->UseFinishTimeout();
        steps->AddStep(step);
    }
    // Lets "stuck" begin right away. The checks below place its timeout between 4.5 and 5.5
    // seconds after that.
    punctual->Finish();
    Wait(4.5);
    EXPECT_TRUE(steps->IsRunning());
    Wait(1);
    EXPECT_FALSE(steps->IsRunning());
    EXPECT_TRUE(stuck->TimedOut);
    EXPECT_FALSE(punctual->TimedOut);
}

}  // namespace
}  // namespace Diza
