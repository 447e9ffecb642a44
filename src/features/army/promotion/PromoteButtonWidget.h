#pragma once
#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "ui/presenters/observers.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IRegimentPresenter;

/// A regiment's stars, and the shards that it has for the next one or for being unlocked; a button once they are
/// enough. The layout of the view around it says what the button does.
class PromoteButtonWidget final : public DizaUIWidget, public IRegimentPromotionObserver {
public:
    Ref<engine::UILabel> Label, CostLabel, ProgressBarLabel;
    Ref<engine::UISprite> CostCurrency;
    Ref<engine::UIButton> Button;
    Ref<engine::SceneObject> Improvement, ProgressBarTooltipPivot;
    Ref<engine::UIProgressBar> ProgressBar;
    std::vector<Ref<engine::Tween>> starRatings;
    Ref<engine::UITable> starRatingTable;

    /// What the regiment's shards are for, while it has a use for them.
    static RegimentShardTooltipInfo ShardUsageOf(const IRegimentPresenter& regiment);

    void LoadRegiment(Ptr<IRegimentPresenter> regiment);
    void PromotionFinished(const Ptr<IRegimentPresenter>& regiment) override;
    void OnProgressBarClicked();

    void OnFrame() override;
    void OnDestroyed() override;

    FIELDS_OF(DizaUIWidget, Label, CostLabel, CostCurrency, ProgressBarLabel, Button, Improvement, ProgressBar,
              ProgressBarTooltipPivot, starRatings, starRatingTable)
    ACTIONS(OnProgressBarClicked)

private:
    void Update();
    void UpdateStars();

    Ptr<IRegimentPresenter> _regiment;
    bool _isAffordable = false;
    Ref<engine::Tween> _nextStar;  // blinks while it can be had
};

}  // namespace Diza
