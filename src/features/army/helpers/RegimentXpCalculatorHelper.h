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
    double EnemyScoreSum = 0;  // of those killed since the unit came
};

/// Estimates the experience that the player's regiments earn in the running battle. The server has the last word.
class RegimentXpCalculatorHelper {
public:
    /// Begins a battle.
    static void SetViewDataSource(IViewDataSourceDelegate& unitsDelegate);
    static void Clear();

    static void AddAndCalculateXPForUnit(const BattleLogic::BaseUnit& unit);
    /// The unit keeps its share of later kills.
    static void RemoveUnit(const BattleLogic::BaseUnit& unit);
    /// An enemy of this score has died: all units share it, and those on the field show their gain.
    static void ShowXPGainedDuringBattle(double regimentScore);

    /// One unit's share, without boosters.
    static int CalculateXP(double enemyScore, double xpBonus);
    /// With the booster.
    static int GetGainedXPDuringBattleFor(const BattleLogic::BaseUnit& unit);
    static float GetXpBoosterMultiplier();

private:
    /// Null, with a warning, for a unit that never came.
    static const XpContainer* RecordOf(const BattleLogic::BaseUnit& unit);

    static inline OrderedMap<const BattleLogic::BaseUnit*, XpContainer> _playerUnitsWithBonusesEndBattle;
    static inline OrderedMap<const BattleLogic::BaseUnit*, double> _playerUnitsWithBonuses;  // still on the field
    static inline Ref<IViewDataSourceDelegate> _unitsDelegate;
};

}  // namespace Diza
