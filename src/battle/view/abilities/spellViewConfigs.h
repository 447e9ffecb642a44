#pragma once
#include "battle/view/abilities/AbilityViewConfig.h"

namespace Diza {

struct EffectAndDuration {
    PrefabAssetReference Prefab;
    float Duration = 0;
    FIELDS(Prefab, Duration)
};

/// The animated object that carries a captured regiment.
struct RegimentAnimationContainer {
    PrefabAssetReference Container;  // a template with an Animator
    float Duration = 0;
    FIELDS(Container, Duration)
};

/// A light that jumps from unit to unit.
class IlluminatingCascadeViewConfig final : public AbilityViewConfig, public ISelfEfxConfig {
public:
    const Effect& SelfEfx() const override { return _selfEfx; }
    float SelfEfxDuration() const { return _selfEfxDuration; }
    const Effect& FirstLinkEfx() const { return _firstLinkEfx; }
    const Effect& StandardLinkEfx() const { return _standardLinkEfx; }
    const Effect& LinkHitEfx() const { return _linkHitEfx; }
    float FirstLinkDuration() const { return _firstLinkDuration; }
    float StandardLinkDuration() const { return _standardLinkDuration; }
    float LinkEndLoopDelay() const { return _linkEndLoopDelay; }
    float HitDelay() const { return _hitDelay; }
    const Effect& HealEfx() const { return _healEfx; }
    const Effect& DamageEfx() const { return _damageEfx; }
    std::vector<AssetReference> GetRequiredAssets() const override {
        return {_selfEfx, _firstLinkEfx, _standardLinkEfx, _linkHitEfx, _healEfx, _damageEfx};
    }

    FIELDS_OF(AbilityViewConfig, _selfEfx, _selfEfxDuration, _firstLinkEfx, _standardLinkEfx, _linkHitEfx,
              _firstLinkDuration, _standardLinkDuration, _linkEndLoopDelay, _hitDelay, _healEfx, _damageEfx)

private:
    Effect _selfEfx;
    float _selfEfxDuration = 0;
    Effect _firstLinkEfx;
    Effect _standardLinkEfx;
    Effect _linkHitEfx;
    float _firstLinkDuration = 0;
    float _standardLinkDuration = 0;
    float _linkEndLoopDelay = 0;
    float _hitDelay = 0;
    Effect _healEfx;
    Effect _damageEfx;
};

class PullOfTheGraveViewConfig final : public AbilityViewConfig, public ISelfEfxConfig {
public:
    const Effect& SelfEfx() const override { return _casterStart; }
    const EffectAndDuration& CasterEnd() const { return _casterEnd; }
    const EffectAndDuration& TargetStrike() const { return _targetStrike; }
    const EffectAndDuration& TargetCapture() const { return _targetCapture; }
    const EffectAndDuration& TargetRelease() const { return _targetRelease; }
    const RegimentAnimationContainer& CaptureContainer() const { return _captureContainer; }
    const RegimentAnimationContainer& ReleaseContainer() const { return _releaseContainer; }
    std::vector<AssetReference> GetRequiredAssets() const override {
        return {_casterStart, _casterEnd.Prefab, _targetStrike.Prefab, _targetCapture.Prefab, _targetRelease.Prefab};
    }

    FIELDS_OF(AbilityViewConfig, _casterStart, _casterEnd, _targetStrike, _targetCapture, _targetRelease,
              _captureContainer, _releaseContainer)

private:
    Effect _casterStart;
    EffectAndDuration _casterEnd;
    EffectAndDuration _targetStrike;
    EffectAndDuration _targetCapture;
    EffectAndDuration _targetRelease;
    RegimentAnimationContainer _captureContainer;
    RegimentAnimationContainer _releaseContainer;
};

class PurifyingLightViewConfig final : public AbilityViewConfig, public ISelfEfxConfig, public ITargetEfxConfig {
public:
    const Effect& SelfEfx() const override { return _selfEfx; }
    const Effect& TargetEfx() const override { return _dispelEfx; }
    float OffsetDuration() const { return _offsetDuration; }
    float DurationPerTile() const { return _durationPerTile; }
    std::vector<AssetReference> GetRequiredAssets() const override { return {_selfEfx, _dispelEfx}; }

