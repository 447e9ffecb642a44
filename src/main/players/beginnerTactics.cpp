#include "main/players/beginnerTactics.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/IUnitVisualInfo.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/view/units/UnitView.h"
#include "rules/abilities/IWastableAbility.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/damage/CounterTable.h"

namespace {

using base::Link;
using BattleLogic::BaseUnit, BattleLogic::IActiveAbility, BattleLogic::ITile;

constexpr double KillBonus = 0.5;
constexpr double HealingWeight = 0.5;
constexpr double WorthOfDistance = 0.001;  // for each tile: archers shoot from as far away as they can

/// Weighs all that one unit can do.
class Tactician {
public:
    Tactician(Diza::BattleRunner& runner, BaseUnit& unit, bool isCareless, std::optional<BattlePlan>& best)
        : _runner(runner),
          _unit(unit),
          _info(runner.GetVisualInfoForUnit(unit)),
          _isCareless(isCareless),
          _best(best) {}

    void ConsiderMoves() {
        for (const auto& tile : _info->MovementTiles())
            for (const auto& enemy : Enemy().GetUnits())
                if (tile != _unit.CurrentTile())
                    Consider({.unit = _unit,
                              .from = tile,
                              .worth = -1.0 * BattleLogic::HexMath::Distance(*tile, *enemy->CurrentTile())});
    }

    void ConsiderStrikes(bool mayMove) {
        BattleLogic::Tiles places{_unit.CurrentTile()};
        if (mayMove) std::ranges::copy(_info->MovementTiles(), std::back_inserter(places));
        for (const auto& ability : _info->ActiveAbilities()) {
            if (_isCareless && ability != Attack()) continue;
            if (ability.As<BattleLogic::IPercentagePredictionAbility>()) continue;
            if (ability.As<BattleLogic::IMultiUnitTargetAbility>() || ability.As<BattleLogic::IMultiTileAbility>())
                ConsiderAreas(ability);
            else if (ability.As<BattleLogic::IUnitTargetAbility>())
                for (const auto& from : places) ConsiderSingleTargets(ability, from);
            else if (ability.As<BattleLogic::IInstantCastAbility>())
                for (const auto& from : places) ConsiderStrike({_unit, from, {}, ability}, WorthOf(ability, from, {}));
        }
    }

private:
    const BattleLogic::BaseDizaPlayer& Enemy() const { return _runner.GetPlayer(1); }
    Link<BattleLogic::AttackAbility> Attack() const { return _unit.FindAbility<BattleLogic::AttackAbility>(); }

    BattleLogic::Tiles TargetsOf(Link<IActiveAbility> ability, Link<ITile> from) const {
        BattleLogic::Tiles tiles;
        for (const auto& entry : _info->AttackableTargets()) {
            if (entry.Ability != ability || entry.From != from) continue;
            for (const auto& target : entry.Targets) {
                const auto object = target.As<BattleLogic::TileObject>();
                tiles.push_back(object ? object->CurrentTile() : target.As<ITile>());
            }
            break;
        }
        return tiles;
    }

    /// Area abilities are cast from where the unit stands.
    void ConsiderAreas(Link<IActiveAbility> ability) {
        const Link<ITile> from = _unit.CurrentTile();
        for (const auto& target : TargetsOf(ability, from))
            ConsiderStrike({_unit, from, target, ability, true}, WorthOf(ability, from, target));
    }

    void ConsiderSingleTargets(Link<IActiveAbility> ability, Link<ITile> from) {
        const bool isBasic = ability == Attack();
        const BattleLogic::Tiles targets = TargetsOf(ability, from);  // a forecast also names whom the blow spreads to
        for (const auto& [target, prediction] : _info->GetDamagePredictionTargets(ability, from, nullptr)) {
            const Link<ITile> tile = target->CurrentTile();
            // With a move pending, a tap on a friend selects it.
            if (target->Owner() != &Enemy() && from != _unit.CurrentTile()) continue;
            if (!std::ranges::count(targets, tile)) continue;
            // The basic attack wins a tie, because an ability can be used only once.
            const double distance = BattleLogic::HexMath::Distance(*from, *tile) + (isBasic ? 0.5 : 0);
            if (const double worth = _isCareless ? Nearness(*tile) : WorthOf(*target, prediction); worth > 0)
                ConsiderStrike({_unit, from, tile, isBasic ? nullptr : ability}, worth + WorthOfDistance * distance);
        }
    }

