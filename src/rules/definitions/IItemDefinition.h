#pragma once
#include "rules/definitions/IUnitDefinition.h"

namespace BattleLogic {

/// An item that a regiment wears. It changes the regiment's statistics and its look.
class IItemDefinition {
public:
    virtual ~IItemDefinition() = default;
    virtual Ptr<const IUnitStats> Apply(const Ptr<const IUnitStats>& stats) const = 0;
    virtual Ptr<const IUnitViewDefinition> Apply(const Ptr<const IUnitViewDefinition>& view) const = 0;
};

/// A regiment of a player.
class IRegimentDefinition : public IUnitDefinition {
public:
    virtual std::vector<Ptr<const IItemDefinition>> Items() const = 0;
};

/// Provides the items of one side.
class IItemFactory {
public:
    virtual ~IItemFactory() = default;
    virtual Ptr<const IItemDefinition> GetItem(std::string_view itemId) = 0;
    /// Returns the id under which GetItem knows this item of a regiment at this level.
    virtual std::string GetItemId(std::string_view regimentId, std::string_view itemId, int level) = 0;
};

}  // namespace BattleLogic
