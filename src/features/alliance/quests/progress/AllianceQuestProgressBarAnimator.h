#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "features/alliance/quests/progress/progressViewData.h"
#include "frame/Callback.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class IFeatureController;

/// Counts the season's bar up, from the points that the player saw last.
class AllianceQuestProgressBarAnimator final : public engine::Component,
                                               public IView<AllianceQuestProgressBarViewData> {
public:
    Event<int> OnTierChange;

    /// While the bar is counting, it goes on from what it shows, to the new points.
    void Initialize(AllianceQuestProgressBarViewData barData) override;
    engine::Transform& Transform() const override { return Component::Transform(); }
    int GetTierForPoints(int points) const;
    /// Ignored while the bar is counting; the callback isn't called then.
    void AnimateTo(int points, Callback finishCallback);
    void UpdateValues(int points, int gold);

    void OnFrame() override;

    FIELDS(_animationDuration, _progressBar, _pointsLabel, _bonusGoldContainer, _bonusGoldLabel, _fillSprite,
           _leftBorder, _rightBorder)

private:
    void CountTo(int points);

    engine::Service<IFeatureController> _features{this};
    float _animationDuration = 3;  // in seconds
    Ref<engine::UIProgressBar> _progressBar;
    Ref<engine::UILabel> _pointsLabel, _bonusGoldLabel;
    Ref<engine::SceneObject> _bonusGoldContainer;
    Ref<engine::UISprite> _fillSprite, _leftBorder, _rightBorder;

    AllianceQuestProgressBarViewData _barData;
    bool _isRunning = false;
    float _target = 0;
    float _displayed = 0;
    int _deltaPoints = 0;  // per second
    int _lastTier = 0;
    Callback _onFinish;
};

}  // namespace Diza
