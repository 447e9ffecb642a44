#include "ui/screens/TransitioningScreen.h"
#include "assets/templates/UiUtils.h"
#include "engine/animation/Tween.h"

namespace Diza {

namespace {

/// Makes a transform tween start at the current place of its object, and returns the marker of that place. Returns null
/// for any other tween.
Ref<engine::SceneObject> AnchorStartOf(engine::Tween& tween, std::string name) {
    auto* moving = dynamic_cast<engine::TransformTween*>(&tween);
    if (!moving) return {};
    engine::SceneObject& anchor = engine::SceneObject::Make(std::move(name));
    const engine::Transform& place = tween.Transform();
    anchor.Transform().SetLocal(place.Position(), place.Rotation(), place.LocalScale());
    moving->from = anchor;
    return anchor;
}

}  // namespace

void TransitioningScreen::ShowTransitionInAnimation(float animationDelay) {
    if (std::exchange(_inAnimationRunning, true)) return;
    const bool wasLeaving = CancelTransitionOutAnimation();
    const Ref<engine::Tween> tween = transitionInTween();
    if (!tween) return OnTransitionInAnimFinished();

    _transitionInGO = AnchorStartOf(*tween, "InTransitionFrom");
    tween->ResetToBeginning();
    tween->SetFinished(this, &TransitioningScreen::OnTransitionInAnimFinished);
    tween->StartRoutine(StartInTween(tween, wasLeaving ? 0 : animationDelay));
}

engine::Routine TransitioningScreen::StartInTween(Ref<engine::Tween> tween, float delay) {
    co_yield engine::Seconds{delay};
    if (_inAnimationRunning) tween->SetEnabled(true);
}

void TransitioningScreen::ShowTransitionOutAnimation() {
    if (std::exchange(_outAnimationRunning, true)) return;
    CancelTransitionInAnimation();
    const Ref<engine::Tween> tween = transitionOutTween();
    if (!tween) return OnTransitionOutFinished();

    _transitionOutGO = AnchorStartOf(*tween, "OutTransitionFrom");
    tween->SetEnabled(true);
    tween->ResetToBeginning();
    tween->SetFinished(this, &TransitioningScreen::OnTransitionOutFinished);
}

void TransitioningScreen::OnTransitionInAnimFinished() {
    _inAnimationRunning = false;
    UiUtils::Destroy(_transitionInGO.Get());
}

void TransitioningScreen::OnTransitionOutFinished() {
    _outAnimationRunning = false;
    UiUtils::Destroy(_transitionOutGO.Get());
}

void TransitioningScreen::CancelTransitionInAnimation() {
    if (!std::exchange(_inAnimationRunning, false)) return;
    if (const auto tween = transitionInTween()) tween->SetEnabled(false);
    UiUtils::Destroy(_transitionInGO.Get());
}

bool TransitioningScreen::CancelTransitionOutAnimation() {
    if (!std::exchange(_outAnimationRunning, false)) return false;
    if (const auto tween = transitionOutTween()) tween->SetEnabled(false);
    UiUtils::Destroy(_transitionOutGO.Get());
    return true;
}

}  // namespace Diza
