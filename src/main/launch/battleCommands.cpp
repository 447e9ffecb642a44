#include "main/launch/battleCommands.h"
#include "main/players/BattleHands.h"

namespace {

void FightLine(engine::Script& script, const engine::ScriptLine& line) {
    BattleHands(script).Fight(line.Count() > 0 ? std::optional(static_cast<int>(line.Number(0))) : std::nullopt);
}

void FumbleLine(engine::Script& script, const engine::ScriptLine& line) {
    BattleHands hands(script);
    std::mt19937 random(static_cast<uint32_t>(line.Number(1)));
    for (int done = 0; done < line.Number(0) && !hands.IsOver(); ++done) hands.Fumble(random);
    hands.UncoverBoard();
}

void TileLine(engine::Script& script, const engine::ScriptLine& line) {
    BattleHands(script).TapTile(static_cast<int>(line.Number(0)), static_cast<int>(line.Number(1)));
}

}  // namespace

std::span<const engine::ScriptCommand> BattleCommands() {
    static const engine::ScriptCommand commands[] = {
        {"tile", TileLine},
        {"deploy", [](engine::Script& script, const engine::ScriptLine&) { BattleHands(script).Deploy(true); }},
        {"turn", [](engine::Script& script, const engine::ScriptLine&) { BattleHands(script).AwaitTurn(); }},
        {"fight", FightLine},
        {"fumble", FumbleLine},
    };
    return commands;
}
