#pragma once
#include "features/events/lottery/views/animationListeners.h"
#include "features/events/wheel/TransitionComponent.h"
#include "features/events/wheel/WheelOfFortuneProgressView.h"
#include "features/events/wheel/WheelView.h"

namespace Diza {

/// The view of the wheel event, with the wheel, the sea chart, and the mortar shot that decides how far the ship sails.
class WheelOfFortuneMainView final : public BaseViewOf<Ptr<WheelOfFortuneViewData>> {
public:
    Event<> OnClose, OnInfo, OnPurchaseCurrency;
    Event<> OnSpin, OnRefreshAndSpin, OnStopWheel, OnWheelRefresh;
    /// In the order of a voyage. OnSailStart is raised when the shot is over or skipped, and OnSailReward at the end of
    /// the map.
    Event<> OnSailClick, OnCannonShot, OnShipSink, OnSailStart, OnSailReward, OnSailFinish;

    WheelView& Wheel() const { return *_wheel; }
    WheelOfFortuneProgressView& ProgressMap() const { return *_progressView; }

    /// While the wheel spins, there is only a button to stop it, and no way back.
    void ShowSpinButtons(bool active);
    void Reset();
    /// The shot is shown instead of the wheel.
    void ShowDiceRoll(int oldStep, int newStep, bool immediately);
    void ShowWheel(bool immediately);
    void MoveShip(int from, int to, int totalSteps) { StartRoutine(_progressView->AnimateShip(from, to, totalSteps)); }
    void ContinueShipProgress() { _progressView->ContinueProgress(); }

    void OnFrame() override;

    FIELDS_OF(BaseView, _transition, _closeButton, _infoButton, _purchaseCurrency, _currencyLabel, _valueCurve,
              _scaleCurve, _wheel, _progressView, _progressViewAnimator, _mortarAnimation, _shipAnimation, _skipButton,
              _labelSinkShipInfo)

private:
    void OnStart() override;
    void OnDataContextUpdate(const Ptr<WheelOfFortuneViewData>& context) override;
    void OnCurrencyChanged(const int& amount, const int& oldAmount);
    void OnMortarAnimationEvent(const std::string& name);
    void OnDiceRollAnimationFinished();
    void OnSkipClick();
    void OnVoyageFinished();
    void FinishDiceRoll();
    void StopListeningToMortar();
    void ResetAnimations();

    Ref<TransitionComponent> _transition;
    Ref<engine::UIButton> _closeButton, _infoButton, _skipButton;
    Ref<SemaphoreButtonListener> _purchaseCurrency;
    Ref<engine::UILabel> _currencyLabel, _labelSinkShipInfo;
    Curve _valueCurve, _scaleCurve;
    Ref<WheelView> _wheel;
    Ref<WheelOfFortuneProgressView> _progressView;
    Ref<engine::Animator> _progressViewAnimator;  // hides and shows the wheel; if null, there is no shot
    Ref<AnimationFinishListener> _mortarAnimation, _shipAnimation;
    CurrencyCounter _currencyCounter;
};

}  // namespace Diza
