#include "model/missions/InvasionConfiguredMission.h"
#include "base/numbers.h"
#include "foundation/logging/faults.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/missions/IInvasionsModel.h"
#include "model/missions/playerConfigurations.h"
#include "model/regiments/IRegimentsFactory.h"
#include "model/regiments/StatefulRegiment.h"
#include <numeric>

namespace Diza {

void InvasionConfiguredMission::Setup(const Ptr<::Diza::Shire>& shire) {
    APlayableMission::Setup(shire);
    const auto invasion = Invasion();
    if (!invasion) return;
    std::vector<double> scores;
    for (const auto& [id, regiment] : invasion->Regiments) scores.push_back(regiment->score);
    StableSort(scores, std::greater<>());
    scores.resize(std::min<size_t>(scores.size(), CountEnemySpawnPoints()));
    _invaderScore = std::accumulate(scores.begin(), scores.end(), 0.0);
}

Ptr<Invasion> InvasionConfiguredMission::Invasion() const {
    const auto spot = ParseInt(MissionInfo()->MissionId());
    return spot ? _invasions->ActiveInvasions().Get(*spot) : nullptr;
}

std::string InvasionConfiguredMission::UserId() const {
    const auto invasion = Invasion();
    return invasion ? invasion->UserId : "";
}

std::string InvasionConfiguredMission::PlayerName() const {
    const auto invasion = Invasion();
    return invasion ? invasion->UserName : "";
}

std::string InvasionConfiguredMission::PvpRank() const {
    const auto invasion = Invasion();
    return invasion ? invasion->Rank : "";
}

int InvasionConfiguredMission::PvpPoints() const {
    const auto invasion = Invasion();
    return invasion ? invasion->Pvpp : 0;
}

APlayableMission::Regiments InvasionConfiguredMission::GetRegimentsInArmy() {
    if (_regimentsInArmy) return *_regimentsInArmy;
    const auto invasion = Invasion();
    if (!invasion || invasion->Regiments.IsEmpty()) {
        RecordFault("InvasionConfiguredMission.GetRegimentsInArmy",
                    "Invasion contains no regiments. invasion: " + (invasion ? invasion->UserId : "null"));
        return {};
    }
    Regiments regiments;
    const size_t limit = CountEnemySpawnPoints();
    for (const auto& [id, record] : invasion->Regiments) {
        if (regiments.size() == limit) break;
        regiments.push_back(_regimentsFactory.CreateStatefulRegiment(*record));
        regiments.back()->singleSoldierScore = 0;
    }
    return _regimentsInArmy.emplace(std::move(regiments));
}

Ptr<MonoPlayerConfiguration> InvasionConfiguredMission::CreateEnemyDefinition(GameModel& gameModel) {
    const auto enemy = Make<JsonStateInvasionPlayerServerConfiguration>();
    enemy->Placement = BattleLogic::PlacementTypes::NoSetup;
    enemy->PlayerId = UserId();
    enemy->UserState = gameModel.User().State();
    enemy->Items = gameModel.Config().ConfigFile()->items;
    enemy->InvasionId = ArmyId();
    return enemy;
}

}  // namespace Diza
