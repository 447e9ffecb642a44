#pragma once
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "engine/container/Container.h"

namespace Diza {

/// Ends the battle of a mission: has its result reported and shown, or leaves for the world map before it has begun.
class GameflowEndBehaviour final : public TessanBattleEndBehaviour {
public:
    /// Of the battle. The results screen is the template that it binds as ABattleResultScreen.
    void Inject(engine::Container& container) { _container = &container; }

    void Finish(BattleResultsInfo& info) override;
    void Back() override;

private:
    Link<engine::Container> _container;
    bool _quittingInProgress = false;
};

}  // namespace Diza
