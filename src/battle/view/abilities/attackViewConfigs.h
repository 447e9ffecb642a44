#pragma once
#include "battle/view/abilities/AbilityViewConfig.h"

namespace Diza {

/// A shot that hits several units in a row. Farther units are hit later.
class IThroughShotViewConfig : public AbilityViewConfig, public ITargetEfxConfig, public IAttackDuration {
public:
    const Effect& TargetEfx() const override { return _targetHitEfx; }
    float AttackDuration() const override { return _attackDuration; }
    float DurationPerHexTile() const { return _durationPerHexTile; }
    std::vector<AssetReference> GetRequiredAssets() const override { return {_targetHitEfx}; }

    FIELDS_OF(AbilityViewConfig, _targetHitEfx, _attackDuration, _durationPerHexTile)

private:
    Effect _targetHitEfx;
    float _attackDuration = 0.5f;
    float _durationPerHexTile = 0.5f;
};

class ThroughShotViewConfig final : public IThroughShotViewConfig {};
class DualShotViewConfig final : public IThroughShotViewConfig {};
class PiercingAttackAbilityViewConfig final : public IThroughShotViewConfig {};

/// Both effects move with a unit that an ability moves.
class MovementAbilityViewConfig : public AbilityViewConfig,
                                  public virtual ISelfEfxConfig,
                                  public virtual ITargetEfxConfig,
                                  public IUnitHidingConfig {
public:
    const Effect& SelfEfx() const override { return _selfEfx; }
    const Effect& TargetEfx() const override { return _targetEfx; }
    bool EnableUnitHiding() const override { return _enableUnitHiding; }
    std::vector<AssetReference> GetRequiredAssets() const override { return {_selfEfx, _targetEfx}; }

    FIELDS_OF(AbilityViewConfig, _selfEfx, _targetEfx, _enableUnitHiding)

private:
    Effect _selfEfx;
    Effect _targetEfx;
    bool _enableUnitHiding = true;
};

class RestlessMarchViewConfig final : public MovementAbilityViewConfig, public IVfxTriggeredViewConfig {
public:
    float SelfDuration() const override { return _selfDuration; }
    float TargetDuration() const override { return _targetDuration; }

    FIELDS_OF(MovementAbilityViewConfig, _selfDuration, _targetDuration)

private:
    float _selfDuration = 1;
    float _targetDuration = 0.5f;
};

class ReturnToDustViewConfig final : public AbilityViewConfig {
public:
    const Effect& GetAttackEfx() const { return _attackEfx; }
    const Effect& GetAttackKillEfx() const { return _attackKillEfx; }
    const Effect& GetHitEfx() const { return _hitEfx; }
    const Effect& GetHitKillEfx() const { return _hitKillEfx; }
    std::vector<AssetReference> GetRequiredAssets() const override {
        return {_attackEfx, _attackKillEfx, _hitEfx, _hitKillEfx};
    }

    FIELDS_OF(AbilityViewConfig, _attackEfx, _attackKillEfx, _hitEfx, _hitKillEfx)

private:
    Effect _attackEfx;
    Effect _attackKillEfx;
    Effect _hitEfx;
    Effect _hitKillEfx;
};

class SunLanceViewConfig final : public AbilityViewConfig, public IAttackDuration, public IAttackVFX, public IHitVFX {
public:
    const Effect& BuffVFX() const { return _buffVFX; }
    const Effect& AttackVFX() const override { return _attackVFX; }
    float AttackDuration() const override { return _attackDuration; }
    const Effect& HitVFX() const override { return _hitVFX; }
    std::vector<AssetReference> GetRequiredAssets() const override { return {_buffVFX, _attackVFX, _hitVFX}; }

    FIELDS_OF(AbilityViewConfig, _buffVFX, _attackVFX, _attackDuration, _hitVFX)

private:
    Effect _buffVFX;
    Effect _attackVFX;
    float _attackDuration = 0;
    Effect _hitVFX;
};

// These abilities have one configuration class each, which also serves as the interface.
using IReturnToDustViewConfig = ReturnToDustViewConfig;
using ISunLanceViewConfig = SunLanceViewConfig;

}  // namespace Diza
