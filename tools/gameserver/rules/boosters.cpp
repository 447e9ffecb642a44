#include "gameserver/rules/boosters.h"

namespace gameserver {

const Json* RunningBooster(const Call& call, const std::string& name) {
    const Json* booster = FindEntry(call.state.at("boosterData").at("activeBoosters"), name, "boosterName");
    return booster ? &booster->at("boosterDefinition") : nullptr;
}

double BoosterFactor(const Call& call, const std::string& name) {
    const Json* definition = RunningBooster(call, name);
    return definition ? definition->at("boosterUpdates").at(0).at("boosterFunctions").at(0).value("factor", 1.0) : 1;
}

}  // namespace gameserver
