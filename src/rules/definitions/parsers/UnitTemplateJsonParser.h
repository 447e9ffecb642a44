#pragma once
#include "base/OrderedMap.h"
#include "rules/definitions/IUnitFactories.h"

namespace BattleLogic {

/// Distinguishes regiments of the player and of the enemy by the view definition of a unit.
class JsonUnitDefinitionFactory : public IUnitDefinitionFactory {
public:
    bool IsPlayerRegiment(const BaseUnit& unit) const override;
    bool IsEnemyRegiment(const BaseUnit& unit) const override;
};

/// The unit templates of the game's configuration. For each class and look of units they define the statistics, and a
/// portrait frame for each level.
class UnitTemplateJsonParser final : public JsonUnitDefinitionFactory {
public:
    explicit UnitTemplateJsonParser(std::string_view templatesJson);

    /// Returns the same definition on each call, or null for an unknown template or level. Level -1 selects the first
    /// one in the list.
    Ptr<const IUnitDefinition> getUnitDefinition(std::string_view id, int level, bool isHumanPlayer) override;

private:
    OrderedMap<std::string, OrderedMap<int, Ptr<const IUnitDefinition>>> _templates;  // by id, then by level
};

}  // namespace BattleLogic
