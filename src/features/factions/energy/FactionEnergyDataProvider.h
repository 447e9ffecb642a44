#pragma once
#include "base/Object.h"
#include "meta/contracts/FactionEnergyData.h"

namespace Diza {

class GameModel;
class ICostCurvesController;
class IResourceController;
struct VorgauntLevelModel;

/// Creates snapshots of the player's faction energy. Bound in the root container.
class FactionEnergyDataProvider final : public base::Object {
public:
    FactionEnergyDataProvider(IResourceController& resourceController, GameModel& gameModel,
                              ICostCurvesController& costCurvesController, VorgauntLevelModel& vorgauntLevelModel)
        : _resourceController(resourceController),
          _gameModel(gameModel),
          _costCurvesController(costCurvesController),
          _vorgauntLevelModel(vorgauntLevelModel) {}

    FactionEnergyData GetFactionEnergy() const;

private:
    IResourceController& _resourceController;
    GameModel& _gameModel;
    ICostCurvesController& _costCurvesController;
    VorgauntLevelModel& _vorgauntLevelModel;
};

}  // namespace Diza
