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

/// Builds the action of its ability only when it is applied, because the unit may move before.
class ReplayAttackAction final : public BattleLogic::TileObjectAction {
public:
    ReplayAttackAction(BattleLogic::BaseUnit& unit, BattleLogic::ITile& tile, Link<BattleLogic::IActiveAbility> ability,
                       BattleRunner& runner, bool isComputers)
        : TileObjectAction(&unit),
          _unit(unit),
          _tile(tile),
          _ability(ability),
          _runner(runner),
          _isComputers(isComputers) {}

    void Apply(BattleLogic::DizaBattleState& state) override {
        const auto action = _ability ? BuildAction() : nullptr;
        if (!action)
            throw GameError(Format("the replay has {0} do what it can't at {1}", {_unit.Name(), _tile.ToString()}));
        action->Apply(state);
    }

private:
    Ptr<BattleLogic::TileObjectAction> BuildAction() const {
        // A computer player casts the rain of fire that it built when it first considered it, with the strength it had
        // then.
        if (_isComputers && _ability->Type() == BattleLogic::AbilityTypes::RainOfFire)
            for (const auto& cast : _ability->CastsFrom(*_unit.CurrentTile(), _runner.GetBoard()))
                if (cast.As<BattleLogic::AbilityAction>()->Target == &_tile) return cast;
        // The runner refuses casts that would change nothing, but older games have recorded such.
        return _ability->BuildActionTo(*_unit.CurrentTile(), {_tile}, _runner.GetBoard());
    }

    BattleLogic::BaseUnit& _unit;
    BattleLogic::ITile& _tile;
    Link<BattleLogic::IActiveAbility> _ability;
    BattleRunner& _runner;
    bool _isComputers;
};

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

Ptr<BattleLogic::TileObjectAction> ReplayReproducer::GetAction(std::string_view type,
                                                               const std::string& payload) const {
    const BattleLogic::Board& board = _runner.GetBoard();
    if (type == "move") {
        const auto move = JsonMapper::ToObject<Replays::MoveRecord>(payload);
        return Make<BattleLogic::MoveAction>(UnitAt(move->FromX, move->FromY), board.TileAt(move->ToX, move->ToY),
                                             BattleLogic::MoveFlags::Normal);
    }
    if (type == "attack" || type == "ability") {
        const auto attack = JsonMapper::ToObject<Replays::AttackRecord>(payload);
        BattleLogic::BaseUnit& caster = UnitAt(attack->CasterX, attack->CasterY);
        return Make<ReplayAttackAction>(caster, board.TileAt(attack->TargetX, attack->TargetY),
                                        RecordedAbility(caster, *attack), _runner, WasComputersTurn());
    }
    if (type == "sequence") {
        const auto sequence = JsonMapper::ToObject<Replays::SequenceRecord>(payload);
        BattleLogic::SequenceAction::List actions;
        for (const Replays::ActionRecord& inner : sequence->Records.Records)
            if (auto action = GetAction(inner.Type, inner.Action)) actions.push_back(std::move(action));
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
