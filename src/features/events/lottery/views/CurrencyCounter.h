#pragma once
#include "base/Curve.h"
#include "base/Ptr.h"

namespace engine {
class SceneObject;
class UILabel;
}  // namespace engine

namespace Diza {

class AmountLabelAnimator;
class BITQueue;

/// Counts a label up or down to a currency's new amount, while the difference floats down from it, or from another
/// place.
class CurrencyCounter {
public:
    void Count(engine::UILabel& label, const Curve& valueCurve, const Curve& scaleCurve, const std::string& currency,
               int amount, int oldAmount, engine::SceneObject* changePivot = nullptr);
    /// Must be called in each frame.
    void Update(float deltaTime);

private:
    Ptr<AmountLabelAnimator> _animator;  // set while the label counts
    Ptr<BITQueue> _floatingTexts;
};

}  // namespace Diza
