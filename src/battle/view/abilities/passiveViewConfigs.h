#pragma once
#include "battle/view/abilities/AbilityViewConfig.h"
#include "rules/events/ChoreographyEvents.h"

namespace Diza {

/// An aura: a looping effect on its owner, and effects on the allies within its reach.
class IPassiveAuraViewConfig : public AbilityViewConfig, public ISelfEfxConfig {
public:
    const Effect& SelfEfx() const override { return _selfEfx; }
    const Effect& AllyActivationVfx() const { return _allyActivationVfx; }
    const Effect& AllyEffectVfx() const { return _allyEffectVfx; }
    const Effect& AllyHitVfx() const { return _allyHitVfx; }
    float AllyActivationDuration() const { return _allyActivationDuration; }
    std::vector<AssetReference> GetRequiredAssets() const override {
        return {_selfEfx, _allyActivationVfx, _allyEffectVfx, _allyHitVfx};
    }

    FIELDS_OF(AbilityViewConfig, _selfEfx, _allyActivationVfx, _allyEffectVfx, _allyHitVfx, _allyActivationDuration)

private:
    Effect _selfEfx;
    Effect _allyActivationVfx;
    Effect _allyEffectVfx;
    Effect _allyHitVfx;
    float _allyActivationDuration = 0;
};

class PassiveAuraViewConfig final : public IPassiveAuraViewConfig {};
class DivinePresenceViewConfig final : public IPassiveAuraViewConfig {};
class SandStormViewConfig final : public IPassiveAuraViewConfig {};

/// One of the dead effects connects a fallen unit to the owner. Then one of the buff effects circles the owner.
class ReignInBloodViewConfig final : public AbilityViewConfig {
public:
    const std::vector<Effect>& DeadVFXs() const { return _deadVfXs; }
    float DeadDuration() const { return _deadDuration; }
    const std::string& DeadMaterialParam() const { return _deadMaterialParam; }
    const Effect& HitVFX() const { return _hitVFX; }
    float HitDuration() const { return _hitDuration; }
    const std::vector<Effect>& BuffVFX() const { return _buffVFX; }
    std::vector<AssetReference> GetRequiredAssets() const override;

    FIELDS_OF(AbilityViewConfig, _deadVfXs, _deadDuration, _deadMaterialParam, _hitVFX, _hitDuration, _buffVFX)

private:
    std::vector<Effect> _deadVfXs;
    float _deadDuration = 0;
    std::string _deadMaterialParam;
    Effect _hitVFX;
    float _hitDuration = 0;
    std::vector<Effect> _buffVFX;
};

class ScarabViewConfig final : public AbilityViewConfig {
public:
    const Effect& HealVfx() const { return _healVfx; }
    float HealConnectionDurationMin() const { return _healConnectionDurationMin; }
    float HealConnectionDurationMax() const { return _healConnectionDurationMax; }
    const Effect& GetVfx(BattleLogic::ScarabEvent::EventType eventType) const;
    std::vector<AssetReference> GetRequiredAssets() const override {
        return {_dieVfx, _healVfx, _healConnectionVfx, _transformVfx};
    }

    FIELDS_OF(AbilityViewConfig, _dieVfx, _transformVfx, _healVfx, _healConnectionVfx, _healConnectionDurationMin,
              _healConnectionDurationMax)

private:
    Effect _dieVfx;
    Effect _transformVfx;
    Effect _healVfx;
    Effect _healConnectionVfx;
    float _healConnectionDurationMin = 0;
    float _healConnectionDurationMax = 0;
};

/// The index in the event selects the effect and the wait after it.
class ShieldOfLightViewConfig final : public AbilityViewConfig, public IVfxWithDuration {
public:
    const std::vector<Effect>& SelfEfx() const override { return _startVfx; }
    const std::vector<float>& SelfDuration() const override { return _startDuration; }
    std::vector<AssetReference> GetRequiredAssets() const override { return {_startVfx.begin(), _startVfx.end()}; }

