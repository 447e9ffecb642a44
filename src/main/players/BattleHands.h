#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include <optional>
#include <random>

namespace BattleLogic {
class BaseUnit;
class IAbility;
class ITile;
}  // namespace BattleLogic
namespace Diza {
class BattleRunner;
class BattleRunnerView;
}  // namespace Diza
namespace engine {
class Script;
}

/// Plays the player's side of the battle on the screen, with nothing but fingers.
class BattleHands {
public:
    /// Waits until the battle can be touched.
    explicit BattleHands(engine::Script& script);

    void TapTile(int x, int y);
    /// Fills the spawn points with the regiments that the panel selects, and starts the battle.
    void Deploy();
    /// Until the player may act and nothing moves. False when the battle is over instead.
    bool AwaitTurn();
    /// Deploys and plays, to the end or for so many actions. It does what a tutorial asks in between.
    void Fight(std::optional<int> actions = {});
    /// Any touch that doesn't leave the battle, at any moment.
    void Fumble(std::mt19937& random);
    /// Random touches may have left the retreat popup open and the camera zoomed in.
    void UncoverBoard();
    bool IsOver() const;

private:
    /// One move, attack or cast; when there is none left, the end of the turn.
    void Act();
    void Select(BattleLogic::BaseUnit& unit);
    void TapAbility(const BattleLogic::IAbility& ability);
    void TapTile(const BattleLogic::ITile& tile);
    base::Vec2 PointOf(const BattleLogic::ITile& tile) const;
    Diza::BattleRunner& Runner() const;

    engine::Script& _script;
    base::Ref<Diza::BattleRunnerView> _view;
};
