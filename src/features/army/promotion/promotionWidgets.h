#pragma once
#include "engine/animation/Tween.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/army/widgets/portraits/RegimentPortraitWidget.h"
#include "features/army/widgets/stats/ARegimentStatWidget.h"
#include "foundation/enumerations.h"
#include "ui/Callback.h"
#include "ui/presenters/stats/IRarityPresenter.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IRegimentPresenter;
class IStatPresenter;
class IUpgradePresenter;

/// A panel that presents one reward of a promotion, and flies in after a while.
class PromotionRewardWidget : public DizaUIWidget {
public:
    float AnimationDelay = 3;  // seconds

    void Show() { Enable(); }
    /// Starts the flight; the panel waits at its start meanwhile.
    void SetFlight(Ref<engine::SceneObject> start, Ref<engine::SceneObject> end);

    FIELDS_OF(DizaUIWidget, AnimationDelay, _name, _description, _sprite, _tween)

protected:
    Ref<engine::UILabel> _name, _description;
    Ref<engine::UISprite> _sprite;

private:
    engine::Routine FlyAfterDelay();

    Ref<engine::TransformTween> _tween;
};

/// The ability that a promotion has taught.
class PromotionAbilityRewardWidget final : public PromotionRewardWidget {
public:
    using PromotionRewardWidget::Show;
    void Show(const IUpgradePresenter& upgrade);

    FIELDS_OF(PromotionRewardWidget)
};

/// The rarities of equipment that a regiment may use.
class PromotionRarityRewardWidget final : public PromotionRewardWidget {
public:
    using PromotionRewardWidget::Show;
    void Show(RarityPresenters allUsableRarities);

    FIELDS_OF(PromotionRewardWidget)
};

/// The card of a promoted regiment, with its new star held back.
class PromotionRewardRegimentPortraitWidget final {
public:
    void Show(const Ptr<IRegimentPresenter>& regiment, const Ref<engine::SceneObject>& portraitContainer);
    /// Hidden; none for a regiment without stars.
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
    /// The target flashes when the gain lands.
    void StartAnimation(Ref<ARegimentStatWidget> target, Callback callbackWhenTweenFinished);

    FIELDS_OF(DizaUIWidget, StatWidget, Tween)

private:
    ::Diza::StatType _statType{};
};

}  // namespace Diza
