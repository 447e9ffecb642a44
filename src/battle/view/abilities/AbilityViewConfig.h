#pragma once
#include "assets/references/AssetReference.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace Diza {

/// The effects and timings of an ability. Views cast it to the interface that they need.
class IAbilityViewConfig {
public:
    virtual ~IAbilityViewConfig() = default;

    virtual Ptr<const BattleLogic::IAbilityDefinition> LogicConfig() const = 0;
    /// Returns the assets to preload before a battle. Some of the references may not be set.
    virtual std::vector<AssetReference> GetRequiredAssets() const = 0;
};

class AbilityViewConfig : public SettingsBase, public IAbilityViewConfig {
public:
    Ptr<const BattleLogic::IAbilityDefinition> LogicConfig() const override { return _logicConfig->Definition(); }

    FIELDS(_logicConfig)

protected:
    using Effect = PrefabAssetReference;

private:
    Ref<BattleLogic::BaseAbilitySOConfig> _logicConfig;
};

// Properties that the configurations of several abilities have. Durations are in seconds.

/// The effect on the acting unit.
class ISelfEfxConfig {
public:
    virtual ~ISelfEfxConfig() = default;
    virtual const PrefabAssetReference& SelfEfx() const = 0;
};

class ITargetEfxConfig {
public:
    virtual ~ITargetEfxConfig() = default;
    virtual const PrefabAssetReference& TargetEfx() const = 0;
};

class IAttackDuration {
public:
    virtual ~IAttackDuration() = default;
    virtual float AttackDuration() const = 0;
};

class IAttackVFX {
public:
    virtual ~IAttackVFX() = default;
    virtual const PrefabAssetReference& AttackVFX() const = 0;
};

class IHitVFX {
public:
    virtual ~IHitVFX() = default;
    virtual const PrefabAssetReference& HitVFX() const = 0;
};

class IUnitHidingConfig {
public:
    virtual ~IUnitHidingConfig() = default;
    virtual bool EnableUnitHiding() const = 0;
};

/// Several effects on the acting unit, each with a duration.
class IVfxWithDuration {
public:
    virtual ~IVfxWithDuration() = default;
    virtual const std::vector<PrefabAssetReference>& SelfEfx() const = 0;
    virtual const std::vector<float>& SelfDuration() const = 0;
};

class IVfxTriggeredViewConfig : public virtual ISelfEfxConfig, public virtual ITargetEfxConfig {
public:
    virtual float SelfDuration() const = 0;
    virtual float TargetDuration() const = 0;
};

}  // namespace Diza
