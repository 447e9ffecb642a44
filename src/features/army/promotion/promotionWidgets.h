#pragma once
#include "engine/animation/Tween.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "foundation/enumerations.h"
#include "frame/Callback.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/cards/stats/ARegimentStatWidget.h"
#include "ui/presenters/stats/IRarityPresenter.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IRegimentPresenter;
class IStatPresenter;
class IUpgradePresenter;

/// A panel that presents one reward of a promotion. It flies in after a delay.
class PromotionRewardWidget : public DizaUIWidget {
public:
    float AnimationDelay = 3;  // in seconds

    void Show() { Enable(); }
    /// Starts the flight. The panel waits at its start until the delay is over.
    void SetFlight(Ref<engine::SceneObject> start, Ref<engine::SceneObject> end);

    FIELDS_OF(DizaUIWidget, AnimationDelay, _name, _description, _sprite, _tween)

protected:
    Ref<engine::UILabel> _name, _description;
    Ref<engine::UISprite> _sprite;

private:
    engine::Routine FlyAfterDelay();

    Ref<engine::TransformTween> _tween;
};

/// Shows the ability that a promotion has taught.
class PromotionAbilityRewardWidget final : public PromotionRewardWidget {
public:
    using PromotionRewardWidget::Show;
    void Show(const IUpgradePresenter& upgrade);

    FIELDS_OF(PromotionRewardWidget)
};

/// Shows the rarities of equipment that a regiment may use.
class PromotionRarityRewardWidget final : public PromotionRewardWidget {
public:
    using PromotionRewardWidget::Show;
    void Show(RarityPresenters allUsableRarities);

    FIELDS_OF(PromotionRewardWidget)
};

/// The card of a promoted regiment. Its new star is hidden at first.
class PromotionRewardRegimentPortraitWidget final {
public:
    void Show(const Ptr<IRegimentPresenter>& regiment, const Ref<engine::SceneObject>& portraitContainer);
    /// The hidden star; null for a regiment without stars.
    const Ref<engine::SceneObject>& LastVisibleStar() const { return _lastVisibleStar; }
    void TUrnLastStarVisible();
    void Dispose();

private:
    Ref<RegimentPortraitWidget> _portrait;
    Ref<engine::SceneObject> _lastVisibleStar;
};

/// The gain of one statistic, which flies to that statistic's line.
class AnimatedRegimentStatWidget final : public DizaUIWidget {
public:
    Ref<ARegimentStatWidget> StatWidget;
    Ref<engine::TransformTween> Tween;

    ::Diza::StatType StatType() const { return _statType; }
    void SetContent(const IStatPresenter& stat);
    /// The target flashes when the gain arrives.
    void StartAnimation(Ref<ARegimentStatWidget> target, Callback callbackWhenTweenFinished);

    FIELDS_OF(DizaUIWidget, StatWidget, Tween)

private:
    ::Diza::StatType _statType{};
};

}  // namespace Diza
