#pragma once
#include "base/Curve.h"
#include "engine/ui/UILabel.h"

namespace Diza {

/// Animates a label from one amount to another. The value curve gives the remaining share of the difference.
class AmountLabelAnimator : public base::Object {
public:
    AmountLabelAnimator(Ref<engine::UILabel> label, Curve valueCurve, Curve scaleCurve,
                        Ref<engine::SceneObject> scaleTarget, int startAmount, int endAmount);

    void Update(float deltaTime);
    bool IsFinished() const { return _elapsedTime >= _timeFinishedAnimating; }

protected:
    virtual void UpdateLabel(int amount) { _label->SetText(std::to_string(amount)); }

    Ref<engine::UILabel> _label;

private:
    void Created() override { Update(0); }

    Curve _valueCurve, _scaleCurve;
    Ref<engine::SceneObject> _scaleTarget;
    int _amountDelta;
    int _endAmount;
    float _elapsedTime = 0;
    float _timeFinishedAnimating;
};

/// Animates an amount with a limit, shown as "3 / 10".
class AmountLabelAnimatorWithCap final : public AmountLabelAnimator {
public:
    AmountLabelAnimatorWithCap(Ref<engine::UILabel> label, Curve valueCurve, Curve scaleCurve,
                               Ref<engine::SceneObject> scaleTarget, int startAmount, int endAmount, int capAmount)
        : AmountLabelAnimator(label, std::move(valueCurve), std::move(scaleCurve), scaleTarget, startAmount, endAmount),
          _capAmount(capAmount) {}

private:
    void UpdateLabel(int amount) override {
        _label->SetText(std::to_string(amount) + " / " + std::to_string(_capAmount));
    }

    int _capAmount;
};

}  // namespace Diza
