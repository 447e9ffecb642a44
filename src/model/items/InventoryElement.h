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
    /// By key, in the order in which they were added.
    const OrderedMap<std::string, Ptr<InventoryItem>>& AggregatedItemsDict() const { return _entries; }
    std::vector<Ptr<InventoryItem>> AggregatedItemList() const;
    const std::vector<Ptr<StatefulItem>>& StateFulItemList() const { return _items; }
    /// The item or stack that has this id; none when there is none.
    Ptr<StatefulItem> Find(std::string_view statefulItemId) const;
    std::string GetItemKey(const StatefulItem& item) const;

    void Clear();
    void CreateAll(const OrderedMap<std::string, Ptr<JsonParsedItemState>>& states);
    /// An item whose definition is unknown is left out.
    void CreateItem(const std::string& id, const ParsedItemState& state);
    Ptr<StatefulItem> CreateStatefulItem(const std::string& statefulId, const Ptr<ParsedItemState>& state);
    Ptr<StatefulItem> GetEvolutionItemIfDefined(const std::string& statefulId, const ParsedItemState& state);

    /// An entry that joins a stack leaves only its ids there.
    void Add(const Ptr<InventoryItem>& entry);
    /// Takes out one item, off its stack if need be.
    Ptr<InventoryItem> Remove(std::string statefulItemId);
    void DestroyItems(const StatefulItem& item, std::vector<std::string> ids);

    // Of a stack only the first item changes. It leaves the stack, which then has nothing to wait for any more.
    void UpgradeItem(StatefulItem& item, int level);
    void EvolveItem(StatefulItem& item);

private:
    Ptr<InventoryItem> TakeFirst(StatefulItem& item);
    void Erase(const std::string& key);

    const ItemsController& _itemsController;
    bool _aggregated;
    OrderedMap<std::string, Ptr<InventoryItem>> _entries;
    std::vector<Ptr<StatefulItem>> _items;  // those of the entries, in their order
};

}  // namespace Diza
