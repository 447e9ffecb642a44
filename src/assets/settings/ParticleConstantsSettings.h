#pragma once
#include "assets/templates/PrefabEntryList.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The standard effects of battles and of the world map, and other effects by name.
class ParticleConstantsSettings final : public SettingsBase {
public:
    const PrefabAssetReference& BattleWon() const { return _battleWon; }
    const PrefabAssetReference& DeathFxPlayer() const { return _deathFxPlayer; }
    const PrefabAssetReference& DeathFxEnemy() const { return _deathFxEnemy; }
    const PrefabAssetReference& HitLightning() const { return _hitLightning; }
    const PrefabAssetReference& HitCripplingShot() const { return _hitCripplingShot; }
    const PrefabAssetReference& NovaVfx() const { return _noveVfx; }
    const PrefabAssetReference& HitImpaleWoosh() const { return _hitImpaleWoosh; }
    const PrefabAssetReference& HitImpaleStaticWoosh() const { return _hitImpaleStaticWoosh; }
    const PrefabAssetReference& HitLock() const { return _hitLock; }
    const PrefabAssetReference& MapProvinceUnlock() const { return _mapProvinceUnlock; }
    const PrefabAssetReference& NewMission() const { return _newMission; }
    const PrefabEntryList& Particles() const { return _particles; }
    /// Returns an empty reference for an unknown name.
    PrefabAssetReference GetByName(std::string_view name) const { return _particles.GetByName(name); }

    FIELDS(_battleWon, _deathFxPlayer, _deathFxEnemy, _hitLightning, _hitCripplingShot, _noveVfx, _hitImpaleWoosh,
           _hitImpaleStaticWoosh, _hitLock, _mapProvinceUnlock, _newMission, _particles)

private:
    PrefabAssetReference _battleWon;
    PrefabAssetReference _deathFxPlayer;
    PrefabAssetReference _deathFxEnemy;
    PrefabAssetReference _hitLightning;
    PrefabAssetReference _hitCripplingShot;
    PrefabAssetReference _noveVfx;
    PrefabAssetReference _hitImpaleWoosh;
    PrefabAssetReference _hitImpaleStaticWoosh;
    PrefabAssetReference _hitLock;
    PrefabAssetReference _mapProvinceUnlock;
    PrefabAssetReference _newMission;
    PrefabEntryList _particles;
};

}  // namespace Diza
