#pragma once
#include "features/events/lottery/views/WheelRewardView.h"
#include "features/events/urns/views/EventCurrencyWidget.h"
#include "features/events/urns/views/ProgressMapComponent.h"
#include "features/events/urns/views/SpinView.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

/// The view of the urn event, with the progress map, the urns and their possible rewards.
class ZerudEventView final : public BaseViewOf<Ptr<ZerudEventViewData>> {
public:
    Event<> OnClose, OnInfo, OnPurchaseCurrency, OnRefresh;
    Event<int> OnSpin;  // the argument is the urn's index
    Event<> OnSpinFinished, OnFinishMap, OnTimeFinished, OnWheelRefreshed;

    void StartSpin(int index) { _spinView->OpenUrn(index); }
    void RefreshWheel() { _spinView->RefreshWheel(); }
    void PlayLastStep() { _map->PlayLastStep(); }
    /// Whether OnFinishMap will still be raised.
    bool IsMapCompleting() const { return _map->IsCompleting(); }

    engine::Transform& CharacterTransform() const { return _map->CharacterTransform(); }
    engine::Transform& EventCurrencyTransform() const { return _currencyLabel->Transform(); }

    FIELDS_OF(BaseView, _currencyLabel, _progressLabel, _purchaseCurrency, _resetTimer, _spinView, _rewardViews,
              _closeButton, _refreshButton, _map, _mapReward, _infoButton)

private:
    void OnStart() override;
    void OnReleaseResources() override { _forwards.clear(); }
    void OnDataContextUpdate(const Ptr<ZerudEventViewData>& data) override;
    void OnCurrentStepChanged(const int& step, const int& oldStep);
    void ShowStep(int step, bool immediately);

    Ref<EventCurrencyWidget> _currencyLabel;
    Ref<engine::UILabel> _progressLabel;
    Ref<SemaphoreButtonListener> _purchaseCurrency, _refreshButton, _infoButton;
    Ref<TimerWidget> _resetTimer;
    Ref<SpinView> _spinView;
    std::vector<Ref<WheelRewardView>> _rewardViews;
    Ref<engine::UIButton> _closeButton;
    Ref<ProgressMapComponent> _map;
    Ref<WheelRewardView> _mapReward;
    std::vector<Subscription> _forwards;
};

}  // namespace Diza
