#include "battle/runner/replay/ReplayReproducer.h"

#include "battle/runner/BattleRunner.h"
#include "battle/runner/players.h"
#include "battle/runner/replay/ReplayRecorder.h"
#include "engine/storage/files.h"
#include "foundation/json/JsonMapper.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/Board.h"

namespace Diza {

namespace {

Link<BattleLogic::IActiveAbility> RecordedAbility(BattleLogic::BaseUnit& caster, const Replays::AttackRecord& record) {
    if (record.AbilityId == "magical") return caster.FindAbility<BattleLogic::MagicalAttackAbility>();
    if (record.AbilityId == "physical") return caster.FindAbility<BattleLogic::AttackAbility>();
    std::optional<BattleLogic::AbilityTypes> wanted = record.Ability;
    for (const auto& [id, kind] : Replays::AbilityIds)
        if (record.AbilityId == id) wanted = kind;
    for (const Link<BattleLogic::IActiveAbility>& ability : caster.Abilities)
        if (ability->Type() == wanted) return ability;
    return nullptr;
}

}  // namespace

Ptr<Replays::Records> ReplayReproducer::Load(const std::string& filename) {
    try {
        const auto records =
            Make<Replays::Records>(*JsonMapper::ToObject<Replays::Records>(*engine::ReadFile(filename)));
        records->FileName = filename;
        return records;
    } catch (const std::exception& error) {
        throw GameError(Format("the replay \"{0}\" can't be read: {1}", {filename, error.what()}));
    }
}

Ptr<BattleLogic::TileObjectAction> ReplayReproducer::Play() {
    if (IsAtEnd()) return nullptr;
    const Replays::ActionRecord& record = _records->Actions[_next++];
    return GetAction(record.Type, record.Action);
}

Ptr<BattleLogic::TileObjectAction> ReplayReproducer::GetAction(std::string_view type, const std::string& payload,
                                                               Link<BattleLogic::ITile> from) const {
    BattleLogic::Board& board = _runner.GetBoard();
    if (type == "move") {
        const auto move = JsonMapper::ToObject<Replays::MoveRecord>(payload);
        return Make<BattleLogic::MoveAction>(UnitAt(move->FromX, move->FromY), board.TileAt(move->ToX, move->ToY),
                                             BattleLogic::MoveFlags::Normal);
    }
    if (type == "attack" || type == "ability") {
        const auto attack = JsonMapper::ToObject<Replays::AttackRecord>(payload);
        BattleLogic::BaseUnit& caster = UnitAt(attack->CasterX, attack->CasterY);
        BattleLogic::ITile& target = board.TileAt(attack->TargetX, attack->TargetY);
        const auto ability = RecordedAbility(caster, *attack);
        // Build the cast before the unit marches, as computer players do: its damage may depend on where the unit
        // stands. The runner refuses casts that would change nothing, but older games have recorded such.
        auto cast = ability ? ability->BuildActionTo(from ? *from : *caster.CurrentTile(), {target}, board) : nullptr;
        if (!cast)
            throw GameError(Format("the replay has {0} do what it can't at {1}", {caster.Name(), target.ToString()}));
        return cast;
    }
    if (type == "sequence") {
        const auto sequence = JsonMapper::ToObject<Replays::SequenceRecord>(payload);
        BattleLogic::SequenceAction::List actions;
        for (const Replays::ActionRecord& inner : sequence->Records.Records) {
            auto action = GetAction(inner.Type, inner.Action, from);
            if (const auto march = action.As<BattleLogic::MoveAction>()) from = march->To;
            if (action) actions.push_back(std::move(action));
        }
        return Make<BattleLogic::SequenceAction>(std::move(actions), &UnitAt(sequence->SourceX, sequence->SourceY));
    }
    return nullptr;
}

BattleLogic::BaseUnit& ReplayReproducer::UnitAt(int x, int y) const {
    const Link<BattleLogic::BaseUnit> unit = _runner.GetUnit(x, y);
    if (!unit) throw GameError(Format("action {0} of the replay finds no unit at {1}, {2}", {_next, x, y}));
    return *unit;
}

bool ReplayReproducer::TurnHasMoreActions() const {
    if (IsAtEnd()) return false;
    const std::optional<int>& turn = _records->Actions[_next].Turn;
    return turn ? *turn <= _runner.CurrentState().CurrentTurn() : !_runner.CurrentState().TurnOver();
}

void ReplayReproducer::PlayDecisions() {
    while (!_runner.IsOver() && !_runner.CurrentState().TurnOver()) {
        Ptr<BattleLogic::PlayerAction> action = _runner.GetPlayerAction(_runner.CurrentPlayer());
        const auto decided = ReplayRecorder::ActionRecordOf(action.As<BattleLogic::TileObjectAction>());
        if (decided) {
            if (!TurnHasMoreActions()) return;
            const Replays::ActionRecord& record = _records->Actions[_next];
            if (decided->Type == record.Type && decided->Action == record.Action)
                ++_next;
            else
                action = Play();  // computer players of another version decided otherwise
        }
        if (!action) return;
        _runner.ExecutePlayerAction(action);
        if (TurnHasMoreActions() && decided) return;
    }
}

bool ReplayReproducer::Step() {
    // Fire or bleeding may decide a battle some turns after the last recorded action.
    if (IsAtEnd() && ++_turnsAfterLastAction > 2) return false;
    if (!Link(_runner.CurrentPlayer()).As<Replay>()) {
        // Computer players decide again. Their thinking uses up random numbers, also for units that then do nothing,
        // and some casts roll their damage or choose a victim when they are first considered.
        PlayDecisions();
    } else if (TurnHasMoreActions()) {
        const bool keepsTurn = _records->Actions[_next].KeepsTurn;
        const Ptr<BattleLogic::TileObjectAction> action = Play();
        if (action && keepsTurn)
            action->Apply(_runner.CurrentState());
        else if (action)
            _runner.ExecutePlayerAction(action);
    }
    if (_runner.IsOver() || TurnHasMoreActions()) return true;
    _runner.EndTurn();
    // The environment of a replay has no units, so its turn ends at once.
    if (&_runner.CurrentPlayer() == &_runner.CurrentState().EnvironmentPlayer()) _runner.EndTurn();
    return true;
}

}  // namespace Diza
