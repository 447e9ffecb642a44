#pragma once
#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "meta/presenters/observers.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/widgets/DizaUIWidget.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IRegimentPresenter;
class ScreenServices;

/// Shows a regiment's stars, and its shards for the next star or for being unlocked. It can be tapped once there are
/// enough shards. The surrounding view defines what the tap does.
class PromoteButtonWidget final : public DizaUIWidget, public IRegimentPromotionObserver {
public:
    Ref<engine::UILabel> Label, CostLabel, ProgressBarLabel;
    Ref<engine::UISprite> CostCurrency;
    Ref<engine::UIButton> Button;
    Ref<engine::SceneObject> Improvement, ProgressBarTooltipPivot;
    Ref<engine::UIProgressBar> ProgressBar;
    std::vector<Ref<engine::Tween>> starRatings;
    Ref<engine::UITable> starRatingTable;

    /// Returns what the regiment's shards can be used for at present.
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

    engine::Service<ScreenServices> _screenServices{this};
    engine::Service<engine::SignalBus> _signals{this};
    Ptr<IRegimentPresenter> _regiment;
    Subscription _following;
    bool _isAffordable = false;
    Ref<engine::Tween> _nextStar;  // blinks while it can be had
};

}  // namespace Diza
