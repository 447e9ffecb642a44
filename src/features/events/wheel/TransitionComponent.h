#pragma once
#include "engine/animation/Tween.h"

namespace Diza {

/// Moves an object in and out between two places. A slide starts at the object's current place and cancels the opposite
/// slide.
class TransitionComponent final : public engine::Component {
public:
    void ShowTransitionInAnimation(bool immediately) { Show(_in, _out, immediately); }
    void ShowTransitionOutAnimation(bool immediately) { Show(_out, _in, immediately); }
    void CancelTransitionInAnimation() { Cancel(_in); }
    void CancelTransitionOutAnimation() { Cancel(_out); }

    void OnCreated() override;

    FIELDS(_tweenContainer, _endTransform, _startTransform, _transitionInTween, _transitionOutTween)

private:
    struct Slide {
        const char* originName;
        Ref<engine::TransformTween> tween = {};
        Ref<engine::SceneObject> origin = {};  // marks the start of the slide; null when no slide is running
    };

    Ref<engine::TransformTween> TweenTo(const Ref<engine::SceneObject>& destination) const;
    void Show(Slide& slide, Slide& opposite, bool immediately);
    static void Cancel(Slide& slide);

    Ref<engine::SceneObject> _tweenContainer;
    Ref<engine::SceneObject> _endTransform, _startTransform;              // the targets of the slides in and out
    Ref<engine::TransformTween> _transitionInTween, _transitionOutTween;  // if null, they are searched on the container
    Slide _in{"InTransitionFrom"}, _out{"OutTransitionFrom"};
};

}  // namespace Diza
