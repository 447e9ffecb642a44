#include "features/alliance/raids/AllianceRaidService.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/container/SignalBus.h"
#include "features/alliance/raids/raidMessages.h"
#include "features/alliance/service/allianceMessages.h"
#include "foundation/time/DizaTime.h"
#include "frame/lookups.h"
#include "frame/naming/MetaGameConstants.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/featureRecords.h"
#include "model/missions/RaidMission.h"
#include "model/player/IResourceController.h"
#include "model/state/allStateRecords.h"
#include "net/INetworkPopupSender.h"

namespace Diza {

Ptr<ParsedConfigAllianceRaids> AllianceRaidService::Config() const {
    return _gameModel.Config().ConfigFile()->allianceRaids;
}

void AllianceRaidService::SendAndReload(Ptr<IDizaMessage> request, Callback onComplete) {
    _sender.SendWithDiff(std::move(request), _gameModel, Guard(this, [onComplete] { CallIfSet(onComplete); }));
}

void AllianceRaidService::DonateAccessCurrency(int amount) {
    const auto announce = [this](const Ptr<ResponseWithAlliance>& reply) {
        if (!reply->ContainsAllianceError()) _signalBus.Fire(AllianceRaidDonationUpdate{reply->alliance});
    };
    _sender.SendWithExtendedResponse<ResponseWithAlliance>(Make<Network::DonateRaidAccessCurrency>(amount),
                                                           Guard(this, announce));
}

int AllianceRaidService::AvailableAccessCurrency() const {
    return _resources.GetAvailableAmount(NamingConventions::MetaGameConstants::ALLIANCE_RAID_ACCESS_CURRENCY);
}

Ptr<ParsedConfigAllianceRaidDefinition> AllianceRaidService::GetRaidDefinition(int id) const {
    return Config() ? FirstWith(Config()->raids, &ParsedConfigAllianceRaidDefinition::id, id) : nullptr;
}

bool AllianceRaidService::CanParticipate(const std::string& uuid) const {
    const auto user = _gameModel.User().State();
    const auto raid = user->allianceRaid;
    return raid && raid->unlockedRaidAllianceId.value_or("") == user->player->allianceId &&
           raid->unlockedRaidUuid.value_or("") == uuid;
}

Ptr<RaidMission> AllianceRaidService::GetMission() const {
    const auto raid = _gameModel.User().State()->allianceRaid;
    return Make<RaidMission>(raid ? raid->mission : nullptr, Config()->maxBossLifeInBattle, _missionServices);
}

void AllianceRaidService::StartRaid() { _battles.StartBattle(GetMission(), false); }

void AllianceRaidService::FetchRaidState(Callback onComplete) {
    const auto keep = [this, onComplete](const Ptr<ParsedStateAllianceRaid>& raid) {
        _gameModel.User().State()->allianceRaid = raid;
        CallIfSet(onComplete);
    };
    _sender.Send<ParsedStateAllianceRaid>(Make<Network::FetchAllianceRaid>(), Guard(this, keep));
}

bool AllianceRaidService::CanHealRegiments() const {
    const int midnight = DizaTime::ConvertToUnixTimestamp(DizaTime::UtcLastMidnight());
    int healedToday = 0;
    for (const auto& [id, regiment] : _gameModel.User().State()->regiments)
        healedToday += regiment->lastRaidHeal > midnight;
    return healedToday < Config()->healRegimentsPerDay;
}

int AllianceRaidService::HealCost(int64_t availableInRaidAt) const {
    const int64_t hours = (availableInRaidAt - DizaTime::UtcNowUnix()) / 3600;
    return Truncate(std::max(0.0, static_cast<double>(hours) * Config()->healDiamondsPerHour));
}

void AllianceRaidService::HealRegiment(const std::string& regimentId) {
    SendAndReload(Make<Network::HealRaidRegiment>(regimentId), {});
}

void AllianceRaidService::CollectReward(Callback onComplete) {
    _isCollectingReward = true;
    SendAndReload(Make<Network::CollectAllianceRaidReward>(), [this, onComplete] {
        _isCollectingReward = false;
        CallIfSet(onComplete);
    });
}

bool AllianceRaidService::CanCollectReward(const ParsedAllianceRaidData&) const {
    const auto raid = _gameModel.User().State()->allianceRaid;
    return raid && raid->canCollectReward.value_or(false);
}

}  // namespace Diza
