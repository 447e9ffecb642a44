#pragma once
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/BattleResultsTrackingInfo.h"
#include "net/messages/battlePayloads.h"

namespace Diza {

class ABattleResultScreen;
class APlayableMission;
class IUltraProgressionService;
class Reward;

/// A battle's result on its way to the server. It keeps copies of all that it needs: the player may leave the results
/// screen, and with it the battle, before the reply has come.
class BattleReport final : public base::Object {
public:
    /// Also sets the mission's result.
    BattleReport(const BattleResultsInfo& info, const BattleResultsTrackingInfo& tracking,
                 Ptr<APlayableMission> mission);

    const Ptr<BattleResultsInfo>& Info() const { return _info; }
    /// Medals are added to it before it is sent.
    const Ptr<FinishBattlePayload>& Payload() const { return _payload; }

    /// Opens a copy of the screen at once; the rewards reach it with the reply.
    void SendBattleEnd(const ABattleResultScreen& screenTemplate);

    /// Soldiers that a regiment has for being a paragon are not reported.
    static Ptr<BattleResultsPayload> GetBattleResults(const BattleResultsInfo& info,
                                                      const IUltraProgressionService& paragons);

private:
    void OnReply();
    std::vector<Ptr<Reward>> CollectRewards() const;

    Ptr<BattleResultsInfo> _info;
    BattleResultsTrackingInfo _tracking;
    Ptr<APlayableMission> _mission;
    Ptr<FinishBattlePayload> _payload = Make<FinishBattlePayload>();
    Ref<ABattleResultScreen> _screen;
};

}  // namespace Diza
