#pragma once
#include "engine/ui/UILabel.h"
#include "features/events/lottery/views/CurrencyCounter.h"
#include "features/events/lottery/views/WheelRewardView.h"
#include "ui/kit/SemaphoreButtonListener.h"
#include "visuals/lines/LinesRendererConnection.h"

namespace Diza {

/// The sea chart. Connection i leads from node i to node i + 1, which has icon i. At step s the ship is at the start of
/// connection s. Missing connections and icons are skipped.
class WheelOfFortuneProgressView final : public BaseViewOf<Ptr<WheelProgressDataContext>> {
public:
    Event<> OnSail;
    /// Raised when the ship has reached the end of the map. It waits there for ContinueProgress.
    Event<> OnRewardAchieved;
    Event<> OnSailFinished;

    /// Moves the ship. Passing the end of the map counts as a step.
    engine::Routine AnimateShip(int startIndex, int endIndex, int totalSteps);
    void ContinueProgress();
    void SetShipPosition(int index);

    void OnFrame() override;

    FIELDS_OF(BaseView, _travelTime, _sailBtn, _pathConnectionsRoot, _pathIconsRoot, _shipObject, _nextRewards,
              _currentReward, _pathMaterials, _totalProgressCurrencyLabel, _progressCostLabel,
              _pathAnimatedTrailLineRenderer, _mapNumberLabel, _valueCurve, _scaleCurve)

private:
    static constexpr int incompletePathIndex = 0, completePathIndex = 1;  // indices into _pathMaterials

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
    /// Returns the line of a connection, or null if there is none.
    engine::LineRenderer* GetConnectionFromIndex(int index);

    float _travelTime = 1;  // in seconds, for one connection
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
    std::vector<Ref<engine::LineRenderer>> _connections;  // collected at their first use
};

}  // namespace Diza
