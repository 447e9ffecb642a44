#pragma once
#include "assets/references/AssetReference.h"
#include "engine/container/parameters.h"
#include "visuals/characters/IRegiment3DCreationService.h"

namespace Diza {

class ICrashlyticsService;
class IEquipmentService;
class IResourcesManager;
class MasterAssetSettings;

/// Loads the template, the animation controller and the weapons one after the other. Stores nothing between calls.
class Regiment3DCreationService final : public Object, public IRegiment3DCreationService {
public:
    Regiment3DCreationService(IResourcesManager& resources, MasterAssetSettings& settings,
                              ICrashlyticsService& crashlytics, engine::Lazy<IEquipmentService> equipment)
        : _resources(resources), _settings(settings), _crashlytics(crashlytics), _equipment(std::move(equipment)) {}

    void CreateEnvironmentModel(const BattleLogic::IEnvironmentViewDefinition& def, ModelLoaded onModelLoaded) override;
    void CreateBattleModel(const BattleLogic::IUnitViewDefinition& def, ModelLoaded onModelLoaded) override;
    void PreloadModel(const BattleLogic::IUnitViewDefinition& def, ModelLoaded onModelLoaded) override;
    void CreateCommanderModel(const IRegiment3DPresenter& regiment, ModelLoaded onModelLoaded) override;
    void CreateModelWithLevels(const IRegiment3DPresenter& regiment, int armorLevel, int weaponLevel,
                               ModelLoaded onModelLoaded) override;
    void CreateModelWithWeapon(const std::string& unitId, CoreGame::UnitType type, const std::string& weaponName,
                               ModelLoaded onModelLoaded) override;
    void AttachWeaponToUnit(const Ptr<CharacterModelContainer>& unitConfig, CoreGame::UnitType type,
                            const std::string& weaponName) override;

    static bool CharacterWithTwoWeapons(std::string_view unitId);
    /// Returns the animator flags to reset on a new model of this type. "Idle" is set, the others are cleared.
    static std::vector<std::string> GetTriggerList(CoreGame::UnitType type);

private:
    using Container = Ptr<CharacterModelContainer>;
    using Step = std::function<void()>;

    AssetReference GetAssetReferenceByType(const std::string& unitId, CoreGame::UnitType type) const;
    /// Passes null for an empty name. Also passes null, and reports it, if the weapon is unknown or can't be loaded.
    void CreateWeapon(const std::string& weaponName, std::function<void(Ref<engine::SceneObject>)> onCreated);
    void LoadTemplate(const AssetReference& reference, std::function<void(Ref<engine::SceneObject>)> onLoaded);
    void Arm(const Container& container, const std::string& weaponName, Step onArmed);

    IResourcesManager& _resources;
    MasterAssetSettings& _settings;
    ICrashlyticsService& _crashlytics;
    engine::Lazy<IEquipmentService> _equipment;
};

}  // namespace Diza
