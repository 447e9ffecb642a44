#pragma once
#include "rules/abilities/IAbility.h"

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

/// Puts those first who do best against these foes: many soldiers, of classes that counter them. No more than half of
/// the places go to shooters, since somebody must stand before them.
void PutBestFirst(const BattleLogic::BaseDizaPlayer& foes, std::vector<base::Link<BattleLogic::BaseUnit>>& army,
                  size_t places);
