#pragma once
#include "base/DateTime.h"
#include "engine/ui/UILabel.h"

namespace Diza {

class FlyoutTextManager;
class ITaskScheduler;

/// Animates one message on a timer. It is added to a copy of the manager's object, and uses its child objects and
/// timing.
class FlyoutText final : public engine::Component {
public:
    /// The name of the ability sprite may be empty.
    void Start(std::string text, const std::string& abilitySprite, bool critical, int number, DateTime startTime);

    void OnDestroyed() override;

private:
    void Tick();
    void FloatUp(float timeSpent);
    void Fade(float timeSpent, float timeLeft, float step);
    void Scale(float timeSpent, float timeLeft);

    engine::Service<ITaskScheduler> _taskScheduler{this};
    Ref<FlyoutTextManager> _look;
    Ref<engine::UILabel> _label;
    std::string _timerEventName;
    DateTime _startTime, _prevUpdate;
    bool _isFadingIn = true;
    bool _isScalingUp = true;
    bool _isFastFloatingUp = true;
};

}  // namespace Diza
