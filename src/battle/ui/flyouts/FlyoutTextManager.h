#pragma once
#include "base/DateTime.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// Creates coloured labels that rise from an object, fade and disappear. Each message is a copy of this object.
class FlyoutTextManager final : public engine::Component {
public:
    static constexpr int MIN_TIME_BETWEEN_MESSAGES = 1500;  // on one target, in milliseconds

    void CreateMessage(const std::string& text, engine::SceneObject* target, const std::string& abilitySprite = {},
                       bool critical = false);
    void CreateColoredMessage(const std::string& textKey, const std::string& color, engine::SceneObject* target);
    void CreateColoredMessage(const std::string& textKey, const std::string& color, int amount,
                              engine::SceneObject* target);
    /// Shows a message at once, without colour or growth. Without a target it appears in the middle of the screen.
    void CreateGenericMessage(const std::string& textKey, engine::SceneObject* target);
    static void PlaceMessageInCenterOfScreen(engine::SceneObject& message);
    DateTime GetStartTimeForMessage(engine::SceneObject* target);
    /// Destroys the messages of CreateMessage.
    void Destroy();

    FIELDS(_damageLabel, _critLabel, _abilitySprite, _iconBackground, _typeSprite, _background, _timeToLive,
           _floatUpFastTime, _floatUpFactorFast, _floatUpFactorSlow, _maxAlpha, _fadeInTime, _fadeOutTime,
           _scaleUpFactor, _scaleDownFactor, _scaleUpTime, _scaleDownTime, _regularColor, _critColor, _abilityColor,
           _abilityCritColor, _healingColor, _buffColor, _debuffColor)

private:
    friend class FlyoutText;

    FlyoutTextManager& CopyForMessage(engine::SceneObject* target, Vec2 offset);

    Ref<engine::UILabel> _damageLabel, _critLabel;
    Ref<engine::UISprite> _abilitySprite, _iconBackground, _typeSprite, _background;
    // Times are in seconds. Each tick moves a message by hundredths of the float factors and scales it by tenths of the
    // scale factors.
    float _timeToLive = 0;
    float _floatUpFastTime = 0;
    float _floatUpFactorFast = 0;
    float _floatUpFactorSlow = 0;
    float _maxAlpha = 1;
    float _fadeInTime = 0;
    float _fadeOutTime = 0;
    float _scaleUpFactor = 0;
    float _scaleDownFactor = 0;
    float _scaleUpTime = 0;
    float _scaleDownTime = 0;
    std::string _regularColor, _critColor, _abilityColor, _abilityCritColor, _healingColor, _buffColor, _debuffColor;

    int _numberOfLabels = 0;
    OrderedMap<int, Ref<engine::SceneObject>> _damageLabels;  // by message number
    OrderedMap<const engine::SceneObject*, DateTime> _timeLastMessageShowedUp;
};

}  // namespace Diza
