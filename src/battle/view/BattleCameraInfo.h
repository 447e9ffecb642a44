#pragma once

#include "model/config/ParsedGameConfig.h"

namespace Diza {

/// How strongly the camera shakes on each occasion.
class BattleCameraInfo final {
public:
    explicit BattleCameraInfo(ParsedCameraShakeConfig cameraShake = {}) : _shakeConfig(cameraShake) {}

    float ShakeRainOfFire() const { return static_cast<float>(_shakeConfig.rainOfFire); }
    float ShakeNovaBase() const { return static_cast<float>(_shakeConfig.novaBase); }
    float ShakeNovaIncrement() const { return static_cast<float>(_shakeConfig.novaIncrement); }
    float ShakeCriticalHit() const { return static_cast<float>(_shakeConfig.criticalHit); }
    float ShakeClassBonus() const { return static_cast<float>(_shakeConfig.classBonus); }
    float ShakeKillingBlow() const { return static_cast<float>(_shakeConfig.unitKilled); }

private:
    ParsedCameraShakeConfig _shakeConfig;
};

}  // namespace Diza
