#include "battle/runner/setup/MetaGameUnitCollection.h"
#include "model/map/Shire.h"
#include "model/missions/FactionMission.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/missions/RaidMission.h"
#include "model/regiments/RegimentsController.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/registries/GameConfig.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

using BattleLogic::IMetaGameUnitContext;

MetaGameUnitCollection::MetaGameUnitCollection(Ptr<APlayableMission> mission, RegimentsController& regimentsController,
                                               GameConfig& gameConfig) {
    if (!mission) return;
    const Ptr<RaidMission> raid = mission.As<RaidMission>();
    const bool isOnTheMap = !raid && !mission.As<FactionMission>();

    for (const Ptr<IRegimentPresenter>& regiment : regimentsController.GetPlayerOwnedRegiments(true))
        _playerUnits.Set(regiment->Id(), Make<IMetaGameUnitContext>(IMetaGameUnitContext{
                                             .XP = regiment->CurrentXP(),
                                             .CurrentLevelMaxXP = regiment->MaxLevelXP(),
                                             .Level = regiment->Level(),
                                             .IsRecovering = regiment->IsRecovering(),
                                             .HasNextRank = regiment->HasNextRank(),
                                             .StarLevel = regiment->StarLevel(),
                                             .FullStackSize = regiment->RecoveredStackSize(),
                                             .RegimentScore = regiment->RegimentScore(),
                                             .OnExpedition = isOnTheMap && regiment->OnExpedition(),
                                             .AvailableInRaidAt = regiment->AvailableInRaidAt(),
                                             .I18nTitle = regiment->Name()}));

    const std::string icon =
        isOnTheMap ? mission->ChallengePortraitSpriteName(*gameConfig.GetTypeConfig(mission->Shire()->Type)) : "";
    const Ptr<CampaignRegiment> boss = raid ? raid->GetBoss() : nullptr;
    for (const Ptr<StatefulRegiment>& regiment : mission->GetRegimentsInArmy())
        _enemyUnits.Set(regiment->id, Make<IMetaGameUnitContext>(IMetaGameUnitContext{
                                          .Level = regiment->Level(),
                                          .IsRecovering = regiment->IsRecovering(),
                                          .StarLevel = regiment->StarLevel(),
                                          .SortId = regiment->SortId(),
                                          .FactionIcon = icon,
                                          .FullStackSize = regiment->FullStackSize(),
                                          .RegimentScore = regiment->RegimentScore(),
                                          .OnExpedition = regiment->OnExpedition(),
                                          .I18nTitle = regiment->I18nTitle(),
                                          .IsRaidBoss = boss && boss->regimentId == regiment->id}));
}

MetaGameUnitCollection::Context
MetaGameUnitCollection::GetMetaGameUnitContextForPlayer(std::string_view regimentId) const {
    const Context* known = _playerUnits.Find(regimentId);
    return known ? *known : Make<const IMetaGameUnitContext>();
}

MetaGameUnitCollection::Context
MetaGameUnitCollection::GetMetaGameUnitContextForEnemy(std::string_view regimentId) const {
    const Context* known = _enemyUnits.Find(regimentId);
    return known ? *known : Make<const IMetaGameUnitContext>();
}

}  // namespace Diza
