#include "features/navigation/ResourceWidget.h"
#include "battle/ui/amounts/AmountLabelAnimator.h"
#include "battle/ui/infotexts/BITQueue.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "battle/ui/infotexts/Generators.h"
#include "engine/Player.h"
#include "frame/IAudioService.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/utils/UIElementsHelper.h"

namespace Diza {

void ResourceWidget::Load(Ptr<IUserResourcePresenter> resource) {
    if (_resource) return;
    _resource = std::move(resource);
    _resource->ListenChange(*this);
    _shownAmount = _resource->Stock();
    Icon->SetSpriteName(_resource->IconName());
    ValueLabel->SetText(std::to_string(_shownAmount));
}

void ResourceWidget::OnStarted() {
    if (GrantAnimationOrigin) _firstOrigin = GrantAnimationOrigin->Transform().Position();
}

void ResourceWidget::OnFrame() {
    if (!_labelAnimator) return;
    _labelAnimator->Update(static_cast<float>(engine::Player::Clock().DeltaTime()));
    if (_labelAnimator->IsFinished()) _labelAnimator = nullptr;
}

void ResourceWidget::OnDestroyed() {
    if (_resource) _resource->UnlistenChange(*this);
    if (_tooltipManager) _tooltipManager->Dispose();
}

void ResourceWidget::Refresh() {
    const int amount = _resource->Stock();
    if (amount == _shownAmount) return;
    _labelAnimator =
        Make<AmountLabelAnimator>(ValueLabel, ValueCurve, ScaleCurve, ValueLabel->Object(), _shownAmount, amount);
    if (FlyerPivot && amount > _shownAmount) ShowGain(amount - _shownAmount);
    _shownAmount = amount;
    if (ChangeSound) _audio->Play2DSound(ChangeSound);
}

void ResourceWidget::ShowGain(int amount) {
    if (!FlyerPivot->IsActiveInHierarchy()) return;  // the number would float over a screen without the counter
    if (!_gains) _gains = BITSystem::CreateNewQueue();
    Generators::AddResourceToQueue(Make<CostPresenter>(_resource->Type(), amount), true, *_gains);
    BITSystem::StartQueue(_gains, *FlyerPivot);
}

void ResourceWidget::ResourceGranted(std::optional<Vec3> origin) {
    if (!GrantAnimation) return;
    if (GrantAnimationOrigin) GrantAnimationOrigin->Transform().SetPosition(origin.value_or(_firstOrigin));
    GrantAnimation->SetActive(false);
    GrantAnimation->SetActive(true);
    for (const Ref<engine::Tween>& tween : {BounceTween, FlashTween})
        if (tween) UITweenerExtensions::ResetToForwardBeginning(*tween);
}

void ResourceWidget::ShowDustTooltip() {
    _tooltipManager->CreateTooltip<Ptr<IResourcePresenter>, RewardTooltipWidget>(_resource, Transform());
}

}  // namespace Diza
