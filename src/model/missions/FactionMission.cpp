#include "model/missions/FactionMission.h"

#include "model/config/ParsedConfigFactions.h"
#include "model/missions/playerConfigurations.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/registries/GameConfig.h"
#include "net/messages/FinishFactionsBattle.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"

namespace Diza {

const std::string& FactionMission::StageId() const { return _stage->stageId; }
std::string FactionMission::ContinentId() const { return _stage->continentId; }

bool FactionMission::DoesUnitBelongToFaction(const BattleLogic::IUnitDefinition& unit) const {
    return BattleLogic::UnitStatsExtension::HasTag(*unit.BattleDefinition(), NameOf(_faction));
}

Ptr<const BattleLogic::IUnitDefinition>
FactionMission::RestoreUnitHealth(const Ptr<const BattleLogic::IUnitDefinition>& unit) {
    const auto context = unit->MetaGameUnitContext();
    if (!context || unit->BattleDefinition()->StackSize() >= context->FullStackSize) return unit;
    const auto stats = Make<BattleLogic::UnitStats>(*unit->BattleDefinition());
    stats->SetStackSize(context->FullStackSize);
    return Make<BattleLogic::UnitDefinition>(stats, unit->ViewDefinition(), context);
}

APlayableMission::Regiments FactionMission::GetRegimentsInArmy() {
    if (!_regimentsInArmy) _regimentsInArmy = CreateConfiguredArmy();
    return *_regimentsInArmy;
}

int FactionMission::GetPossiblePlayerUnitCount() const {
    return std::min({CountPlayerSpawnPoints(), _regimentsModel.GetFactionRegimentCount(_faction),
                     _gameConfig.MaxUnitsToBringByPlayer()});
}

Ptr<MonoPlayerConfiguration> FactionMission::CreateEnemyDefinition(GameModel&) {
    const auto enemy = Make<FactionEnemyConfiguration>(MissionInfo()->ParsedArmy());
    enemy->Placement = BattleLogic::PlacementTypes::NoSetup;
    enemy->PlayerId = "FactionEnemy";
    return enemy;
}

Ptr<IDizaMessage> FactionMission::GetBattleFinishCommand(const std::string& userId,
                                                         const Ptr<FinishBattlePayload>& payload) {
    const auto stagePayload = Make<FinishFactionsBattlePayload>(*payload);
    stagePayload->stageId = StageId();
    return Make<Network::FinishFactionsBattle>(userId, stagePayload);
}

}  // namespace Diza
