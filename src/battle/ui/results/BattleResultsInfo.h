#pragma once
#include "base/Object.h"
#include "model/missions/IBattleOutcome.h"
#include "rules/logic/BaseDizaGame.h"
#include "rules/logic/units/BaseUnit.h"

namespace Diza {

class UnitView;
enum class UnitType;

struct UnitStatistics {
    int TotalDamageDealt = 0;
    int TotalUnitsKilled = 0;
    int TotalKillingBlows = 0;
    int InitialHitpoints = 0;
    int TotalHitpointsLost = 0;
    int InitialStackSize = 0;
    int RecoveredStackSize = 0;
    int StackSizeLeft = 0;
};

enum class BattleSide { Player, Enemy, Environment };

/// The results of one unit in a battle.
struct UnitResult {
    std::string Id;  // regiment id
    std::string Portrait;
    std::string Border;
    std::string UnitBorderRarity;
    std::string PlayerId;
    BattleSide Side = BattleSide::Player;
    BattleLogic::UnitClass UnitClass = {};
    UnitStatistics Statistics;
    std::vector<std::string> ItemIds;  // in the order of collection

    /// Returns None for the class of environment units.
    ::Diza::UnitType UnitType() const;
};

/// Collects the results of a battle for the results screens and the server.
class BattleResultsInfo : public base::Object, public IBattleOutcome {
public:
    /// Doesn't count the turns of the environment.
    int TurnsPlayed() const override { return _turnsPlayed; }
    int UnitsLost() const override { return _unitsLost; }
    int EnemyUnitsLost() const { return _enemyUnitsLost; }
    int EnvironmentUnitsLost() const { return _environmentUnitsLost; }

    void NewTurn() { ++_turnsPlayed; }
    void LoseUnit() { ++_unitsLost; }
    void LoseEnemyUnit() { ++_enemyUnitsLost; }
    void LoseEnvironmentUnit() { ++_environmentUnitsLost; }

    using Units = OrderedMap<const BattleLogic::BaseUnit*, Ptr<UnitResult>>;
    /// Returns the results of all units except environment units. They outlive the battle, but the keys don't.
    Units& GetUnits() { return _units; }
    const Units& GetUnits() const { return _units; }
    void AddUnit(const BattleLogic::BaseUnit& unit, const UnitView& unitView, std::string playerId);
    void RemoveUnit(const BattleLogic::BaseUnit& unit) { MapFor(unit).Remove(&unit); }
    /// Returns null for a unit that was not added.
    Ptr<UnitResult> GetUnitResult(const BattleLogic::BaseUnit& unit) { return MapFor(unit).Get(&unit); }
    /// Clears units, experience and raid data, but keeps the counters.
    void Clear();

    BattleLogic::GameEndReason EndReason() const { return _reason; }
    void SetEndReason(BattleLogic::GameEndReason reason) { _reason = reason; }
    bool IsCrushingVictory() const { return _isCrushingVictory; }
    void SetCrushingVictory(bool isCrushing) { _isCrushingVictory = isCrushing; }
    /// Returns the turn in which the last item was collected, or 0 if none was.
    int TurnWagon() const { return _turnWagon; }
    void MarkWagonTurn() { _turnWagon = _turnsPlayed; }

    bool IsRaidBattle() const { return _isRaidBattle; }
    int BossTakenDamage() const { return _raidBossDamage; }
    void SetRaidData(int damageTaken);

    /// Returns the experience of all the player's regiments, by regiment id, before the result was sent.
    OrderedMap<std::string, int>& UnitXPs() { return _unitXPs; }
    const OrderedMap<std::string, int>& UnitXPs() const { return _unitXPs; }
    /// Returns the experience that the player's regiments have earned in the battle, by regiment id.
    OrderedMap<std::string, int>& GainedXPs() { return _gainedXPs; }
    const OrderedMap<std::string, int>& GainedXPs() const { return _gainedXPs; }

private:
    Units& MapFor(const BattleLogic::BaseUnit& unit);

    int _turnsPlayed = 0;
    int _unitsLost = 0;
    int _enemyUnitsLost = 0;
    int _environmentUnitsLost = 0;
    int _turnWagon = 0;
    bool _isCrushingVictory = false;
    BattleLogic::GameEndReason _reason = BattleLogic::GameEndReason::Surrender;
    int _raidBossDamage = 0;
    bool _isRaidBattle = false;
    Units _units;
    Units _environment;
    OrderedMap<std::string, int> _unitXPs;
    OrderedMap<std::string, int> _gainedXPs;
};

}  // namespace Diza
