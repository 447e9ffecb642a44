#pragma once
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "engine/container/Container.h"

namespace Diza {

class BattleReport;

/// Ends the battle of a mission: it reports and shows the result, or returns to the world map if the battle hasn't
/// begun.
class GameflowEndBehaviour final : public TessanBattleEndBehaviour {
public:
    void OnDecided(const BattleResultsInfo& info) override;
    void Finish(BattleResultsInfo& info) override;
    void Back() override;

private:
    Ptr<BattleReport> Report(const BattleResultsInfo& info);

    /// That of the battle, in which ABattleResultScreen is the template of the results screen.
    engine::Service<engine::Container> _container{this};
    bool _quittingInProgress = false;
};

}  // namespace Diza
