#pragma once
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "engine/container/Container.h"

namespace Diza {

class ABattleResultScreen;
class APlayableMission;
class TrackingLogger;
struct BattleResultsPayload;
struct FinishBattlePayload;

/// Ends the battle of a mission: opens the results screen, reports to the server, and hands on the rewards of its
/// reply.
class GameflowEndBehaviour final : public TessanBattleEndBehaviour {
public:
    /// Of the battle. The results screen is the template that it binds as ABattleResultScreen.
    void Inject(engine::Container& container) { _container = &container; }

    void Finish(BattleResultsInfo& info) override;
    void Back() override;

private:
    void SendBattleEnd(const Ptr<FinishBattlePayload>& payload);

    Link<engine::Container> _container;
    Ref<BattleResultsInfo> _resultsInfo;
    bool _quittingInProgress = false;
};

}  // namespace Diza
