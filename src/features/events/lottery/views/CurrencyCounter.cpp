#include "features/events/lottery/views/CurrencyCounter.h"
#include "battle/ui/amounts/AmountLabelAnimator.h"
#include "battle/ui/infotexts/BITQueue.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "battle/ui/infotexts/Generators.h"
#include "engine/ui/UILabel.h"
#include "meta/presenters/CostPresenter.h"

namespace Diza {

void CurrencyCounter::Count(engine::UILabel& label, const Curve& valueCurve, const Curve& scaleCurve,
                            const std::string& currency, int amount, int oldAmount, engine::SceneObject* changePivot) {
    _animator = Make<AmountLabelAnimator>(label, valueCurve, scaleCurve, label.Object(), oldAmount, amount);
    if (amount == oldAmount) return;
    if (!_floatingTexts) _floatingTexts = BITSystem::CreateNewQueue();
    Generators::AddResourceToQueue(Make<CostPresenter>(currency, std::abs(amount - oldAmount)), amount > oldAmount,
                                   *_floatingTexts);
    BITSystem::StartQueue(_floatingTexts, changePivot ? *changePivot : label.Object());
}

void CurrencyCounter::Update(float deltaTime) {
    if (!_animator) return;
    _animator->Update(deltaTime);
    if (_animator->IsFinished()) _animator = nullptr;
}

}  // namespace Diza
