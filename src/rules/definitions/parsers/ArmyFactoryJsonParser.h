#pragma once
#include "rules/definitions/IUnitFactories.h"
#include "rules/definitions/ParsedRegimentEquipment.h"

namespace BattleLogic {

/// A regiment of a computer player, either in an army or in the mission of a shire.
struct NewParsedArmyRegiment {
    std::string regimentId;
    std::string baseRegimentId;
    int starLevel = 0;
    int regimentLevel = 0;  // used in armies
    int level = 0;          // used in shires
    int stackSize = 0;
    std::optional<std::vector<std::string>> abilities;  // replaces the regiment's own abilities; required
    OrderedMap<std::string, int> items;
    Ptr<ParsedRegimentEquipment> equipment;
    bool isRaidBoss = false;

    FIELDS(regimentId, baseRegimentId, starLevel, regimentLevel, level, stackSize, abilities, items, equipment,
           isRaidBoss)
};

struct NewParsedArmy {
    std::string id;
    std::optional<OrderedMap<std::string, NewParsedArmyRegiment>> regiments;  // in order; the keys have no meaning

    FIELDS(id, regiments)
};

struct ParsedMission {
    std::string mapId;
    std::string type;
    std::optional<std::vector<NewParsedArmyRegiment>> army;

    FIELDS(mapId, type, army)
};

struct ParsedShire {
    std::string id;
    Ptr<ParsedMission> mission;

    FIELDS(id, mission)
};

/// Creates the armies of the game's configuration. The regiment factory must outlive it.
class ArmyFactoryJsonParser {
public:
    ArmyFactoryJsonParser(std::string_view armiesJson, IUnitDefinitionFactory& regiments);

    /// Returns new definitions on each call. Throws for an unknown army, regiment or level.
    std::vector<Ptr<const IUnitDefinition>> GetArmyRegiments(std::string_view armyId, bool isHumanPlayer) const;
    Ptr<const IUnitDefinition> CreateUnitDefinition(const NewParsedArmyRegiment& regiment, bool isHumanPlayer) const;

private:
    OrderedMap<std::string, NewParsedArmy> _armies;
    IUnitDefinitionFactory& _regiments;
};

/// Creates the armies that hold the shires of the world map. Their looks show the regiments' levels.
class ShireArmyFactoryJsonParser {
public:
    ShireArmyFactoryJsonParser(std::string_view shiresJson, IUnitDefinitionFactory& regiments);

    std::vector<Ptr<const IUnitDefinition>> GetShireRegiments(std::string_view shireId, bool isHumanPlayer) const;
    Ptr<const IUnitDefinition> CreateUnitDefinition(const NewParsedArmyRegiment& regiment, bool isHumanPlayer) const;

private:
    OrderedMap<std::string, Ptr<ParsedMission>> _missions;  // by shire id
    IUnitDefinitionFactory& _regiments;
};

}  // namespace BattleLogic
