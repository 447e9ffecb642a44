/*
 * Lets a caster plant a tree that heals friends or harms the others around it. The base class
 * finds free tiles, spawns the tree, gathers predictions and rates the cast, while the two
 * subclasses decide whom the tree affects, how strongly, and how many affected units make it
 * worthwhile. The tree acts through the passive ability from MakePassive and carries a second one
 * that removes it after a number of turns.
 */
#include "rules/abilities/spells/PlantTreeAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/abilities/regiments.h"
#include "rules/events/TreeEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/actions/SpawnActions.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/board/TerrainHelpers.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/UnitStatsSimple.h"
#include <algorithm>

namespace BattleLogic {

// Where the tree can stand

Tiles PlantTreeAbility::ZoneOfTerror(ITile& tile, Board& board) {
    Tiles zone = _findTargetsStrategy.Start(tile, Range, board);
    std::erase_if(zone, [](Link<ITile> reached) { return !reached->Movable(); });
    return zone;
}

std::vector<Link<ITargetable>> PlantTreeAbility::ValidCastTiles(ITile& tile, Board& board) {
    std::vector<Link<ITargetable>> free;
    // Names the base class on purpose. A virtual call would use the wider zone of
    // TreeOfCorruptionAbility and allow trees beyond the casting range.
    for (const Link<ITile> reached : PlantTreeAbility::ZoneOfTerror(tile, board))
        if (TileHelpers::IsEmpty(*reached, board)) free.push_back(reached);
    return free;
}

Tiles PlantTreeAbility::TargetsFrom(ITile& from, Board&) { return TileHelpers::MovableAround(from); }

bool PlantTreeAbility::IsOwn(const BaseUnit& target) const {
    const BaseUnit& caster = Owner();
    // A unit with the caster's owner also needs that owner as its side. Otherwise it counts only
    // if its owner is the caster's side.
    return (target.Owner() == caster.Owner() && target.Side() == caster.Owner()) || target.Owner() == caster.Side();
}

// The tree

Ptr<TileObjectAction> PlantTreeAbility::BuildActionTo(ITile&, const Tiles& on, Board&) {
    ITile& tile = *At(on, 0);
    // The callback captures this ability, which must therefore still exist when the tree is
    // created.
    return Cast(tile, {Make<SpawnUnitAction>(
                          State.EnvironmentPlayer(), [this] { return InstantiateNewTree(); }, tile, *this)});
}

Link<BaseUnit> PlantTreeAbility::InstantiateNewTree() {
    const auto stats = Make<UnitStatsSimple>(UnitStatsSimple::Values{.StackSize = 1, .HP = TreeHP});
    auto& tree = EnvironmentUnit::Create(Owner().Objects(), Owner().Owner(), {}, {}, {}, 0, TreeHP, 0, 0,
                                         UnitClass::Environment, State.EventDispatcher(), stats);
    // The order matters: on its last turn the tree must take effect before it is removed.
    tree.PassiveAbilities.push_back(MakePassive(tree));
    // The namespace is needed because the member RemoveAfterTurns, the number of turns, hides the
    // class of the same name.
    tree.PassiveAbilities.push_back(
        Owner().Objects().Make<BattleLogic::RemoveAfterTurns>(State, tree, RemoveAfterTurns));
    return tree;
}

// The value for computer players

IActiveAbility::Predictions PlantTreeAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                        Link<ITile> targetTile) {
    Predictions predictions;
    // Skips units that already have a prediction. Without a target tile, the areas of all possible
    // trees are merged, and a unit near several of them must count only once.
    const auto predictAround = [&](ITile& target) {
        for (const Link<ITile> tile : TargetsFrom(target, board))
            if (const Link<BaseUnit> unit = TileHelpers::UnitOn(*tile, board);
                unit && !predictions.Has(unit) && Affects(*unit))
                predictions.Set(unit, Predict(*unit));
    };
    if (targetTile)
        predictAround(*targetTile);
    else
        for (const Link<ITargetable> target : ValidCastTiles(casterTile, board)) predictAround(*target.As<ITile>());
    return predictions;
}

void PlantTreeAbility::Foresee(Forecast& forecast, ITile&, ITile& target, Board& board) {
    for (const Link<BaseUnit> unit : TileHelpers::AttackableNeighbors(target, board))
        if (Affects(*unit)) ForeseeEffect(forecast, *unit);
}

