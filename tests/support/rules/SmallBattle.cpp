#include "support/rules/SmallBattle.h"
#include "base/text.h"
#include "rules/abilities/Ability.h"
#include "rules/events/SequenceEvent.h"
#include "support/Situation.h"
#include "support/rules/Transcript.h"

namespace BattleLogic {

namespace {

/// Lets a failed test tell what has happened in its battle, and who stands where.
class Chronicle final : public Transcript {
public:
    explicit Chronicle(const DizaBattleState& state) : _state(state) {}

private:
    std::string Tell() const {
        constexpr size_t Most = 30;
        std::vector<std::string> lines = Split(Text(), '\n');
        std::erase_if(lines, [](const std::string& line) { return line.empty() || line == "UnitAddedEvent"; });
        if (lines.size() > Most) lines.erase(lines.begin(), lines.end() - Most);
        std::string text;
        for (const std::string& line : lines) text += "  " + line + '\n';
        for (size_t side = 0; side < _state.Players().size(); ++side)
            for (const Link<TileObject> unit : _state.Players()[side]->GetUnits())
                text += (side == 0 ? "  the first side has " : "  the second side has ") + unit->ToString() + '\n';
        return text;
    }

    const DizaBattleState& _state;
    Situation _situation{[this] { return Tell(); }};
};

}  // namespace

SmallBattle::SmallBattle(int width, int height, int seed)
    : dispatcher(objects.Make<GameStateEventDispatcher>()),
      first(objects.Make<IdleSide>()),
      second(objects.Make<IdleSide>()),
      state(objects.Make<DizaBattleState>(objects, DizaBattleState::Sides{first, second}, dispatcher, DetRNG(seed))),
      board(objects.Make<Board>(objects, width, height)) {
    state.SetBoard(board);
    dispatcher.Subscribe(*this);
    dispatcher.Subscribe(objects.Make<Chronicle>(state));
}

SimpleRanged& SmallBattle::Unit(BaseDizaPlayer& side, int x, int y, int range, int movement) {
    auto& unit =
        SimpleRanged::Create(objects, side, At(x, y), board, movement, 10, 1, range, UnitClass::Guardian, dispatcher);
    auto stats = Stats::Zero();
    stats->SetHP(10);
    stats->SetDamageMin(4);
    stats->SetDamageMax(6);
    stats->SetAttack(10);
    stats->SetDefense(10);
    stats->SetResist(10);
    stats->SetMovement(movement);
    stats->SetRange(range);
    stats->SetStackSize(5);
    stats->SetFullyRecoveredStackSize(5);
    unit.SetBaseStats(stats);
    unit.SetDamageSystem(Make<DamageSystem>(stats, 5, state.RNG));
    return unit;
}

SimpleRanged& SmallBattle::SteadyUnit(BaseDizaPlayer& side, int x, int y, int range, int movement) {
    auto& unit = Unit(side, x, y, range, movement);
    StatsOf(unit).SetDamageMax(4);
    return unit;
}

std::vector<Ptr<TileObjectAction>> SmallBattle::CastsFrom(IActiveAbility& ability, ITile& from) {
    std::vector<Ptr<TileObjectAction>> casts;
    for (const Ptr<TileObjectAction>& cast : ability.CastsFrom(from, board)) casts.push_back(cast);
    return casts;
}

void SmallBattle::EndTurn() {
    for (const Link<TileObject> unit : state.CurrentPlayer().GetUnits()) unit->FinishTurn();
    StepExecutorHelper::ChangeTurnIfNeeded(state);
}

namespace {

void Tell(const Ptr<IGameStateEvent>& event, std::string& story) {
    if (!story.empty() && story.back() != '[') story += ' ';
    story += ClassOf(*event);
    if (const Ptr<SequenceEvent> batch = event.As<SequenceEvent>()) {
        story += '[';
        for (const Ptr<IGameStateEvent>& inside : batch->Events) Tell(inside, story);
        story += ']';
    }
}

}  // namespace

std::string SmallBattle::Story() const {
    std::string story;
    for (const Ptr<IGameStateEvent>& event : events) Tell(event, story);
    return story;
}

}  // namespace BattleLogic