    FIELDS_OF(AbilityViewConfig, _selfEfx, _dispelEfx, _offsetDuration, _durationPerTile)

private:
    Effect _selfEfx;
    Effect _dispelEfx;
    float _offsetDuration = 1;
    float _durationPerTile = 1;
};

/// The first trail flies from the target to the caster, the second one back.
class SoulTradeViewConfig final : public AbilityViewConfig {
public:
    const Effect& StarterEfx() const { return _starterEfx; }
    float StarterDuration() const { return _starterDuration; }
    const Effect& WeaponEfx() const { return _weaponEfx; }
    float WeaponDuration() const { return _weaponDuration; }
    const Effect& TrailEfx() const { return _trailEfx; }
    float TrailDuration() const { return _trailDuration; }
    float TrailStartVelocity() const { return _trailStartVelocity; }
    float TrailEndVelocity() const { return _trailEndVelocity; }
    const Effect& Trail2Efx() const { return _trail2Efx; }
    float Trail2Delay() const { return _trail2Delay; }
    float Trail2Duration() const { return _trail2Duration; }
    float Trail2StartVelocity() const { return _trail2StartVelocity; }
    float Trail2EndVelocity() const { return _trail2EndVelocity; }
    const Effect& HealEfx() const { return _healEfx; }
    std::vector<AssetReference> GetRequiredAssets() const override {
        return {_starterEfx, _weaponEfx, _trailEfx, _trail2Efx, _healEfx};
    }

    FIELDS_OF(AbilityViewConfig, _starterEfx, _starterDuration, _weaponEfx, _weaponDuration, _trailEfx, _trailDuration,
              _trailStartVelocity, _trailEndVelocity, _trail2Efx, _trail2Delay, _trail2Duration, _trail2StartVelocity,
              _trail2EndVelocity, _healEfx)

private:
    Effect _starterEfx;
    float _starterDuration = 1;
    Effect _weaponEfx;
    float _weaponDuration = 1;
    Effect _trailEfx;
    float _trailDuration = 1;
    float _trailStartVelocity = 1;
    float _trailEndVelocity = 1;
    Effect _trail2Efx;
    float _trail2Delay = 1;
    float _trail2Duration = 1;
    float _trail2StartVelocity = 1;
    float _trail2EndVelocity = 1;
    Effect _healEfx;
};

/// The spawned unit first has the spawn material. The parameter of that material runs from 0 to 1.
class UnholyRiftViewConfig final : public AbilityViewConfig, public ISelfEfxConfig, public ITargetEfxConfig {
public:
    const Effect& SelfEfx() const override { return _bottleEfx; }
    const Effect& TargetEfx() const override { return _groundEfx; }
    const MaterialAssetReference& SpawnMaterial() const { return _spawnMaterial; }
    float SelfTime() const { return _selfTime; }
    float PushTime() const { return _pushTime; }
    float SpawnTime() const { return _spawnTime; }
    float SpawnDuration() const { return _spawnDuration; }
    const std::string& MaterialParam() const { return _materialParam; }
    std::vector<AssetReference> GetRequiredAssets() const override { return {_bottleEfx, _groundEfx, _spawnMaterial}; }

    FIELDS_OF(AbilityViewConfig, _bottleEfx, _groundEfx, _spawnMaterial, _selfTime, _pushTime, _spawnTime,
              _spawnDuration, _materialParam)

private:
    Effect _bottleEfx;
    Effect _groundEfx;
    MaterialAssetReference _spawnMaterial;
    float _selfTime = 1;
    float _pushTime = 2;
    float _spawnTime = 3;
    float _spawnDuration = 1;
    std::string _materialParam;
};

// These abilities have one configuration class each, which also serves as the interface.
using IIlluminatingCascadeViewConfig = IlluminatingCascadeViewConfig;
using IPullOfTheGraveViewConfig = PullOfTheGraveViewConfig;
using IPurifyingLightViewConfig = PurifyingLightViewConfig;
using ISoulTradeViewConfig = SoulTradeViewConfig;
using IUnholyRiftViewConfig = UnholyRiftViewConfig;

}  // namespace Diza
