#pragma once
#include "battle/abilities/IAbility.h"

namespace BattleLogic {
class BaseDizaPlayer;
}
namespace Diza {
class BattleRunnerView;
}

/// What one unit does next.
struct BattlePlan {
    base::Link<BattleLogic::BaseUnit> unit;
    base::Link<BattleLogic::ITile> from;
    base::Link<BattleLogic::ITile> target;            // null when it only moves, or casts around itself
    base::Link<BattleLogic::IActiveAbility> ability;  // null for the basic attack
    bool needsPreview = false;                        // the first tap on the target only shows the area
    double worth = 0;
};

/// Looks no further than the predictions on the screen: the attack or cast that takes most of the enemy or heals most,
/// else the move that comes nearest to an enemy. A careless player attacks whoever is nearest, and uses no abilities.
/// Returns nothing when no unit can act.
std::optional<BattlePlan> PlanLikeABeginner(const Diza::BattleRunnerView& view, bool isCareless = false);

/// A regiment's soldiers, weighed by the classes that it counters among these foes, and by those that counter it.
double WorthAgainst(const BattleLogic::BaseDizaPlayer& foes, const BattleLogic::BaseUnit& regiment);
