#include "battle/view/RegimentXpCalculatorHelper.h"
#include "battle/logic/units/BaseUnit.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IGameFlow.h"
#include "frame/composition/MainGameInstaller.h"
#include "meta/contracts/IBoosterService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedConversionRates.h"
#include "model/config/armyRecords.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"

namespace Diza {

namespace {

constexpr const char* XpBonusCard = "xpBonus";

double XpBonusOf(const StatefulRegiment& regiment) {
    const ConfigModel& config = MainGameInstaller::Resolve<GameModel>().Config();
    double bonus = 0;
    for (const auto& [id, set] : regiment.UpgradeSetStates()) {
        if (set->State == UpgradeSetState::Locked) continue;
        for (const auto& place : set->Upgrades)
            if (place->State == UpgradeSetItemState::Finished && place->UpgradeId == XpBonusCard)
                bonus += config.GetUpgradeConfig(XpBonusCard)->details->bonusFactor;
    }
    return bonus;
}

}  // namespace

void RegimentXpCalculatorHelper::SetViewDataSource(IViewDataSourceDelegate& unitsDelegate) {
    Clear();
    _unitsDelegate = unitsDelegate;
}

void RegimentXpCalculatorHelper::Clear() {
    _playerUnitsWithBonusesEndBattle.Clear();
    _playerUnitsWithBonuses.Clear();
}

void RegimentXpCalculatorHelper::AddAndCalculateXPForUnit(const BattleLogic::BaseUnit& unit) {
    if (!IGameFlow::Instance()) return;
    if (!_playerUnitsWithBonusesEndBattle.Has(&unit)) {
        const UnitView* view = _unitsDelegate->GetUnitView(unit);
        const auto regiment =
            view ? MainGameInstaller::Resolve<IRegimentsModel>().GetPlayerRegiment(view->GetUnitId()) : nullptr;
        _playerUnitsWithBonusesEndBattle.Add(&unit, {regiment ? XpBonusOf(*regiment) : 0, 0});
    }
    _playerUnitsWithBonuses.TryAdd(&unit, _playerUnitsWithBonusesEndBattle.At(&unit).BonusXP);
}

void RegimentXpCalculatorHelper::RemoveUnit(const BattleLogic::BaseUnit& unit) {
    if (RecordOf(unit)) _playerUnitsWithBonuses.Remove(&unit);
}

void RegimentXpCalculatorHelper::ShowXPGainedDuringBattle(double regimentScore) {
    for (auto& [unit, record] : _playerUnitsWithBonusesEndBattle) record.EnemyScoreSum += regimentScore;
    for (const auto& [unit, bonus] : _playerUnitsWithBonuses) {
        UnitView* view = _unitsDelegate->GetUnitView(*unit);
        const auto regiment =
            view ? MainGameInstaller::Resolve<IViewPresenter>().GetRegiment(view->GetUnitId()) : nullptr;
        if (!regiment || RegimentHelper::MaxXpReached(*regiment)) continue;
        Generators::AddXPToQueue(CalculateXP(regimentScore, bonus), view->BITQueue());
        view->StartQueue();
    }
}

int RegimentXpCalculatorHelper::CalculateXP(double enemyScore, double xpBonus) {
    const double modifier =
        MainGameInstaller::Resolve<GameModel>().Config().ConfigFile()->conversionRates->regimentXp->killXpModifier;
    const auto sharers = std::max<size_t>(_playerUnitsWithBonusesEndBattle.Count(), 1);
    return CeilToInt((xpBonus + 1) * (modifier * enemyScore / static_cast<double>(sharers)));
}

int RegimentXpCalculatorHelper::GetGainedXPDuringBattleFor(const BattleLogic::BaseUnit& unit) {
    const XpContainer* record = RecordOf(unit);
    if (!record) return 0;
    return Truncate(static_cast<float>(CalculateXP(record->EnemyScoreSum, record->BonusXP)) * GetXpBoosterMultiplier());
}

float RegimentXpCalculatorHelper::GetXpBoosterMultiplier() {
    return MainGameInstaller::Resolve<IBoosterService>().GetBoosterFactor("ScrollOfWisdom", 1);
}

const XpContainer* RegimentXpCalculatorHelper::RecordOf(const BattleLogic::BaseUnit& unit) {
    const XpContainer* record = _playerUnitsWithBonusesEndBattle.Find(&unit);
    if (!record) DebugLog::Warning("The unit : {0} is NOT in the _playerUnitsWithBonusesEndBattle", unit.Name());
    return record;
}

}  // namespace Diza
