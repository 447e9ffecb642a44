#pragma once
#include "base/OrderedMap.h"
#include "base/Ref.h"

namespace BattleLogic {
class BaseUnit;
}

namespace Diza {

class IViewDataSourceDelegate;

struct XpContainer {
    double BonusXP = 0;
    double EnemyScoreSum = 0;  // of the enemies killed since the unit was added
};

/// Estimates the experience that the player's regiments earn in the running battle. The server decides the final
/// values.
class RegimentXpCalculatorHelper {
public:
    /// Resets all values for a new battle.
    static void SetViewDataSource(IViewDataSourceDelegate& unitsDelegate);
    static void Clear();

    static void AddAndCalculateXPForUnit(const BattleLogic::BaseUnit& unit);
    /// The unit still gets its share of later kills.
    static void RemoveUnit(const BattleLogic::BaseUnit& unit);
    /// Called when an enemy with this score has died. All units get a share, and those on the field show it.
    static void ShowXPGainedDuringBattle(double regimentScore);

    /// Returns one unit's share, without boosters.
    static int CalculateXP(double enemyScore, double xpBonus);
    /// Returns the unit's experience, including the booster.
    static int GetGainedXPDuringBattleFor(const BattleLogic::BaseUnit& unit);
    static float GetXpBoosterMultiplier();

private:
    /// Returns null and logs a warning for a unit that was never added.
    static const XpContainer* RecordOf(const BattleLogic::BaseUnit& unit);

    static inline OrderedMap<const BattleLogic::BaseUnit*, XpContainer> _playerUnitsWithBonusesEndBattle;
    static inline OrderedMap<const BattleLogic::BaseUnit*, double> _playerUnitsWithBonuses;  // units still on the field
    static inline Ref<IViewDataSourceDelegate> _unitsDelegate;
};

}  // namespace Diza
