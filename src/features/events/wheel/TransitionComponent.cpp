#include "features/events/wheel/TransitionComponent.h"

namespace Diza {

void TransitionComponent::OnCreated() {
    const bool areGiven = _transitionInTween && _transitionOutTween;
    _in.tween = areGiven ? _transitionInTween : TweenTo(_endTransform);
    _out.tween = areGiven ? _transitionOutTween : TweenTo(_startTransform);
}

Ref<engine::TransformTween> TransitionComponent::TweenTo(const Ref<engine::SceneObject>& destination) const {
    for (engine::TransformTween* tween : _tweenContainer->GetAll<engine::TransformTween>())
        if (tween->to == destination) return tween;
    return nullptr;
}

void TransitionComponent::Show(Slide& slide, Slide& opposite, bool immediately) {
    Cancel(opposite);
    if (!slide.tween) return;
    engine::Transform& moved = slide.tween->Transform();
    if (immediately) {
        Cancel(slide);
        return moved.SetLocalPosition(slide.tween->to->Transform().LocalPosition());
    }
    if (slide.origin) return;

    slide.origin = engine::SceneObject::Make(slide.originName, moved.Object().Parent());
    slide.origin->Transform().SetLocal(moved.LocalPosition(), moved.LocalRotation(), moved.LocalScale());
    slide.tween->from = slide.origin;
    slide.tween->ResetToBeginning();
    slide.tween->SetFinished(this, [&slide] { Cancel(slide); });
    slide.tween->SetEnabled(true);
}

void TransitionComponent::Cancel(Slide& slide) {
    if (!slide.origin) return;
    slide.tween->SetEnabled(false);
    slide.origin->Destroy();
}

}  // namespace Diza
