#include "battle/view/units/UnitViewsController.h"

#include "rules/abilities/spells/RainOfFire.h"
#include "rules/abilities/spells/SunLanceAbility.h"
#include "rules/logic/damage/CounterTable.h"

namespace Diza {

namespace {

bool HasClassAdvantage(const BattleLogic::BaseUnit& unit, const BattleLogic::BaseUnit& target) {
    return BattleLogic::CounterTable::Counters(unit.DamageSystem().Class(), target.DamageSystem().Class());
}

}  // namespace

void UnitViewsController::AddUnit(const BattleLogic::BaseUnit& unit, Ptr<UnitView> unitView) {
    _units[&unit] = unitView.Get();
    _owned.push_back(std::move(unitView));
}

std::vector<UnitView*> UnitViewsController::AllUnitViews() const {
    std::vector<UnitView*> views;
    for (const auto& [unit, view] : _units) views.push_back(view);
    return views;
}

void UnitViewsController::RemoveUnit(Link<const BattleLogic::BaseUnit> unit) {
    UnitView* view = _units.Get(unit.Get());
    if (!view) return;
    _units.Remove(unit.Get());
    view->Destroy();
}

UnitView* UnitViewsController::GetUnitView(const BattleLogic::BaseUnit& unit) const { return _units.Get(&unit); }

void UnitViewsController::ShowDamagePredictions(Link<BattleLogic::BaseUnit> unit, Tile casterTile, Tile targetTile,
                                                Ability ability) {
    if (!unit || !casterTile || !ability) return;
    const Ptr<IUnitVisualInfo> info = _cachedVisualInfos->GetVisualInfoForUnit(*unit);
    std::optional<Prediction> selfPrediction;
    const auto display = [&](const BattleLogic::BaseUnit& target, const Prediction& prediction, PredictionTypes type) {
        if (UnitView* view = GetUnitView(target)) view->DisplayPrediction(prediction, type);
        if (unit == &target) selfPrediction = prediction;
    };

    const IUnitVisualInfo::Predictions direct = info->GetDamagePredictionTargets(ability, casterTile, targetTile);
    if (!targetTile && casterTile == unit->CurrentTile()) {
        for (const auto& [target, prediction] : info->GetCombinedDamagePredictionTargets(ability, nullptr)) {
            PredictionTypes type =
                HasClassAdvantage(*unit, *target) ? PredictionTypes::Decimate : PredictionTypes::Normal;
            if (direct.Has(target) && casterTile->HasAdvantageOver(*target->CurrentTile()))
                type = PredictionTypes::Highground;
            display(*target, prediction, AdjustPredictionTypes(ability, type, prediction));
        }
    } else {
        for (const auto& [target, prediction] : direct)
            display(*target, prediction, GetPredictionTypes(*unit, *casterTile, *target, ability, prediction));
    }
    ShowSelfEstimate(*unit, ability, casterTile, selfPrediction);
}

void UnitViewsController::ShowSelfEstimate(BattleLogic::BaseUnit& unit, Ability ability, Tile tile,
                                           const std::optional<Prediction>& selfPrediction) {
    UnitView* view = GetUnitView(unit);
    if (!view || ability.As<BattleLogic::IPercentagePredictionAbility>()) return;
    const bool isFelt =
        selfPrediction && (selfPrediction->IsHeal || unit.DamageSystem().KillsEstimation(selfPrediction->Max) > 0);
    if (isFelt)
        return view->DisplayPrediction(*selfPrediction,
                                       AdjustPredictionTypes(ability, PredictionTypes::Normal, *selfPrediction));

    const Prediction burns = _cachedVisualInfos->GetVisualInfoForUnit(unit)->GetSelfDamagePrediction(tile);
    if (burns.Max >= 1 && !ability.As<BattleLogic::RainOfFire>())
        view->DisplayPrediction(burns, PredictionTypes::Fire);
    else
        view->HidePrediction();
}

PredictionTypes UnitViewsController::GetPredictionTypes(BattleLogic::BaseUnit& unit, BattleLogic::ITile& from,
                                                        BattleLogic::BaseUnit& target, Ability ability,
                                                        const Prediction& prediction) {
    const PredictionTypes type = HasClassAdvantage(unit, target)                ? PredictionTypes::Decimate
                                 : from.HasAdvantageOver(*target.CurrentTile()) ? PredictionTypes::Highground
                                                                                : PredictionTypes::Normal;
    return AdjustPredictionTypes(ability, type, prediction);
}

PredictionTypes UnitViewsController::AdjustPredictionTypes(Ability ability, PredictionTypes predType,
                                                           const Prediction& prediction) {
    if (prediction.IsHeal) return PredictionTypes::HealBuff;
    if (const auto area = ability.As<BattleLogic::IMultiTileAbility>()) {
        if (ability.As<BattleLogic::SunLanceAbility>()) return PredictionTypes::Normal;
        return area->HasHarmfulTarget() ? PredictionTypes::FireDebuff : PredictionTypes::HealBuff;
    }
    return ability.As<BattleLogic::IPercentagePredictionAbility>() ? PredictionTypes::Percentage : predType;
}

void UnitViewsController::HideDamageEstimates() {
    for (const auto& [unit, view] : _units) view->HidePrediction();
}

void UnitViewsController::ShowDecimates(BattleLogic::BaseUnit& attacker) {
    for (const auto& [unit, view] : _units)
        if (view->Unit() && unit->Owner() != attacker.Owner()) view->ShowDamageEffectiveness(_settings, attacker);
}

void UnitViewsController::HideDecimates() {
    for (const auto& [unit, view] : _units) view->HideDecimateIcon();
}

}  // namespace Diza
