#pragma once
#include "assets/references/AssetReference.h"
#include "engine/container/parameters.h"
#include "visuals/characters/IRegiment3DCreationService.h"

namespace Diza {

class ICrashlyticsService;
class IEquipmentService;
class IResourcesManager;
class MasterAssetSettings;

/// Loads template, animation controller and weapons one after the other. It keeps nothing between calls.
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
    /// The animator's flags that a model of this kind begins without; "Idle" is set.
    static std::vector<std::string> GetTriggerList(CoreGame::UnitType type);

private:
    using Container = Ptr<CharacterModelContainer>;
    using Step = std::function<void()>;

    AssetReference GetAssetReferenceByType(const std::string& unitId, CoreGame::UnitType type) const;
    /// None for an empty name; none, and a report, for a weapon that is unknown or doesn't load.
    void CreateWeapon(const std::string& weaponName, std::function<void(Ref<engine::SceneObject>)> onCreated);
    void LoadTemplate(const AssetReference& reference, std::function<void(Ref<engine::SceneObject>)> onLoaded);
    void Arm(const Container& container, const std::string& weaponName, Step onArmed);

    IResourcesManager& _resources;
    MasterAssetSettings& _settings;
    ICrashlyticsService& _crashlytics;
    engine::Lazy<IEquipmentService> _equipment;
};

}  // namespace Diza