    double Nearness(const ITile& tile) const {
        return 1.0 / BattleLogic::HexMath::Distance(*_unit.CurrentTile(), tile);
    }

    double WorthOf(Link<IActiveAbility> ability, Link<ITile> from, Link<ITile> target) const {
        double worth = 0;
        for (const auto& [unit, prediction] : _info->GetDamagePredictionTargets(ability, from, target))
            worth += WorthOf(*unit, prediction);
        return worth;
    }

    /// Measured in shares of the target's remaining hit points.
    double WorthOf(const BaseUnit& target, const BattleLogic::DamagePrediction& prediction) const {
        const double share = std::min(1.0, static_cast<double>(std::max(1, prediction.Min)) / std::max(1, target.HP()));
        const double harm = prediction.IsHeal ? -HealingWeight * share : share + (share == 1 ? KillBonus : 0);
        if (target.Owner() == &Enemy()) return harm;
        return target.Owner() == _unit.Owner() ? -harm : 0;
    }

    bool IsWasted(const BattlePlan& plan) const {
        const auto ability = plan.ability.As<BattleLogic::IWastableAbility>();
        return ability && ability->IsWastedOn(*plan.from, plan.target ? *plan.target : *plan.from, _runner.GetBoard());
    }

    void ConsiderStrike(BattlePlan plan, double worth) {
        plan.worth = worth;
        if (worth > 0 && !IsWasted(plan)) Consider(plan);
    }

    void Consider(const BattlePlan& plan) {
        if (!_best || plan.worth > _best->worth) _best = plan;
    }

    Diza::BattleRunner& _runner;
    BaseUnit& _unit;
    base::Ptr<Diza::IUnitVisualInfo> _info;
    bool _isCareless;
    std::optional<BattlePlan>& _best;
};

/// A regiment's soldiers, weighed by the classes that it counters among these foes, and by those that counter it.
double WorthAgainst(const BattleLogic::BaseDizaPlayer& foes, const BaseUnit& regiment) {
    constexpr double WorthOfCounter = 0.3;  // as much as the damage gains
    const auto own = regiment.DamageSystem().Class();
    double advantage = 0, count = 0;
    for (const auto& foe : foes.GetUnits()) {
        const auto theirs = foe->AsUnit()->DamageSystem().Class();
        advantage +=
            BattleLogic::CounterTable::Counters(own, theirs) - BattleLogic::CounterTable::Counters(theirs, own);
        ++count;
    }
    return regiment.DamageSystem().UnitsLeft() * (1 + WorthOfCounter * advantage / std::max(1.0, count));
}

}  // namespace

std::optional<BattlePlan> PlanLikeABeginner(const Diza::BattleRunnerView& view, bool isCareless) {
    std::optional<BattlePlan> best;
    for (const auto& object : view.CurrentPlayer()->GetUnits()) {
        BaseUnit& unit = *object->AsUnit();
        const Diza::UnitView* unitView = view.Views().GetUnitView(unit);
        if (!unitView || !unitView->HasAction() || !unit.FindAbility<BattleLogic::AttackAbility>()) continue;
        Tactician tactician(view.BattleRunner(), unit, isCareless, best);
        tactician.ConsiderStrikes(!unitView->HasMoved());
        if (!unitView->HasMoved()) tactician.ConsiderMoves();
    }
    return best;
}

void PutBestFirst(const BattleLogic::BaseDizaPlayer& foes, std::vector<Link<BaseUnit>>& army, size_t places) {
    std::ranges::stable_sort(army, std::greater(), [&](const auto& unit) { return WorthAgainst(foes, *unit); });
    std::vector<Link<BaseUnit>> chosen, spare;
    size_t shooters = 0;
    for (const auto& unit : army) {
        const auto own = unit->DamageSystem().Class();
        const bool shoots = own == BattleLogic::UnitClass::Archer || own == BattleLogic::UnitClass::Mage;
        (shoots && ++shooters > places / 2 ? spare : chosen).push_back(unit);
    }
    army = std::move(chosen);
    std::ranges::move(spare, std::back_inserter(army));
}
