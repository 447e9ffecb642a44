#pragma once
#include "base/Object.h"

namespace Diza {

/// What has happened in a battle, for the results screens and the server.
class BattleResultsInfo : public base::Object {
public:
    /// Those of the environment don't count.
    int TurnsPlayed() const { return _turnsPlayed; }
    int UnitsLost() const { return _unitsLost; }
    int EnemyUnitsLost() const { return _enemyUnitsLost; }
    int EnvironmentUnitsLost() const { return _environmentUnitsLost; }

    void NewTurn() { ++_turnsPlayed; }
    void LoseUnit() { ++_unitsLost; }
    void LoseEnemyUnit() { ++_enemyUnitsLost; }
    void LoseEnvironmentUnit() { ++_environmentUnitsLost; }

    // PENDING(BattleResultsInfo): the results of the units, the end reason, the raid damage and the experience

private:
    int _turnsPlayed = 0;
    int _unitsLost = 0;
    int _enemyUnitsLost = 0;
    int _environmentUnitsLost = 0;
};

}  // namespace Diza
