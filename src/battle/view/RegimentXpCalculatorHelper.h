#pragma once
#include "base/Object.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"

namespace BattleLogic {
class BaseUnit;
}

namespace Diza {

class GameModel;
class IBoosterService;
class IRegimentsModel;
class IUnitViewProvider;
class IViewPresenter;

struct XpContainer {
    double BonusXP = 0;
    double EnemyScoreSum = 0;  // of the enemies killed since the unit was added
};

/// Estimates the experience that the player's regiments earn in one battle. The server decides the final values.
class RegimentXpCalculatorHelper final : public base::Object {
public:
    RegimentXpCalculatorHelper(GameModel& gameModel, IRegimentsModel& regiments, IViewPresenter& presenters,
                               IBoosterService& boosters)
        : _gameModel(gameModel), _regiments(regiments), _presenters(presenters), _boosters(boosters) {}

    /// Must be called before the first unit is added.
    void SetViewDataSource(IUnitViewProvider& units);

    void AddAndCalculateXPForUnit(const BattleLogic::BaseUnit& unit);
    /// The unit still gets its share of later kills.
    void RemoveUnit(const BattleLogic::BaseUnit& unit);
    /// The unit was taken back before the battle, and gets no share.
    void TakeBackUnit(const BattleLogic::BaseUnit& unit);
    /// Called when an enemy with this score has died. All units get a share, and those on the field show it.
    void ShowXPGainedDuringBattle(double regimentScore);

    /// Returns one unit's share, without boosters.
    int CalculateXP(double enemyScore, double xpBonus) const;
    /// Returns the unit's experience, including the booster.
    int GetGainedXPDuringBattleFor(const BattleLogic::BaseUnit& unit) const;
    static float GetXpBoosterMultiplier(const IBoosterService& boosters);

private:
    double XpBonusOf(const std::string& regimentId) const;
    /// Returns null and logs a warning for a unit that was never added.
    const XpContainer* RecordOf(const BattleLogic::BaseUnit& unit) const;

    GameModel& _gameModel;
    IRegimentsModel& _regiments;
    IViewPresenter& _presenters;
    IBoosterService& _boosters;
    Ref<IUnitViewProvider> _units;
    OrderedMap<const BattleLogic::BaseUnit*, XpContainer> _playerUnitsWithBonusesEndBattle;
    OrderedMap<const BattleLogic::BaseUnit*, double> _playerUnitsWithBonuses;  // units still on the field
};

}  // namespace Diza
