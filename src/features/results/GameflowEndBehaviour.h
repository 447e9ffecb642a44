#pragma once
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "engine/container/Container.h"

namespace Diza {

/// Ends the battle of a mission: it reports and shows the result, or returns to the world map if the battle hasn't
/// begun.
class GameflowEndBehaviour final : public TessanBattleEndBehaviour {
public:
    /// The container must be that of the battle, in which ABattleResultScreen is the template of the results screen.
    void Inject(engine::Container& container) { _container = &container; }

    void Finish(BattleResultsInfo& info) override;
    void Back() override;

private:
    Link<engine::Container> _container;
    bool _quittingInProgress = false;
};

}  // namespace Diza
