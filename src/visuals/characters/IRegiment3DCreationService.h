#pragma once
#include "visuals/characters/CharacterModelContainer.h"

namespace BattleLogic {
struct IEnvironmentViewDefinition;
struct IUnitViewDefinition;
}  // namespace BattleLogic

namespace Diza {

class IRegiment3DPresenter;

/// Assembles the models of regiments and of the battlefield's objects. Each call ends with exactly one callback, inside
/// the call or later. A model that can't be built is reported, and its container has no Model. Whoever may have ended
/// by then must destroy the Holder all the same.
class IRegiment3DCreationService {
public:
    using ModelLoaded = std::function<void(const Ptr<CharacterModelContainer>& container)>;

    virtual ~IRegiment3DCreationService() = default;

    virtual void CreateEnvironmentModel(const BattleLogic::IEnvironmentViewDefinition& def,
                                        ModelLoaded onModelLoaded) = 0;
    /// In the colour of the definition's side; CharacterFigure::SetSide changes that.
    virtual void CreateBattleModel(const BattleLogic::IUnitViewDefinition& def, ModelLoaded onModelLoaded) = 0;
    /// The callback gets no container.
    virtual void PreloadModel(const BattleLogic::IUnitViewDefinition& def, ModelLoaded onModelLoaded) = 0;
    /// For the barracks, with the equipment that the regiment has now.
    virtual void CreateCommanderModel(const IRegiment3DPresenter& regiment, ModelLoaded onModelLoaded) = 0;
    virtual void CreateModelWithLevels(const IRegiment3DPresenter& regiment, int armorLevel, int weaponLevel,
                                       ModelLoaded onModelLoaded) = 0;
    /// "S01_C02_H07_A03" with "axe_03"; an empty name gives no weapon.
    virtual void CreateModelWithWeapon(const std::string& unitId, CoreGame::UnitType type,
                                       const std::string& weaponName, ModelLoaded onModelLoaded) = 0;
    /// Replaces the container's weapon.
    virtual void AttachWeaponToUnit(const Ptr<CharacterModelContainer>& unitConfig, CoreGame::UnitType type,
                                    const std::string& weaponName) = 0;
};

}  // namespace Diza
