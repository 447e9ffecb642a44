#pragma once
#include "visuals/characters/CharacterModelContainer.h"

namespace BattleLogic {
struct IEnvironmentViewDefinition;
struct IUnitViewDefinition;
}  // namespace BattleLogic

namespace Diza {

class IRegiment3DPresenter;

/// Assembles the models of regiments and of objects on the battlefield. Each call leads to exactly one callback,
/// perhaps before the call returns. If a model can't be built, this is reported and the Model of its container is null.
/// A caller that was destroyed meanwhile must still destroy the Holder.
class IRegiment3DCreationService {
public:
    using ModelLoaded = std::function<void(const Ptr<CharacterModelContainer>& container)>;

    virtual ~IRegiment3DCreationService() = default;

    virtual void CreateEnvironmentModel(const BattleLogic::IEnvironmentViewDefinition& def,
                                        ModelLoaded onModelLoaded) = 0;
    /// The model has the colour of the definition's side. CharacterFigure::SetSide changes it.
    virtual void CreateBattleModel(const BattleLogic::IUnitViewDefinition& def, ModelLoaded onModelLoaded) = 0;
    /// The callback gets a null container.
    virtual void PreloadModel(const BattleLogic::IUnitViewDefinition& def, ModelLoaded onModelLoaded) = 0;
    /// Creates the model for the barracks, with the regiment's current equipment.
    virtual void CreateCommanderModel(const IRegiment3DPresenter& regiment, ModelLoaded onModelLoaded) = 0;
    virtual void CreateModelWithLevels(const IRegiment3DPresenter& regiment, int armorLevel, int weaponLevel,
                                       ModelLoaded onModelLoaded) = 0;
    /// Takes names such as "S01_C02_H07_A03" and "axe_03". An empty weapon name means no weapon.
    virtual void CreateModelWithWeapon(const std::string& unitId, CoreGame::UnitType type,
                                       const std::string& weaponName, ModelLoaded onModelLoaded) = 0;
    /// Replaces the container's weapon.
    virtual void AttachWeaponToUnit(const Ptr<CharacterModelContainer>& unitConfig, CoreGame::UnitType type,
                                    const std::string& weaponName) = 0;
};

}  // namespace Diza
