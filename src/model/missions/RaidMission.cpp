#include "model/missions/RaidMission.h"

#include "frame/lookups.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/missions/playerConfigurations.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/registries/GameConfig.h"
#include "net/messages/FinishRaidBattle.h"

namespace Diza {

Ptr<CampaignRegiment> RaidMission::GetBoss() {
    if (!_boss) _boss = FirstWith(MissionInfo()->Army(), &CampaignRegiment::isRaidBoss, true);
    return _boss;
}

APlayableMission::Regiments RaidMission::GetRegimentsInArmy() {
    if (_regimentsInArmy) return *_regimentsInArmy;
    _regimentsInArmy = CreateConfiguredArmy();
    if (const auto boss = GetBoss())
        FirstWith(*_regimentsInArmy, &StatefulRegiment::id, boss->regimentId)
            ->Stats()
            ->SetHitpoints(_remainingBossLife);
    return *_regimentsInArmy;
}

int RaidMission::GetPossiblePlayerUnitCount() const {
    constexpr int MaxRaiders = 5;
    return std::min({CountPlayerSpawnPoints(), MaxRaiders, _gameConfig.MaxUnitsToBringByPlayer()});
}

Ptr<MonoPlayerConfiguration> RaidMission::CreateEnemyDefinition(GameModel&) {
    const auto enemy = Make<RaidEnemyConfiguration>(MissionInfo()->ParsedArmy());
    enemy->Placement = BattleLogic::PlacementTypes::NoSetup;
    enemy->PlayerId = RaidOpponent;
    enemy->BossHP = _remainingBossLife;
    enemy->Mission = PtrTo(this);
    return enemy;
}

Ptr<IDizaMessage> RaidMission::GetBattleFinishCommand(const std::string& userId,
                                                      const Ptr<FinishBattlePayload>& payload) {
    const auto raidPayload = Make<FinishRaidBattlePayload>(*payload);
    if (const auto boss = GetBoss()) raidPayload->bossId = boss->regimentId;
    return Make<Network::FinishRaidBattle>(userId, raidPayload);
}

}  // namespace Diza
