#pragma once

namespace Diza {

/// Numbers from one battle for the analytics.
struct BattleResultsTrackingInfo {
    int humanAttacks = 0;
    int decimateAttacks = 0;
    int abilityAttacks = 0;
    int turnsPlayed = 0;
    int humanLosses = 0;
    int enemyLosses = 0;
    float avgFps = -1;
    float lowFps = -1;
    float minFps = -1;
    int roundTime = -1;  // in seconds
};

}  // namespace Diza
