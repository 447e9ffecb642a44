#include "support/game/FirstBattle.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "engine/content/Resources.h"
#include "rules/definitions/parsers/BattleConfigJsonParser.h"
#include "rules/definitions/parsers/BoardJsonParser.h"
#include <fstream>
#include <sstream>

namespace BattleLogic {

namespace {

std::string Text(const std::string& name) {
    const std::string path = "content/assets/battle/" + name + ".txt";
    std::ifstream file(path);
    if (!file) throw GameError(path + " is not there; tests run in the folder of the project");
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

Ptr<const IBattleConfig> Config() {
    const auto config = Make<IBattleConfig>(BattleConfigJsonParser(Text("BattleConfig")));
    config->AbilitiesConfig = engine::Resources::Load<Diza::BattleConfigSettings>("Settings/BattleConfigSettings")
                                  ->ComputeAbilitiesDefinition(config->AbilitiesConfig);
    return config;
}

}  // namespace

FirstBattle::FirstBattle(Link<const IMetaGameUnitCollection> metaGameUnits)
    : _templates(Text("UnitTemplates")),
      _regiments(Text("Regiments"), _templates, metaGameUnits),
      _armies(Text("Armies"), _regiments),
      _config(Config()),
      _board(
          Make<BoardJsonParser>(Text("FirstBattle"), Text("FirstBattle_SpawnData"), "", Text("TileTypes"), *_config)) {}

Ptr<IBattleDefinition> FirstBattle::Definition(int32_t seed, PlayerTypes sides) {
    const auto battle = Make<IBattleDefinition>();
    battle->Players = {{sides, PlacementTypes::Auto, _armies.GetArmyRegiments("Wardens", true)},
                       {sides, PlacementTypes::Auto, _armies.GetArmyRegiments("Raiders", false)}};
    battle->Board = _board;
    battle->BattleConfig = _config;
    battle->Seed = seed;
    return battle;
}

}  // namespace BattleLogic
