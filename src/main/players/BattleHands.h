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

/// The hit points of the two sides at the first turn, and what the player's side has left at the end.
struct BattleToll {
    int own = 0, foes = 0, left = 0;
};

/// Plays the player's side of the battle on the screen, with nothing but fingers.
class BattleHands {
public:
    /// Waits until the battle can be touched.
    explicit BattleHands(engine::Script& script, bool isCareless = false);

    void TapTile(int x, int y);
    /// If there are more regiments than places, puts those on the board that are best against these foes.
    void PlaceBest();
    /// Fills the spawn points with the regiments that the panel selects, and starts the battle. A commander who changes
    /// his mind takes the first one back and places it again, which must count it once.
    void Deploy(bool changesHisMind = false);
    /// Waits until the player may act and nothing moves. Returns false when the battle is over.
    bool AwaitTurn();
    /// Deploys and plays to the end, or for this number of actions. In between it does what tutorials ask.
    BattleToll Fight(std::optional<int> actions = {});
    /// Makes a random touch that doesn't leave the battle.
    void Fumble(std::mt19937& random);
    /// Closes the retreat popup and zooms out, as needed after random touches.
    void UncoverBoard();
    bool IsOver() const;

private:
    /// Makes one move, attack or cast, or ends the turn when there is none left.
    void Act();
    /// Chooses the regiment in the row of those to be placed, or takes it back.
    void TapInRow(BattleLogic::BaseUnit& unit);
    void Select(BattleLogic::BaseUnit& unit);
    void TapPortrait(const BattleLogic::BaseUnit& unit);
    void TapAbility(const BattleLogic::IAbility& ability);
    void TapTile(const BattleLogic::ITile& tile);
    base::Vec2 PointOf(const BattleLogic::ITile& tile) const;
    int HitPointsOf(int player) const;
    Diza::BattleRunner& Runner() const;

    engine::Script& _script;
    bool _isCareless;
    int _turn = -1, _actionsInTurn = 0;
    base::Ref<Diza::BattleRunnerView> _view;
};
