#include "main/launch/followTutorial.h"
#include "engine/drawing/Camera.h"
#include "engine/input/UICamera.h"
#include "engine/script/Script.h"
#include "engine/script/SeenScreen.h"
#include "tutorial/TutorialService.h"
#include "tutorial/batches/TutorialBatch.h"
#include "tutorial/steps/FullscreenBlockedPrecondition.h"
#include "tutorial/steps/TutorialStepCharacter.h"
#include "tutorial/steps/hintSteps.h"
#include "tutorial/steps/popupSteps.h"

namespace {

constexpr double ReadingSeconds = 2;  // cameras and units come to rest meanwhile
constexpr int MostTapsForOneStep = 20;

base::Ptr<Diza::ATutorialStep> RunningStep() {
    const auto& tutorials = Diza::MainGameInstaller::Resolve<Diza::TutorialService>();
    if (!tutorials.LastFailure().empty()) throw base::GameError(tutorials.LastFailure());
    return tutorials.CurrentTutorial() ? tutorials.CurrentTutorial()->CurrentStep() : nullptr;
}

/// Returns nothing while the scene that draws the object is still loading.
std::optional<base::Vec2> PointOnScreen(const engine::SceneObject& object) {
    const engine::Camera* camera = engine::Camera::ForLayer(object.Layer());
    if (!camera) return std::nullopt;
    return camera->WorldToScreen(object.Transform().Position()).XY();
}

/// Returns nothing when the step asks for no tap.
std::optional<base::Vec2> PointAskedFor(const base::Ptr<Diza::ATutorialStep>& step) {
    if (const auto arrow = step.As<Diza::TutorialStepArrow>();
        arrow && !arrow->Targets().empty() && arrow->Targets().front())
        return PointOnScreen(*arrow->Targets().front());
    if (step.As<Diza::TutorialStepTerrainPopup>() || step.As<Diza::TutorialStepImageDialog>())
        return PointOnScreen(*base::Ref(engine::SceneObject::Find("TutorialConfirm")));
    if (step.As<Diza::TutorialStepCharacter>() ||
        engine::SceneObject::Find(Diza::FullscreenBlockedPrecondition::BlockerName))
        return engine::SeenScreen::Screen().Center();
    return std::nullopt;
}

}  // namespace

void FollowTutorial(engine::Script& script, int count) {
    base::Ptr<Diza::ATutorialStep> last;
    for (int tries = 0;; ++tries) {
        script.Step(ReadingSeconds);
        const base::Ptr<Diza::ATutorialStep> step = RunningStep();
        if (!step || count == 0) return;
        if (std::exchange(last, step) != step) tries = 0;
        if (tries == MostTapsForOneStep) throw base::GameError("the tutorial is stuck at its step " + step->Id());

        if (const auto point = PointAskedFor(step))
            count -= script.Tap(*point);
        else if (tries > 0)
            return;
    }
}

std::optional<base::Vec2> PointAskedByTutorial() { return PointAskedFor(RunningStep()); }

std::string TutorialStepName() {
    const base::Ptr<Diza::ATutorialStep> step = RunningStep();
    return step ? step->Id() : "";
}

std::string TutorialName() {
    const auto& tutorials = Diza::MainGameInstaller::Resolve<Diza::TutorialService>();
    return tutorials.CurrentTutorial() ? tutorials.CurrentTutorial()->Id() : "";
}

void FollowTutorialIfAsked(engine::Script& script) {
    if (PointAskedByTutorial()) FollowTutorial(script);
}