std::optional<float> PlantTreeAbility::ComputeFitness(AbilityAction& action, ITile&, DizaBattleState& state) {
    const Link<BaseUnit> caster = action.Source->AsUnit();
    if (!caster || action.Target->Item()) return {};  // loot is left to the player
    Board& board = state.Board();
    const auto& effects = action.Target->TerrainEffects(board);
    // A tile with a fire effect is refused.
    if (std::any_of(effects.begin(), effects.end(), [](Link<TerrainEffect> effect) { return effect.As<FireEffect>(); }))
        return {};
    const auto around = TileHelpers::AttackableNeighbors(*action.Target, board);
    const auto affected = std::count_if(around.begin(), around.end(), [&](auto unit) { return Affects(*unit); });
    // This is the virtual member, which hides the function of the same name for units in
    // regiments.h.
    const std::optional<float> score = ScoreOf(static_cast<int>(affected));
    if (!score) return {};
    return TerrainHelpers::BenefitOfPosition(*caster->CurrentTile(), board, caster) + *score;
}

// Healing

IPassiveAbility& TreeOfHealingAbility::MakePassive(BaseUnit& tree) {
    return tree.Objects().Make<TreeHealAbility>(State, tree, Bonus);
}

DamagePrediction TreeOfHealingAbility::Predict(BaseUnit& target) const {
    // Healing is expressed as negative damage: a bonus of 0.1 and 200 hit points give -20.
    const int32_t healed = Truncate(-(Bonus * target.HP()));
    return {.Min = healed, .Max = healed, .DamageType = DamageType::Magical};
}

void TreeOfHealingAbility::ForeseeEffect(Forecast& forecast, BaseUnit& target) const {
    // The estimate is the total after healing, so the current hit points are subtracted to get the
    // gain.
    const int32_t healed = target.DamageSystem().HealEstimation(Bonus) - target.HP();
    forecast.Heal(target, healed, healed);
}

std::optional<float> TreeOfHealingAbility::ScoreOf(int affected) const {
    // Three friends are required, but more of them do not raise the score.
    if (affected < 3) return {};
    return 20.0f;
}

Ptr<IGameStateEvent> TreeOfHealingAbility::EmitEvent(AbilityAction&) {
    return EmitWithBatch<TreeOfHealingEvent>(Owner());
}

// Corruption

Tiles TreeOfCorruptionAbility::ZoneOfTerror(ITile& tile, Board& board) {
    // The tree harms units next to it, so the threatened area reaches one ring further than the
    // tiles where it can stand.
    return TileHelpers::WithNeighbors(PlantTreeAbility::ZoneOfTerror(tile, board));
}

IPassiveAbility& TreeOfCorruptionAbility::MakePassive(BaseUnit& tree) {
    return tree.Objects().Make<TreeCorruptAbility>(State, tree, Bonus);
}

// Raid bosses are exempt, and the same test serves the predictions, the forecast and the count for
// the score.
bool TreeOfCorruptionAbility::Affects(BaseUnit& target) const { return !IsOwn(target) && !IsRaidBoss(target); }

DamagePrediction TreeOfCorruptionAbility::Predict(BaseUnit& target) const {
    // Based on the current hit points: a bonus of 0.2 and 200 hit points give 40.
    const int32_t damage = Truncate(Bonus * target.HP());
    return {.Min = damage, .Max = damage, .DamageType = DamageType::Magical};
}

void TreeOfCorruptionAbility::ForeseeEffect(Forecast& forecast, BaseUnit& target) const {
    // Asks the tree's own ability for the damage, so that the forecast follows its rule and not
    // the simpler estimate in Predict.
    const int32_t damage = TreeCorruptAbility::DamageTo(target, Bonus);
    forecast.Damage({}, target, damage, damage, DamageType::Magical);
}

std::optional<float> TreeOfCorruptionAbility::ScoreOf(int affected) const {
    if (affected < 2) return {};
    // Unlike the healing tree, this one gains with each victim: two give 40 and three give 60.
    return 20.0f * static_cast<float>(affected);
}

Ptr<IGameStateEvent> TreeOfCorruptionAbility::EmitEvent(AbilityAction&) {
    return EmitWithBatch<TreeOfCorruptionEvent>(Owner());
}

}  // namespace BattleLogic
