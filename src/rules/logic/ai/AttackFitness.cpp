#include "rules/logic/ai/AttackFitness.h"
#include "rules/abilities/passives/ExplodeOnDeath.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"
#include <limits>

namespace BattleLogic {

namespace {

constexpr float Never = -100;

/// Each point of damage counts ten times as much as a tile. A larger distance to the target is better.
float Score(int32_t damage, int distance) { return static_cast<float>(damage) * 10 + static_cast<float>(distance - 1); }

bool IsLongRanged(BaseUnit& unit) { return Link<BaseUnit>(unit).As<SimpleRanged>()->IsLongRanged(); }

float ScoreOfBarrel(BaseUnit& attacker, EnvironmentUnit& barrel, ExplodeOnDeath& explosion, int distance,
                    Board& board) {
    if (!IsLongRanged(attacker)) return Never;
    const Link<BaseDizaPlayer> side = attacker.Owner();
    int32_t enemyDamage = 0;
    int32_t ownDamage = 0;
    for (const auto& [victim, prediction] : explosion.AllMinDamagePredictionsOn(*barrel.CurrentTile(), board)) {
        const bool isEnemy = !(victim->Owner() == side) && !(barrel.Ally() == side) && !victim->AsEnvironmentUnit();
        (isEnemy ? enemyDamage : ownDamage) += prediction.Max;
    }
    return enemyDamage != 0 && enemyDamage >= ownDamage ? Score(enemyDamage, distance) : Never;
}

float ScoreOfObject(BaseUnit& attacker, EnvironmentUnit& object, int32_t expected, int distance, Board& board) {
    const Link<BaseDizaPlayer> ally = object.Ally();
    if (!ally || ally == object.Owner() || ally == attacker.Owner()) return Never;
    int32_t healed = 0;
    if (object.FindAbility<TreeHealAbility>()) {
        for (const Link<ITile> neighbor : object.CurrentTile()->Neighbors()) {
            const Link<BaseUnit> unit = TileHelpers::UnitOn(*neighbor, board);
            healed += unit && unit->Owner() == ally && unit->DamageSystem().HasDamage();
        }
    }
    return Score(std::min(expected, object.HP()) + healed * attacker.DamageSystem().OriginalHP(), distance);
}

}  // namespace

const Ptr<DamageMaximizer>& DamageMaximizer::Instance() {
    static const auto instance = Make<DamageMaximizer>();
    return instance;
}

float DamageMaximizer::Apply(AttackAction& attackAction, ITile& from, DizaBattleState& state) {
    BaseUnit& target = *attackAction.Target;
    const float fitness =
        Apply(*attackAction.Attacker, target, from, attackAction.MyDamagePrediction(from, {}), state.Board());
    return Prefers(target) ? fitness + fitness : fitness;
}

float DamageMaximizer::Apply(BaseUnit& attacker, BaseUnit& target, ITile& from, const DamagePrediction& prediction,
                             Board& board) {
    const int32_t expected = prediction.ExpectedValue();
    const int distance = HexMath::Distance(from, *target.CurrentTile());
    if (const Link<EnvironmentUnit> object = target.AsEnvironmentUnit()) {
        if (const auto explosion = object->FindAbility<ExplodeOnDeath>())
            return ScoreOfBarrel(attacker, *object, *explosion, distance, board);
        return ScoreOfObject(attacker, *object, expected, distance, board);
    }
    int32_t killBonus = 0;
    if (expected >= target.HP()) {
        // This makes a real roll, so the state of the random generators must be restored.
        const RandomSnapshot snapshot = DamageSystem::Snapshot({&attacker.DamageSystem()});
        killBonus = attacker.DamageSystem().PhysicalDamageAgainst(target.DamageSystem());
    }
    return Score(killBonus + expected, distance);
}

bool ClassPreference::Prefers(BaseUnit& target) const { return target.DamageSystem().Class() == klass; }

bool MeleePreference::Prefers(BaseUnit& target) const { return !IsLongRanged(target); }

bool RangedPreference::Prefers(BaseUnit& target) const { return IsLongRanged(target); }

float MaxDamageMinimizer::Apply(AttackAction& attackAction, ITile&, DizaBattleState&) {
    return CalculateDamage(*attackAction.Target);
}

float MaxDamageMinimizer::Apply(BaseUnit&, BaseUnit& target, ITile&, const DamagePrediction&, Board&) {
    return CalculateDamage(target);
}

float MaxDamageMinimizer::CalculateDamage(BaseUnit& target) const {
    const auto enemy = Link<BaseUnit>(target).As<SimpleRanged>();
    return enemy ? static_cast<float>(MaxDamage(*enemy)) : -std::numeric_limits<float>::infinity();
}

int32_t MaxDamageMinimizer::MaxDamage(SimpleRanged& enemy) const {
    const DamageType type = enemy.HasMagicalAttack() ? DamageType::Magical : DamageType::Physical;
    std::optional<int32_t> most;
    for (const Link<TileObject> object : AI.GetUnits()) {
        const auto unit = object.As<SimpleRanged>();
        if (!unit) continue;
        const IStats& stats = *unit->UnitStats();
        const int32_t defence = type == DamageType::Magical ? stats.Resist() : stats.Defense();
        const int32_t damage =
            enemy.DamageSystem().DamagePrediction(unit->DamageSystem(), defence, type).ExpectedValue();
        most = std::max(most.value_or(damage), damage);
    }
    if (!most) throw DizaGameModelException("The side has no unit that could be hit");
    return *most;
}

}  // namespace BattleLogic