    FIELDS_OF(AbilityViewConfig, _startVfx, _startDuration)

private:
    std::vector<Effect> _startVfx;
    std::vector<float> _startDuration;
};

class SlaughterViewConfig final : public AbilityViewConfig, public ISelfEfxConfig {
public:
    const Effect& SelfEfx() const override { return _selfEfx; }
    std::vector<AssetReference> GetRequiredAssets() const override { return {_selfEfx}; }

    FIELDS_OF(AbilityViewConfig, _selfEfx)

private:
    Effect _selfEfx;
};

class EternalServitudeViewConfig final : public AbilityViewConfig, public ISelfEfxConfig {
public:
    const Effect& SelfEfx() const override { return _effect; }
    std::vector<AssetReference> GetRequiredAssets() const override { return {_effect}; }

    FIELDS_OF(AbilityViewConfig, _effect)

private:
    Effect _effect;
};

class UnholyRegenerationViewConfig final : public AbilityViewConfig, public ISelfEfxConfig {
public:
    const Effect& SelfEfx() const override { return _regenerationEffect; }
    std::vector<AssetReference> GetRequiredAssets() const override { return {_regenerationEffect}; }

    FIELDS_OF(AbilityViewConfig, _regenerationEffect)

private:
    Effect _regenerationEffect;
};

/// The effects are played in the order of the fields, from the caster to each ally and back.
class WeAreLegionViewConfig final : public AbilityViewConfig {
public:
    const Effect& StarterVFX() const { return _starterVFX; }
    const Effect& AllyVFX() const { return _allyVFX; }
    float AllyTime() const { return _allyTime; }
    float AllyRandomDelay() const { return _allyRandomDelay; }
    const Effect& InfluenceVFX() const { return _influenceVFX; }
    float InfluenceDelayAfterAlly() const { return _influenceDelayAfterAlly; }
    float HitDelayAfterInfluence() const { return _hitDelayAfterInfluence; }
    const Effect& HitVFX() const { return _hitVFX; }
    const Effect& PowerVFX() const { return _powerVFX; }
    float PowerDelayAfterHit() const { return _powerDelayAfterHit; }
    std::vector<AssetReference> GetRequiredAssets() const override {
        return {_starterVFX, _allyVFX, _influenceVFX, _hitVFX, _powerVFX};
    }

    FIELDS_OF(AbilityViewConfig, _starterVFX, _allyVFX, _allyTime, _allyRandomDelay, _influenceVFX,
              _influenceDelayAfterAlly, _hitDelayAfterInfluence, _hitVFX, _powerVFX, _powerDelayAfterHit)

private:
    Effect _starterVFX;
    Effect _allyVFX;
    float _allyTime = 0;
    float _allyRandomDelay = 0;
    Effect _influenceVFX;
    float _influenceDelayAfterAlly = 0;
    float _hitDelayAfterInfluence = 0;
    Effect _hitVFX;
    Effect _powerVFX;
    float _powerDelayAfterHit = 0;
};

/// The beetles appear one after the other.
class DesecratedPlagueConfig final : public AbilityViewConfig {
public:
    const AudioClipAssetReference& StartSound() const { return _startSound; }
    float DelayEachSpawn() const { return _delayEachSpawn; }

    std::vector<AssetReference> GetRequiredAssets() const override { return {_startSound}; }

    FIELDS_OF(AbilityViewConfig, _startSound, _delayEachSpawn)

private:
    AudioClipAssetReference _startSound;
    float _delayEachSpawn = 0.5f;
};

// These abilities have one configuration class each, which also serves as the interface.
using IDesecratedPlagueViewConfig = DesecratedPlagueConfig;
using IReignInBloodViewConfig = ReignInBloodViewConfig;
using IScarabViewConfig = ScarabViewConfig;
using IWeAreLegionViewConfig = WeAreLegionViewConfig;

}  // namespace Diza
