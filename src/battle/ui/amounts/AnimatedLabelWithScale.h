#pragma once
#include "battle/ui/amounts/AmountLabelAnimator.h"
#include "engine/Player.h"

namespace Diza {

/// Animates a label from one amount to another while an object pulses.
class AnimatedLabelWithScale final : public engine::Component {
public:
    Curve valueCurve = Curve::EaseInOut(0, 1, 1, 0);  // the remaining share of the difference, over seconds
    Curve scaleCurve{{{0, 1}, {0.3f, 1.3f}, {1, 1}}};
    Ref<engine::SceneObject> scaleTarget;
    Ref<engine::UILabel> label;

    void AnimateBetween(int startAmount, int endAmount) {
        _count = Make<AmountLabelAnimator>(label, valueCurve, scaleCurve, scaleTarget, startAmount, endAmount);
    }
    bool IsFinished() const { return !_count || _count->IsFinished(); }

    void OnFrame() override {
        if (_count) _count->Update(static_cast<float>(engine::Player::Clock().DeltaTime()));
    }

    FIELDS(valueCurve, scaleCurve, scaleTarget, label)

private:
    Ptr<AmountLabelAnimator> _count;
};

}  // namespace Diza
