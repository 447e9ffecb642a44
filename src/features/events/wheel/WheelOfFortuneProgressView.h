#pragma once
#include "engine/ui/UILabel.h"
#include "features/events/lottery/views/CurrencyCounter.h"
#include "features/events/lottery/views/WheelRewardView.h"
#include "ui/kit/SemaphoreButtonListener.h"
#include "visuals/lines/LinesRendererConnection.h"

namespace Diza {

/// The sea chart. Connection i leads from node i to node i + 1, where icon i stands; at step s the ship lies at the
/// start of connection s. A connection or an icon that the chart lacks is skipped.
class WheelOfFortuneProgressView final : public BaseViewOf<Ptr<WheelProgressDataContext>> {
public:
    Event<> OnSail;
    /// The ship has reached the map's end, and waits for ContinueProgress.
    Event<> OnRewardAchieved;
    Event<> OnSailFinished;

    /// The voyage. Passing the map's end counts as a step of its own.
    engine::Routine AnimateShip(int startIndex, int endIndex, int totalSteps);
    void ContinueProgress();
    void SetShipPosition(int index);

    void OnFrame() override;

    FIELDS_OF(BaseView, _travelTime, _sailBtn, _pathConnectionsRoot, _pathIconsRoot, _shipObject, _nextRewards,
              _currentReward, _pathMaterials, _totalProgressCurrencyLabel, _progressCostLabel,
              _pathAnimatedTrailLineRenderer, _mapNumberLabel, _valueCurve, _scaleCurve)

private:
    static constexpr int incompletePathIndex = 0, completePathIndex = 1;  // in _pathMaterials

    void OnStart() override { _sailBtn->OnSemaphoreButtonClick.Add(&OnSail, &Event<>::Raise); }
    void OnDataContextUpdate(const Ptr<WheelProgressDataContext>& context) override;
    void OnCurrencyChanged(const int& amount, const int& oldAmount);
    void OnLevelChanged(const int& level, const int& oldLevel);
    void ShowUpcomingRewards(const WheelProgressDataContext& context);

    void SailRewardAchieved();
    engine::Routine AnimateShipTrail(Ref<engine::LineRenderer> connection, float duration);
    void StopTrail();

    void ResetPositons();
    void SetPathMaterial(int matIndex, int pathIndex);
    void SetNodeIcon(bool activated, int index, bool animated);
    /// The line of that connection; null where there is none.
    engine::LineRenderer* GetConnectionFromIndex(int index);

    float _travelTime = 1;  // seconds for one connection
    Ref<SemaphoreButtonListener> _sailBtn;
    Ref<engine::SceneObject> _pathConnectionsRoot, _pathIconsRoot, _shipObject;
    std::vector<Ref<WheelRewardView>> _nextRewards;
    Ref<WheelRewardView> _currentReward;
    std::vector<Ref<engine::Material>> _pathMaterials;
    Ref<engine::UILabel> _totalProgressCurrencyLabel, _progressCostLabel, _mapNumberLabel;
    Ref<engine::LineRenderer> _pathAnimatedTrailLineRenderer;
    Curve _valueCurve, _scaleCurve;

    bool _continueProgress = false;
    Ptr<engine::IRoutine> _shipTrail;
    CurrencyCounter _currencyCounter;
    std::vector<Ref<engine::LineRenderer>> _connections;  // found at first use
};

}  // namespace Diza
