#pragma once
#include "base/OrderedMap.h"
#include "battle/definitions/IUnitFactories.h"

namespace BattleLogic {

/// Tells player and enemy by the look that a unit was built with.
class JsonUnitDefinitionFactory : public IUnitDefinitionFactory {
public:
    bool IsPlayerRegiment(const BaseUnit& unit) const override;
    bool IsEnemyRegiment(const BaseUnit& unit) const override;
};

/// The unit templates of the game's configuration: for each class and look of units its statistics, and a portrait
/// frame for each level that there is.
class UnitTemplateJsonParser final : public JsonUnitDefinitionFactory {
public:
    explicit UnitTemplateJsonParser(std::string_view templatesJson);

    /// The same definition at each call. Level -1 stands for the first one in the list; none for what isn't there.
    Ptr<const IUnitDefinition> getUnitDefinition(std::string_view id, int level, bool isHumanPlayer) override;

private:
    OrderedMap<std::string, OrderedMap<int, Ptr<const IUnitDefinition>>> _templates;  // by id, then by level
};

}  // namespace BattleLogic
