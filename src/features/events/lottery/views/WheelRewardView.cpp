#include "features/events/lottery/views/WheelRewardView.h"
#include "features/events/lottery/ParticleSettings.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

void RewardParticleView::SetActive(bool active) {
    if (_particleContainer) _particleContainer->SetActive(active);
}

void RewardParticleView::UpdateColor(const Color& color) {
    for (const auto& system : _particleSystem) {
        Gradient gradient = system->Gradient();
        for (auto& key : gradient.colors) key.color = color;
        system->SetGradient(std::move(gradient));
        system->SetStartColor(color);
    }
}

void WheelRewardView::SetDataContext(Ptr<WheelRewardViewData> context) {
    const Ptr<WheelRewardViewData> seen = std::exchange(_seen, context);
    BaseViewOf::SetDataContext(context);
    // An unchanged reward must not replay its animation, for example when the gift of the day arrives.
    if (!seen || !seen->Shows(*context->Reward) || seen->Claimed.Value() != context->Claimed.Value())
        TriggerAnimation();
}

void WheelRewardView::OnDataContextUpdate(const Ptr<WheelRewardViewData>& context) {
    _rewardWidget->ShowReward(context->TooltipManager, context->Reward, false);
    _rewardWidget->ResetRotation();
    context->Claimed.Bind(this, &WheelRewardView::OnClaimedChanged, true);
}

void WheelRewardView::OnClaimedChanged(const bool& isClaimed, const bool&) {
    _rewardWidget->SetActive(isClaimed);
    if (_claimedSprite) _claimedSprite->SetActive(isClaimed);
    UpdateParticles();
}

void WheelRewardView::UpdateParticles() {
    if (!_particleView) return;
    const ParticleSettings* settings = DataContext()->ParticleSettings;
    const auto color = settings ? settings->TryGetColor(_rewardWidget->GetRarity()) : std::nullopt;
    if (color) _particleView->UpdateColor(*color);
    _particleView->SetActive(color && !DataContext()->Claimed.Value());
}

void WheelRewardView::UpdateTween() {
    if (!_tweenAlpha || !_tweenScale) return;
    for (engine::Tween* tween : std::initializer_list<engine::Tween*>{_tweenAlpha.Get(), _tweenScale.Get()}) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
}

void WheelRewardView::TriggerAnimation() {
    if (!_animator) return;
    _animator->ResetTrigger("update");
    _animator->SetTrigger("update");
}

void WheelRewardView::OnDisabled() {
    _seen = nullptr;
    if (DataContext() && DataContext()->TooltipManager) DataContext()->TooltipManager->HideCurrentTooltip();
}

}  // namespace Diza
