#include "rules/abilities/attacks/MortarAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/MortarEvent.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/ai/AttackFitness.h"
#include "rules/logic/board/BFS.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"
#include <algorithm>

namespace BattleLogic {

namespace {

constexpr int AOERange = 2;

/// Returns true if the action only waits. Subclasses of YieldAction don't count.
bool IsWaiting(const AbilityAction& action) {
    const TileObjectAction& first = *At(action.Action->Actions, 0);
    return typeid(first) == typeid(YieldAction);
}

}  // namespace

MortarAbility::MortarAbility(BaseUnit& unit, Ptr<const IMortarDefinition> definition, DizaBattleState& state)
    : Ability(unit),
      _state(state),
      _definition(std::move(definition)),
      _turnsUntilLoaded(_definition->ReloadTurns - 1) {
    state.OnTurnChangedEventHandler.AddAction(this, &MortarAbility::TurnChanged);
}

void MortarAbility::TurnChanged(DizaBattleState& state) {
    if (_turnsUntilLoaded >= 1 && At(state.Players(), 0) == &state.CurrentPlayer()) --_turnsUntilLoaded;
}

void MortarAbility::Use() {
    if (_turnsUntilLoaded < 1) _turnsUntilLoaded = _definition->ReloadTurns;
}

Link<BaseDizaPlayer> MortarAbility::Ally() const { return Owner().AsEnvironmentUnit()->Ally(); }

std::vector<Link<ITargetable>> MortarAbility::ValidCastTiles(ITile&, Board&) {
    std::vector<Link<ITargetable>> tiles;
    for (const Link<BaseDizaPlayer> side : _state.Players()) {
        if (side == Ally() || side == Owner().Owner()) continue;
        for (const Link<TileObject> unit : side->GetUnits())
            if (unit->ExistsOnBoard()) tiles.push_back(unit->CurrentTile());
        break;
    }
    return tiles;
}

Generator<Ptr<TileObjectAction>> MortarAbility::CastsFrom(ITile& tile, Board& board) {
    if (_turnsUntilLoaded != 0) {
        co_yield Cast(tile, {Make<YieldAction>(Owner())});
        co_return;
    }
    for (const Link<ITargetable> target : ValidCastTiles(tile, board)) {
        const Tiles to{target.As<ITile>()};
        co_yield BuildActionTo(tile, to, board);
    }
}

Ptr<AbilityAction> MortarAbility::Cast(ITile& target, std::vector<Ptr<TileObjectAction>> steps) {
    return Make<AbilityAction>(Owner(), target, *this, Make<SequenceAction>(std::move(steps), Owner()));
}

Tiles MortarAbility::DrawSome(const Tiles& candidates, int count) {
    if (count < 1) return {};  // must return before any random number is drawn
    std::vector<std::pair<double, Link<ITile>>> drawn;
    for (const Link<ITile> tile : candidates) drawn.emplace_back(_state.RNG.NextDouble(), tile);
    std::stable_sort(drawn.begin(), drawn.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    drawn.resize(std::min(drawn.size(), static_cast<size_t>(count)));
    Tiles tiles;
    for (const auto& [key, tile] : drawn) tiles.push_back(tile);
    return tiles;
}

Ptr<TileObjectAction> MortarAbility::Hit(const ITile& tile, double factor, const Board& board) {
    return Make<SpecificAttackAction>(Owner(), TileHelpers::UnitOn(tile, board),
                                      Truncate(factor * Owner().UnitStats()->DamageMax()), _definition->DamageType, 0,
                                      true, true);
}

Ptr<TileObjectAction> MortarAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    const Tiles around(target.Neighbors().begin(), target.Neighbors().end());
    Tiles farther = BFS().Start(target, AOERange, board);
    std::erase_if(farther,
                  [&](Link<ITile> tile) { return std::find(around.begin(), around.end(), tile) != around.end(); });
    const Tiles close = DrawSome(around, _definition->CloseHits);
    const Tiles far = DrawSome(farther, _definition->FarHits);

    SequenceAction::List steps;
    SequenceAction::List misses;
    const auto splinters = [&](const Tiles& tiles, double factor) {
        for (const Link<ITile> tile : tiles) {
            if (TileHelpers::UnitOn(*tile, board))
                steps.push_back(Hit(*tile, factor, board));
            else if (TileHelpers::IsEmpty(*tile, board))
                misses.push_back(Make<AttackedEmptyTileAction>(Owner(), *tile, _state));
        }
    };
    splinters(close, _definition->CloseFactor);
    splinters(far, _definition->FarFactor);
    steps.push_back(Hit(target, 1, board));
    steps.insert(steps.end(), misses.begin(), misses.end());
    return Cast(target, std::move(steps));
}

Ptr<IGameStateEvent> MortarAbility::EmitEvent(AbilityAction& action) {
    const Ptr<SequenceEvent> batch = CloseBatch();
    return batch ? Emit(Make<MortarEvent>(Owner(), *action.Target, batch, IsWaiting(action))) : Ptr<IGameStateEvent>();
}

/// Prefers the nearest enemy among those that are worth a shot.
std::optional<float> MortarAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    if (IsWaiting(action)) return 1;
    float worth = 0;
    for (const Ptr<TileObjectAction>& step : action.Action->Actions)
        if (const Ptr<AttackAction> attack = step.As<AttackAction>())
            worth += DamageMaximizer::Instance()->Apply(*attack, castedFrom, state);
    if (worth <= 0) return {};
    return static_cast<float>(20 - HexMath::Distance(castedFrom, *action.Target));
}

}  // namespace BattleLogic
