#include "battle/runner/replay/ReplayReproducer.h"

#include "battle/runner/BattleRunner.h"
#include "engine/storage/files.h"
#include "foundation/json/JsonMapper.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/Board.h"

namespace Diza {

namespace {

/// Builds the cast before the unit marches, as computer players do: its damage may depend on where the unit stands.
Ptr<BattleLogic::TileObjectAction> CastFrom(BattleLogic::ITile& from, BattleLogic::ITile& target,
                                            BattleLogic::IActiveAbility& ability, BattleLogic::Board& board,
                                            bool isComputers) {
    // A computer player casts the rain of fire that it built when it first considered it, with the strength it had
    // then.
    if (isComputers && ability.Type() == BattleLogic::AbilityTypes::RainOfFire)
        for (const auto& cast : ability.CastsFrom(from, board))
            if (cast.As<BattleLogic::AbilityAction>()->Target == &target) return cast;
    // The runner refuses casts that would change nothing, but older games have recorded such.
    return ability.BuildActionTo(from, {target}, board);
}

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
        auto cast = ability
                        ? CastFrom(from ? *from : *caster.CurrentTile(), target, *ability, board, WasComputersTurn())
                        : nullptr;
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

bool ReplayReproducer::WasComputersTurn() const {
    const std::vector<Replays::PlayerRecord>& sides = _records->Definition.Players;
    return sides.at(_runner.CurrentState().CurrentTurn() % sides.size()).Type != BattleLogic::PlayerTypes::Human;
}

bool ReplayReproducer::TurnHasMoreActions() const {
    if (IsAtEnd()) return false;
    const std::optional<int>& turn = _records->Actions[_next].Turn;
    return turn ? *turn <= _runner.CurrentState().CurrentTurn() : !_runner.CurrentState().TurnOver();
}

bool ReplayReproducer::Step() {
    // Fire or bleeding may decide a battle some turns after the last recorded action.
    if (IsAtEnd() && ++_turnsAfterLastAction > 2) return false;
    if (TurnHasMoreActions()) {
        // Computer players build all possible casts before they choose, and that uses up random numbers. Do the same
        // here.
        if (WasComputersTurn())
            for ([[maybe_unused]] const auto& choice : _runner.CurrentPlayer().Actions(_runner.GetBoard())) {
            }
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
