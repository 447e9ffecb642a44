#include "battle/view/RegimentXpCalculatorHelper.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"
#include "meta/contracts/IBoosterService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedConversionRates.h"
#include "model/config/armyRecords.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "rules/logic/units/BaseUnit.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"

namespace Diza {

double RegimentXpCalculatorHelper::XpBonusOf(const std::string& regimentId) const {
    constexpr const char* XpBonusCard = "xpBonus";
    const auto regiment = _regiments.GetPlayerRegiment(regimentId);
    if (!regiment) return 0;
    double bonus = 0;
    for (const auto& [id, set] : regiment->UpgradeSetStates()) {
        if (set->State == UpgradeSetState::Locked) continue;
        for (const auto& place : set->Upgrades)
            if (place->State == UpgradeSetItemState::Finished && place->UpgradeId == XpBonusCard)
                bonus += _gameModel.Config().GetUpgradeConfig(XpBonusCard)->details->bonusFactor;
    }
    return bonus;
}

void RegimentXpCalculatorHelper::SetViewDataSource(IUnitViewProvider& units) { _units = units; }

void RegimentXpCalculatorHelper::AddAndCalculateXPForUnit(const BattleLogic::BaseUnit& unit) {
    if (!_playerUnitsWithBonusesEndBattle.Has(&unit)) {
        const UnitView* view = _units->GetUnitView(unit);
        _playerUnitsWithBonusesEndBattle.Add(&unit, {view ? XpBonusOf(view->GetUnitId()) : 0, 0});
    }
    _playerUnitsWithBonuses.TryAdd(&unit, _playerUnitsWithBonusesEndBattle.At(&unit).BonusXP);
}

void RegimentXpCalculatorHelper::RemoveUnit(const BattleLogic::BaseUnit& unit) {
    if (RecordOf(unit)) _playerUnitsWithBonuses.Remove(&unit);
}

void RegimentXpCalculatorHelper::TakeBackUnit(const BattleLogic::BaseUnit& unit) {
    _playerUnitsWithBonuses.Remove(&unit);
    _playerUnitsWithBonusesEndBattle.Remove(&unit);
}

void RegimentXpCalculatorHelper::ShowXPGainedDuringBattle(double regimentScore) {
    for (auto& [unit, record] : _playerUnitsWithBonusesEndBattle) record.EnemyScoreSum += regimentScore;
    for (const auto& [unit, bonus] : _playerUnitsWithBonuses) {
        UnitView* view = _units->GetUnitView(*unit);
        const auto regiment = view ? _presenters.GetRegiment(view->GetUnitId()) : nullptr;
        if (!regiment || RegimentHelper::MaxXpReached(*regiment)) continue;
        Generators::AddXPToQueue(CalculateXP(regimentScore, bonus), view->BITQueue());
        view->StartQueue();
    }
}

int RegimentXpCalculatorHelper::CalculateXP(double enemyScore, double xpBonus) const {
    const double modifier = _gameModel.Config().ConfigFile()->conversionRates->regimentXp->killXpModifier;
    const auto sharers = std::max<size_t>(_playerUnitsWithBonusesEndBattle.Count(), 1);
    return CeilToInt((xpBonus + 1) * (modifier * enemyScore / static_cast<double>(sharers)));
}

int RegimentXpCalculatorHelper::GetGainedXPDuringBattleFor(const BattleLogic::BaseUnit& unit) const {
    const XpContainer* record = RecordOf(unit);
    if (!record) return 0;
    return Truncate(static_cast<float>(CalculateXP(record->EnemyScoreSum, record->BonusXP)) *
                    GetXpBoosterMultiplier(_boosters));
}

float RegimentXpCalculatorHelper::GetXpBoosterMultiplier(const IBoosterService& boosters) {
    return boosters.GetBoosterFactor("ScrollOfWisdom", 1);
}

const XpContainer* RegimentXpCalculatorHelper::RecordOf(const BattleLogic::BaseUnit& unit) const {
    const XpContainer* record = _playerUnitsWithBonusesEndBattle.Find(&unit);
    if (!record) DebugLog::Warning("The unit : {0} is NOT in the _playerUnitsWithBonusesEndBattle", unit.Name());
    return record;
}

}  // namespace Diza
