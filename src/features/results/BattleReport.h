#pragma once
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/BattleResultsTrackingInfo.h"
#include "engine/container/Factory.h"
#include "meta/rewards/Reward.h"
#include "net/messages/battlePayloads.h"

namespace Diza {

class ABattleResultScreen;
class APlayableMission;
class GameModel;
class INetworkService;
class IRegimentsModel;
class ITutorialService;
class IUltraProgressionService;
class LeaderboardsController;
class RewardTokenController;

/// Sends a battle's result to the server. It copies all data that it needs, because the player may leave the results
/// screen, and thereby the battle, before the reply arrives.
class BattleReport final : public base::Object {
public:
    /// Bound in the root container, because the report outlives the container of the battle.
    using Factory =
        engine::Factory<BattleReport, Ptr<BattleResultsInfo>, BattleResultsTrackingInfo, Ptr<APlayableMission>>;

    /// Also sets the result of the mission.
    BattleReport(Ptr<BattleResultsInfo> info, const BattleResultsTrackingInfo& tracking, Ptr<APlayableMission> mission,
                 const IUltraProgressionService& paragons, IRegimentsModel& regiments, GameModel& gameModel,
                 LeaderboardsController& leaderboards, RewardTokenController& rewardTokens, ITutorialService& tutorials,
                 INetworkService& network, engine::SignalBus& signals, const Reward::Factory& rewardFactory);

    const Ptr<BattleResultsInfo>& Info() const { return _info; }
    /// Callers add medals to the payload before it is sent.
    const Ptr<FinishBattlePayload>& Payload() const { return _payload; }

    /// Keeps the report on the device, in case that the game ends before the player has given these medals. Any
    /// regiment has them then.
    void KeepWith(const std::vector<std::string>& medals) const;
    /// Opens a copy of the screen at once. The screen receives the rewards when the reply arrives.
    void SendBattleEnd(const ABattleResultScreen& screenTemplate);

    /// Leaves out the extra soldiers that paragon regiments have in every battle but those with other commanders.
    static Ptr<BattleResultsPayload> GetBattleResults(const BattleResultsInfo& info,
                                                      const IUltraProgressionService& paragons, bool isPvp);

private:
    void Keep(const IDizaMessage& report) const;
    void OnReply();
    std::vector<Ptr<Reward>> CollectRewards() const;

    Ptr<BattleResultsInfo> _info;
    BattleResultsTrackingInfo _tracking;
    Ptr<APlayableMission> _mission;
    Ptr<FinishBattlePayload> _payload = Make<FinishBattlePayload>();
    Ref<ABattleResultScreen> _screen;
    std::string _unseenRewards;  // their id among MissedRewards

    IRegimentsModel& _regiments;
    GameModel& _gameModel;
    LeaderboardsController& _leaderboards;
    RewardTokenController& _rewardTokens;
    ITutorialService& _tutorials;
    INetworkService& _network;
    engine::SignalBus& _signals;
    const Reward::Factory& _rewardFactory;
};

}  // namespace Diza
