#include "services/tracking/GlobalParametersTrackingData.h"

#include "base/numbers.h"
#include "meta/economy/ISupplyController.h"
#include "model/GameModel.h"
#include "model/map/IWorldMap.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "model/player/MetaDataController.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"

namespace Diza {

int SelfUpdatingGlobalParametersTrackingData::ArmyScore() const {
    try {
        std::vector<double> scores;
        for (const Ptr<StatefulRegiment>& regiment : _regiments.GetPlayerRegiments())
            scores.push_back(regiment->RegimentScore());
        StableSort(scores, std::greater());
        scores.resize(5);
        return RoundToInt(std::accumulate(scores.begin(), scores.end(), 0.0));
    } catch (const std::exception&) {
        return 0;
    }
}

int SelfUpdatingGlobalParametersTrackingData::BattleCount() const { return _metaData.AllWonBattlesAmount(); }

int SelfUpdatingGlobalParametersTrackingData::HardCurrency() const { return _supplies.GetAmountOfHC(); }

int SelfUpdatingGlobalParametersTrackingData::SoftCurrency() const { return _supplies.GetAmountOfSupply("gold"); }

int SelfUpdatingGlobalParametersTrackingData::AvailableBattles(std::string_view battleType, bool onlyReachable) const {
    int count = 0;
    for (const auto& [shireId, mission] : _worldMap.PlayableMissions())
        if (mission->BattleType() == battleType && (!onlyReachable || mission->Shire()->Reachable)) ++count;
    return count;
}

std::string SelfUpdatingGlobalParametersTrackingData::MatchedLocale() const {
    if (!_gameModel.User().IsInitialized()) return {};
    const Ptr<ParsedSettings> settings = _gameModel.User().State()->settings;
    return settings ? settings->matchedLocale : "";
}

}  // namespace Diza
