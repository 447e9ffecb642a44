#include "services/tracking/TrackingController.h"

#include "base/Guard.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/threads/ThreadSafe.h"
#include "frame/composition/MetaData.h"
#include "frame/tracking/OnrampFunnel.h"
#include "frame/tracking/TrackingService.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/FactionMission.h"
#include "model/missions/IMissionInfo.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "net/accounts/IdentityPreferences.h"
#include "services/tracking/GlobalParametersTrackingData.h"
#include "services/tracking/IEndOfRoundTrackingData.h"

namespace Diza {

TrackingController::TrackingController(engine::Lazy<IGlobalParametersTrackingData> parameters, MetaData& metaData,
                                       engine::Lazy<IRegimentsModel> regimentsModel)
    : globalParametersData(parameters),
      _regimentsModel(regimentsModel),
      _sessionStart(ThreadSafe::Time::UtcNow()),
      _metaData(metaData) {
    const Ref<TrackingController> self = this;
    TrackingService::AddParameterProvider(*this);
    TrackingService::SetOnSessionStart([self](TrackingData& data) { return !self || self->OnSessionStart(data); });
    TrackingService::SetOnSessionEnd(Guard(this, [this](TrackingData& data) { OnSessionEnd(data); }));
    DebugLog::Info("Initialized TrackingController");
}

void TrackingController::Destroy() { TrackingService::RemoveParameterProvider(*this); }

void TrackingController::AddParametersTo(TrackingData& data) {
    if (!areControllersSetUp) return;
    const IGlobalParametersTrackingData& player = *globalParametersData;
    data.Set(GLOBAL_PLAYER_ARMY_SCORE, player.ArmyScore());
    data.Set(GLOBAL_BATTLE_COUNT, player.BattleCount());
    data.Set(GLOBAL_HARD_CURRENCY, player.HardCurrency());
    data.Set(GLOBAL_SOFT_CURRENCY, player.SoftCurrency());
    data.Set(GLOBAL_AVAILABLE_PVE_BATTLES, player.AvailableBattles("PVE", true));
    data.Set(GLOBAL_AVAILABLE_PVP_BATTLES, player.AvailableBattles("PVP", false));
    data.Set(GLOBAL_AVAILABLE_BANDIT_BATTLES, player.AvailableBattles("Bandits", false));
    data.Set(GLOBAL_USER_ID, IdentityPreferences::UserId());
    data.Set(GLOBAL_MAX_FUNNEL_STEP, engine::KeyValueStore::GetInt(FunnelStep::ProgressKey));
    data.Set(GLOBAL_ENVIRONMENT, _metaData.TrackingEnvironment);
    data.Set(GLOBAL_MATCHEDLOCALE, player.MatchedLocale());
}

bool TrackingController::OnSessionStart(TrackingData& data) {
    _sessionStart = ThreadSafe::Time::UtcNow();
    data.Set("source", "appstart");
    return true;
}

void TrackingController::OnSessionEnd(TrackingData& data) const {
    data.Set("duration", Truncate((ThreadSafe::Time::UtcNow() - _sessionStart).TotalSeconds()));
}

Ptr<TrackRankUpData> TrackingController::createRankUpCall(const std::string& regimentId, int gainedXp,
                                                          RankUpXPSource source) {
    const Ptr<StatefulRegiment> regiment = _regimentsModel->GetPlayerRegiment(regimentId);
    const auto call = Make<TrackRankUpData>();
    call->Regiment = regimentId;
    call->XP = regiment->CurrentXP();
    call->XPGained = gainedXp;
    call->XPSource = source;
    call->Rank = regiment->Level();
    call->StarRank = regiment->StarLevel();
    return call;
}

void TrackingController::NotifyBattleStarted(APlayableMission& mission) {
    if (dynamic_cast<FactionMission*>(&mission)) return;
    TrackingService::Track("sor", {
                                      {"shireid", mission.MissionInfo()->MissionId()},
                                      {"battleid", mission.BattleUuid()},
                                      {"type", mission.MissionInfo()->BattleType()},
                                  });
}

void TrackingController::TrackEndOfRound(const IEndOfRoundTrackingData& trackingData) {
    TrackingService::Track("eor", trackingData.Values());
    if (trackingData.TrackEndOfRoundFunnel()) OnrampFunnel::TrackFinishBattle(trackingData.ShireId().value_or(""));
}

}  // namespace Diza
