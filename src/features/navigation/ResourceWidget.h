#pragma once
#include "base/Curve.h"
#include "engine/animation/Tween.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "meta/presenters/observers.h"

namespace Diza {

class AmountLabelAnimator;
class BITQueue;
class IAudioService;
class IAutoFitTooltipManager;
class IUserResourcePresenter;

/// Shows how much the player has of one resource.
class ResourceWidget final : public engine::Component, public IUserResourceChangeObserver {
public:
    Curve ValueCurve, ScaleCurve;
    Ref<engine::UILabel> ValueLabel;
    Ref<engine::UISprite> Icon;
    Ref<engine::AudioClip> ChangeSound;
    Ref<engine::SceneObject> GrantAnimation, GrantAnimationOrigin;
    Ref<engine::Tween> BounceTween, FlashTween;
    Ref<engine::SceneObject> FlyerPivot;

    /// Ignores all calls after the first.
    void Load(Ptr<IUserResourcePresenter> resource);
    void Refresh();
    void ShowDustTooltip();

    void ResourceChanged(int) override { Refresh(); }
    void ResourceGranted(std::optional<Vec3> origin) override;

    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override;

    FIELDS(ValueCurve, ScaleCurve, ValueLabel, Icon, ChangeSound, GrantAnimation, GrantAnimationOrigin, BounceTween,
           FlashTween, FlyerPivot)
    ACTIONS(ShowDustTooltip)

private:
    void ShowGain(int amount);

    engine::Service<IAutoFitTooltipManager> _tooltipManager{this};
    engine::Service<IAudioService> _audio{this};
    Ptr<IUserResourcePresenter> _resource;
    int _shownAmount = 0;
    Vec3 _firstOrigin;
    Ptr<AmountLabelAnimator> _labelAnimator;
    Ptr<BITQueue> _gains;
};

}  // namespace Diza
