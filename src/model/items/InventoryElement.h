#pragma once
#include "base/OrderedMap.h"
#include "model/items/StatefulItem.h"

namespace Diza {

class ItemsController;
struct JsonParsedItemState;

/// A container of the player's items. A request that doesn't fit its content is logged as an error and does nothing.
class InventoryElement final : public base::Object {
public:
    struct InventoryItem {
        Ptr<ParsedItemState> ParsedItem;  // the state of the item below
        Ptr<StatefulItem> ItemState;
    };

    /// With `aggregated`, identical items are stacked.
    InventoryElement(const ItemsController& itemsController, bool aggregated)
        : _itemsController(itemsController), _aggregated(aggregated) {}

    bool Aggregated() const { return _aggregated; }
    /// The entries by key, in the order in which they were added.
    const OrderedMap<std::string, Ptr<InventoryItem>>& AggregatedItemsDict() const { return _entries; }
    std::vector<Ptr<InventoryItem>> AggregatedItemList() const;
    const std::vector<Ptr<StatefulItem>>& StateFulItemList() const { return _items; }
    /// Returns the item or stack with this id, or null.
    Ptr<StatefulItem> Find(std::string_view statefulItemId) const;
    std::string GetItemKey(const StatefulItem& item) const;

    void Clear();
    void CreateAll(const OrderedMap<std::string, Ptr<JsonParsedItemState>>& states);
    /// Ignores an item whose definition is unknown.
    void CreateItem(const std::string& id, const ParsedItemState& state);
    Ptr<StatefulItem> CreateStatefulItem(const std::string& statefulId, const Ptr<ParsedItemState>& state);
    Ptr<StatefulItem> GetEvolutionItemIfDefined(const std::string& statefulId, const ParsedItemState& state);

    /// When the entry joins a stack, only its ids are kept.
    void Add(const Ptr<InventoryItem>& entry);
    /// Removes one item, if necessary from within a stack.
    Ptr<InventoryItem> Remove(std::string statefulItemId);
    void DestroyItems(const StatefulItem& item, std::vector<std::string> ids);

    // Both change only the first item of a stack. That item leaves the stack, which then no longer waits for anything.
    void UpgradeItem(StatefulItem& item, int level);
    void EvolveItem(StatefulItem& item);

private:
    Ptr<InventoryItem> TakeFirst(StatefulItem& item);
    void Erase(const std::string& key);

    const ItemsController& _itemsController;
    bool _aggregated;
    OrderedMap<std::string, Ptr<InventoryItem>> _entries;
    std::vector<Ptr<StatefulItem>> _items;  // the items of `_entries`, in the same order
};

}  // namespace Diza
