#include "gameserver/game/Game.h"

// The list of tutorials, and those that a player of a later start has completed.
namespace gameserver {

namespace {

/// If several tutorials can start, the first one in the file does.
void ConfigureTutorials(Json& configuration, const World& world) {
    int priority = 1000;
    for (const char* part : {"early", "later"})
        for (const auto& [id, className] : world.Data("tutorials").at(part).items())
            configuration["tutorials"].push_back({{"id", id}, {"className", className}, {"priority", priority--}});
}

/// Completes a tutorial in the past. The map shows the announcement for some days after a tutorial was completed.
void FinishLongAgo(Call& call, const std::string& id) {
    call.state["tutorialStates"][id] = {{"lastStep", ""}, {"finishedAt", call.now - 365 * SecondsPerDay}};
}

void FinishTutorials(Call& call, const char* part) {
    for (const auto& [id, className] : call.World().Data("tutorials").at(part).items()) FinishLongAgo(call, id);
}

}  // namespace

void AddTutorials(Rules& rules) {
    rules.Configure(ConfigureTutorials);
    rules.ForNewPlayer([](Call& call) { FinishLongAgo(call, "Item_System_Released"); });  // only for existing players
    rules.ForStart("map", [](Call& call) { FinishTutorials(call, "early"); });
    rules.ForStart("all", [](Call& call) { FinishTutorials(call, "later"); });
    rules.ForStart(Rules::WithoutTutorials, [](Call& call) {
        FinishTutorials(call, "early");
        FinishTutorials(call, "later");
    });
}

}  // namespace gameserver
