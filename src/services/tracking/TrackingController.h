#pragma once
#include "base/DateTime.h"
#include "engine/container/parameters.h"
#include "frame/tracking/ITrackingController.h"

namespace Diza {

class GameModel;
class IEndOfRoundTrackingData;
class IGlobalParametersTrackingData;
class IRegimentsModel;
class MetaData;

/// Adds the player's data to every analytics event, and reports the start and the end of battles.
class TrackingController final : public Object, public IParameterProvider, public ITrackingController {
public:
    static constexpr const char* GLOBAL_PLAYER_ARMY_SCORE = "pas";
    static constexpr const char* GLOBAL_BATTLE_COUNT = "bc";
    static constexpr const char* GLOBAL_HARD_CURRENCY = "hac";
    static constexpr const char* GLOBAL_SOFT_CURRENCY = "soc";
    static constexpr const char* GLOBAL_AVAILABLE_PVE_BATTLES = "pve";
    static constexpr const char* GLOBAL_AVAILABLE_PVP_BATTLES = "pvp";
    static constexpr const char* GLOBAL_AVAILABLE_BANDIT_BATTLES = "bandits";
    static constexpr const char* GLOBAL_USER_ID = "tkvuserid";
    static constexpr const char* GLOBAL_MAX_FUNNEL_STEP = "mfs";
    static constexpr const char* GLOBAL_ENVIRONMENT = "env";
    static constexpr const char* GLOBAL_MATCHEDLOCALE = "glang";

    TrackingController(engine::Lazy<IGlobalParametersTrackingData> parameters, MetaData& metaData,
                       engine::Lazy<IRegimentsModel> regimentsModel);

    /// Called when the player's state is loaded. From then on, events contain the common parameters.
    void Start() { areControllersSetUp = true; }
    void Destroy();

    void AddParametersTo(TrackingData& data) override;
    bool OnSessionStart(TrackingData& data);
    void OnSessionEnd(TrackingData& data) const;

    Ptr<TrackRankUpData> createRankUpCall(const std::string& regimentId, int gainedXp, RankUpXPSource source) override;

    void NotifyBattleStarted(APlayableMission& mission) override;
    /// Sends the event "eor" and, after a victory, the battle's step of the funnel.
    static void TrackEndOfRound(const IEndOfRoundTrackingData& trackingData);

private:
    bool areControllersSetUp = false;
    engine::Lazy<IGlobalParametersTrackingData> globalParametersData;
    engine::Lazy<IRegimentsModel> _regimentsModel;
    DateTime _sessionStart;
    MetaData& _metaData;
};

}  // namespace Diza
