#include "battle/ui/amounts/AmountLabelAnimator.h"

namespace Diza {

AmountLabelAnimator::AmountLabelAnimator(Ref<engine::UILabel> label, Curve valueCurve, Curve scaleCurve,
                                         Ref<engine::SceneObject> scaleTarget, int startAmount, int endAmount)
    : _label(label),
      _valueCurve(std::move(valueCurve)),
      _scaleCurve(std::move(scaleCurve)),
      _scaleTarget(scaleTarget),
      _amountDelta(startAmount - endAmount),
      _endAmount(endAmount),
      _timeFinishedAnimating(std::max(_valueCurve.Duration(), _scaleCurve.Duration())) {}

void AmountLabelAnimator::Update(float deltaTime) {
    if (IsFinished()) return;
    _elapsedTime += deltaTime;
    UpdateLabel(
        _endAmount +
        (IsFinished() ? 0 : RoundHalfEven(_valueCurve.Evaluate(_elapsedTime) * static_cast<float>(_amountDelta))));
    const float scale = _scaleCurve.Evaluate(_elapsedTime);
    _scaleTarget->Transform().SetLocalScale({scale, scale, 1});
}

}  // namespace Diza
