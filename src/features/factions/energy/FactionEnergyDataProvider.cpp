#include "features/factions/energy/FactionEnergyDataProvider.h"
#include "meta/economy/ICostCurvesController.h"
#include "model/GameModel.h"
#include "model/config/CostCurve.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/config/ParsedConfigFile.h"
#include "model/player/IResourceController.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/state/ParsedStateFactions.h"
#include "model/state/ParsedUserState.h"

namespace Diza {

FactionEnergyData FactionEnergyDataProvider::GetFactionEnergy() const {
    const ParsedConfigFactions& config = *_gameModel.Config().ConfigFile()->factions;
    const float cap =
        _costCurvesController.Evaluate(CostCurve(*config.factionEnergyCap), _vorgauntLevelModel.CurrentVorgauntLevel);
    return {{.InitialValue = _resourceController.GetAvailableAmount(FactionEnergyData::Resource),
             .InitialTimestamp = _gameModel.User().State()->factions->lastEnergyGeneration,
             .GeneratingInterval = config.factionEnergyIntervalSeconds,
             .GeneratingAmount = config.factionEnergyAmount,
             .CappedValue = FloorToInt(cap)}};
}

}  // namespace Diza
