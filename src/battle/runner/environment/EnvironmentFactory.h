#pragma once
#include "model/config/ParsedEnvironmentItem.h"
#include "rules/definitions/IBattleDefinition.h"

namespace Diza {

/// Creates the definitions of the mortars and barrels that a mission names. They are placed later, when the battle's
/// board is known.
class EnvironmentFactory {
public:
    explicit EnvironmentFactory(const std::vector<Ptr<ParsedEnvironmentItem>>& parsedItems);
    explicit EnvironmentFactory(std::string_view itemsJson);

    Ptr<BattleLogic::IEnvironmentDefinition> GetEnvironment(const std::vector<std::string>& envIds) const;
    /// Skips unknown ids.
    std::vector<BattleLogic::IEnvironmentUnitDefinition> GetUnitsList(const std::vector<std::string>& envIds) const;

private:
    OrderedMap<std::string, Ptr<ParsedEnvironmentItem>> _items;
};

}  // namespace Diza
