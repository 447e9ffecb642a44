#include "battle/ui/flyouts/FlyoutText.h"
#include "battle/ui/flyouts/FlyoutTextManager.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/UIObjectFollower.h"

namespace Diza {

void FlyoutText::Start(std::string text, const std::string& abilitySprite, bool critical, int number,
                       DateTime startTime) {
    constexpr float UpdateFrequency = 0.05f;
    _look = Get<FlyoutTextManager>();
    _label = critical ? _look->_critLabel : _look->_damageLabel;
    _label->Object().SetActive(true);
    _label->SetText(std::move(text));
    _label->SetAlpha(0);
    SetSpriteOf(_look->_abilitySprite, abilitySprite);
    for (const auto& part : {_look->_abilitySprite, _look->_iconBackground, _look->_background})
        SetActiveOf(part, !abilitySprite.empty());
    SetActiveOf(_look->_typeSprite, false);

    _startTime = _prevUpdate = startTime;
    _timerEventName = "animateDamageLabel" + std::to_string(number);
    _taskScheduler->ScheduleRecurringEvent(UpdateFrequency, Guard(this, [this] { Tick(); }), _timerEventName);
}

void FlyoutText::OnDestroyed() {
    if (_taskScheduler && !_timerEventName.empty()) _taskScheduler->UnScheduleEvent(_timerEventName);
}

void FlyoutText::Tick() {
    const DateTime now = DizaTime::UtcNow();
    const auto timeSpent = static_cast<float>((now - _startTime).TotalSeconds());
    if (timeSpent < 0) return;
    const float timeLeft = _look->_timeToLive - timeSpent;
    if (timeLeft <= 0) return Object().Destroy();

    FloatUp(timeSpent);
    Fade(timeSpent, timeLeft, static_cast<float>((now - std::exchange(_prevUpdate, now)).TotalSeconds()));
    Scale(timeSpent, timeLeft);
}

void FlyoutText::FloatUp(float timeSpent) {
    UIObjectFollower& follower = *Get<UIObjectFollower>();
    const float rise = _isFastFloatingUp ? _look->_floatUpFactorFast : _look->_floatUpFactorSlow;
    follower.SetOffset2D(follower.Offset2D() + Vec2(0, rise / 100));
    if (timeSpent >= _look->_floatUpFastTime) _isFastFloatingUp = false;
}

void FlyoutText::Fade(float timeSpent, float timeLeft, float step) {
    float alpha = _label->Alpha();
    if (_isFadingIn) {
        alpha += step / _look->_fadeInTime * _look->_maxAlpha;
        _isFadingIn = timeSpent <= _look->_fadeInTime;
    } else if (timeLeft <= _look->_fadeOutTime) {
        alpha -= step / _look->_fadeOutTime * _look->_maxAlpha;
    }
    alpha = Clamp(alpha, 0, _look->_maxAlpha);
    _label->SetAlpha(alpha);
    for (const auto& sprite : {_look->_abilitySprite, _look->_iconBackground, _look->_typeSprite})
        if (sprite) sprite->SetAlpha(alpha);
}

void FlyoutText::Scale(float timeSpent, float timeLeft) {
    float growth = 0;
    if (_isScalingUp) {
        growth = _look->_scaleUpFactor / 10;
        _isScalingUp = timeSpent <= _look->_scaleUpTime;
    } else if (timeLeft <= _look->_scaleDownTime) {
        growth = -_look->_scaleDownFactor / 10;
    }
    Transform().SetLocalScale(Transform().LocalScale() + Vec3(growth, growth, 0));
}

}  // namespace Diza
