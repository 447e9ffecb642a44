#include "features/events/wheel/WheelOfFortuneMainView.h"
#include "base/Random.h"
#include "engine/Player.h"
#include "frame/naming/MetaGameConstants.h"

namespace Diza {

void WheelOfFortuneMainView::OnStart() {
    _closeButton->clicks.Add(this, [this] { OnClose.Raise(); });
    _infoButton->clicks.Add(this, [this] { OnInfo.Raise(); });
    const auto passOn = [](Event<>& from, const Event<>& to) { from.Add(&to, &Event<>::Raise); };
    passOn(_purchaseCurrency->OnSemaphoreButtonClick, OnPurchaseCurrency);
    passOn(_wheel->OnSpin, OnSpin);
    passOn(_wheel->OnRefreshAndSpin, OnRefreshAndSpin);
    passOn(_wheel->OnStopWheel, OnStopWheel);
    passOn(_wheel->OnWheelRefresh, OnWheelRefresh);
    passOn(_progressView->OnSail, OnSailClick);
    passOn(_progressView->OnRewardAchieved, OnSailReward);
    _progressView->OnSailFinished.Add(this, &WheelOfFortuneMainView::OnVoyageFinished);
}

void WheelOfFortuneMainView::OnDataContextUpdate(const Ptr<WheelOfFortuneViewData>& context) {
    context->EventCurrency.Bind(this, &WheelOfFortuneMainView::OnCurrencyChanged, true);
    _wheel->SetDataContext(context->WheelDataContext);
    _progressView->SetDataContext(context->ProgressData);
}

void WheelOfFortuneMainView::OnCurrencyChanged(const int& amount, const int& oldAmount) {
    _currencyCounter.Count(*_currencyLabel, _valueCurve, _scaleCurve,
                           NamingConventions::MetaGameConstants::DAZERUD_EVENT_CURRENCY, amount, oldAmount);
}

void WheelOfFortuneMainView::OnFrame() { _currencyCounter.Update(engine::Player::Clock().DeltaTime()); }

void WheelOfFortuneMainView::ShowSpinButtons(bool active) {
    _wheel->ShowSpinButton(active);
    _closeButton->SetClickable(active);
}

void WheelOfFortuneMainView::Reset() {
    _wheel->Reset();
    StopListeningToMortar();
    ShowWheel(true);
    ResetAnimations();
}

void WheelOfFortuneMainView::ResetAnimations() {
    _shipAnimation->SetInt("sink", 0);
    _mortarAnimation->SetInt("shoot", 0);
}

void WheelOfFortuneMainView::ShowDiceRoll(int oldStep, int newStep, bool immediately) {
    if (!_progressViewAnimator) return;
    _progressViewAnimator->SetTrigger(immediately ? "HideImmediately" : "Hide");
    _transition->ShowTransitionInAnimation(immediately);

    // A weak shot may miss the ship on either side.
    const int steps = newStep - oldStep;
    const int side = steps <= 2 && Random::Value() >= 0.5f ? -1 : 1;
    _labelSinkShipInfo->SetText(Format("x{0}", {std::abs(steps)}));
    _mortarAnimation->AnimationFinished.Add(this, &WheelOfFortuneMainView::OnDiceRollAnimationFinished);
    _mortarAnimation->OnAnimationEventFinished.Add(this, &WheelOfFortuneMainView::OnMortarAnimationEvent);
    _mortarAnimation->SetInt("shoot", steps * side);
    _shipAnimation->SetInt("sink", 0);
    _skipButton->clicks.Add(this, &WheelOfFortuneMainView::OnSkipClick);
}

void WheelOfFortuneMainView::ShowWheel(bool immediately) {
    if (!_progressViewAnimator) return;
    _progressViewAnimator->SetTrigger(immediately ? "ShowImmediately" : "Show");
    _transition->ShowTransitionOutAnimation(immediately);
    _skipButton->clicks.Remove(this, &WheelOfFortuneMainView::OnSkipClick);
}

void WheelOfFortuneMainView::OnMortarAnimationEvent(const std::string& name) {
    if (name == "ShootEvent") OnShipSink.Raise();
    if (name == "ShakeEvent") OnCannonShot.Raise();
}

void WheelOfFortuneMainView::OnDiceRollAnimationFinished() {
    FinishDiceRoll();
    ShowWheel(false);
}

void WheelOfFortuneMainView::OnSkipClick() {
    FinishDiceRoll();
    ResetAnimations();
    ShowWheel(true);
}

void WheelOfFortuneMainView::FinishDiceRoll() {
    StopListeningToMortar();
    _mortarAnimation->SetInt("shoot", 0);
    OnSailStart.Raise();
}

void WheelOfFortuneMainView::StopListeningToMortar() {
    _mortarAnimation->AnimationFinished.Remove(this, &WheelOfFortuneMainView::OnDiceRollAnimationFinished);
    _mortarAnimation->OnAnimationEventFinished.Remove(this, &WheelOfFortuneMainView::OnMortarAnimationEvent);
}

void WheelOfFortuneMainView::OnVoyageFinished() {
    OnSailFinish.Raise();
    ResetAnimations();
}

}  // namespace Diza
