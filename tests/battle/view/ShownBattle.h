#pragma once
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/view/BattleEventVisualizer.h"
#include "support/game/EveryAbility.h"
#include "support/game/PlayedGame.h"

namespace Diza {

class Witness;

/// One of EveryAbility's battles in the real game. It is loaded and has begun.
class ShownBattle {
public:
    using Change = std::function<void(BattleLogic::IBattleDefinition&)>;

    explicit ShownBattle(int32_t seed, const Change& change = nullptr, const std::string& map = "Hamlet");

    BattleRunnerView& View() const { return *_view; }
    BattleRunner& Runner() const { return _view->BattleRunner(); }
    BattleEventVisualizer& Visualizer() const { return _view->Visualizer(); }
    BattleLogic::BaseUnit& UnitOf(int side, int index) const {
        return *Runner().GetUnit(View().BattleDefinition().Players[side], index);
    }

    /// Steps frames until the condition holds, and returns the seconds that this took. Throws after `limit` seconds.
    double RunUntil(const std::function<bool()>& condition, double limit = 30);
    void Run(double seconds);
    /// Steps until all has been shown and nothing has moved for so many seconds, and returns what was seen.
    std::vector<std::string> Watch(Witness& witness, double calm = 0.4);

    /// What the server is told of each regiment once the battle is over.
    static std::vector<std::string> Report();
    /// Moves a unit without showing its way.
    static void Put(BattleRunnerView& view, BattleLogic::BaseUnit& unit, BattleLogic::ITile& tile);

    PlayedGame game;

private:
    std::optional<EveryAbility> _battles;
    Ref<BattleRunnerView> _view;
};

}  // namespace Diza
