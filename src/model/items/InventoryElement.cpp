/*
 * Holds items in a map of entries by key and a parallel list of the same items, and moves single
 * items in and out of stacks. The key is built from the definition's id and the level when items
 * are stacked, and is the item's own id otherwise. Add and Erase keep both collections in step.
 * Because the level is part of a stack's key, upgrading and evolving take the item out, change it
 * and add it again, possibly to another stack.
 */
#include "model/items/InventoryElement.h"

#include "foundation/logging/DebugLog.h"
#include "frame/lookups.h"
#include "model/items/AggregatedItemState.h"
#include "model/items/ItemsController.h"
#include "model/state/JsonParsedItemState.h"

namespace Diza {

namespace {

Ptr<InventoryElement::InventoryItem> EntryOf(const Ptr<StatefulItem>& item) {
    return Make<InventoryElement::InventoryItem>(InventoryElement::InventoryItem{item->ItemState(), item});
}

}  // namespace

std::vector<Ptr<InventoryElement::InventoryItem>> InventoryElement::AggregatedItemList() const {
    std::vector<Ptr<InventoryItem>> entries;
    for (const auto& [key, entry] : _entries) entries.push_back(entry);
    return entries;
}

Ptr<StatefulItem> InventoryElement::Find(std::string_view statefulItemId) const {
    for (const auto& item : _items)
        if (item->ContainsId(statefulItemId)) return item;
    return nullptr;
}

std::string InventoryElement::GetItemKey(const StatefulItem& item) const {
    return _aggregated ? StatefulItem::CreateKey(item.ItemState()->GetItemId(), item.Level()) : item.Id();
}

void InventoryElement::Clear() {
    _entries.Clear();
    _items.clear();
}

void InventoryElement::CreateAll(const OrderedMap<std::string, Ptr<JsonParsedItemState>>& states) {
    for (const auto& [id, state] : states) CreateItem(id, *state);
}

void InventoryElement::CreateItem(const std::string& id, const ParsedItemState& state) {
    if (const auto item = CreateStatefulItem(id, Make<AggregatedItemState>(id, state))) Add(EntryOf(item));
}

Ptr<StatefulItem> InventoryElement::CreateStatefulItem(const std::string& statefulId,
                                                       const Ptr<ParsedItemState>& state) {
    const auto item = _itemsController.CreateStatefulItem(statefulId, state);
    // The whole chain of evolutions is tied to this container, not just the current stage.
    for (auto stage = item; stage; stage = stage->Evolution()) stage->SetInventory(this);
    return item;
}

Ptr<StatefulItem> InventoryElement::GetEvolutionItemIfDefined(const std::string& statefulId,
                                                              const ParsedItemState& state) {
    return state.GetEvolution() ? CreateStatefulItem(statefulId, state.GetEvolution()) : nullptr;
}

void InventoryElement::Add(const Ptr<InventoryItem>& entry) {
    const Ptr<StatefulItem>& item = entry->ItemState;
    const std::string key = GetItemKey(*item);
    entry->ParsedItem->SetKey(key);
    item->SetInventory(this);
    // Only a new key extends the list, which keeps it in step with the map. Without stacking, an
    // entry whose key is already present is ignored.
    if (_entries.TryAdd(key, entry)) {
        _items.push_back(item);
    } else if (_aggregated) {
        std::vector<std::string>& stack = *_entries.At(key)->ParsedItem->GetIds();
        for (std::string& id : item->GetIds()) stack.push_back(std::move(id));
    }
}

// The id is taken by value, so it stays intact when the stack it may have come from changes. From
// a stack of 3, one item is cloned out and 2 stay under the same key; a stack of 1 leaves as a
// whole entry.
Ptr<InventoryElement::InventoryItem> InventoryElement::Remove(std::string statefulItemId) {
    const auto item = Find(statefulItemId);
    if (item && _aggregated && item->Amount() != 1) {
        if (const auto clone = item->RemoveAndCloneItem(statefulItemId)) return EntryOf(clone);
        DebugLog::Error("Inventory is out of synch. Item with id '{0}' could not be cloned.", statefulItemId);
        return nullptr;
    }
    const auto entry = item ? _entries.Get(GetItemKey(*item)) : nullptr;
    if (entry)
        Erase(GetItemKey(*item));
    else
        DebugLog::Error("InventoryElement is out of synch '{0}' was not in the list.", statefulItemId);
    return entry;
}

void InventoryElement::Erase(const std::string& key) {
    // The list comes first, because the entry in the map names the item to drop from it.
    std::erase(_items, _entries.At(key)->ItemState);
    _entries.Remove(key);
}

void InventoryElement::DestroyItems(const StatefulItem& item, std::vector<std::string> ids) {
    const std::string key = GetItemKey(item);
    const auto entry = _entries.Get(key);
    if (!entry) return DebugLog::Error("Could not find item '{0}' to destroy it...", item.Id());
    std::vector<std::string>& stack = *entry->ParsedItem->GetIds();
    // From a stack of a, b and c, the ids a and c leave b. Ids that aren't in the stack have no
    // effect.
    std::erase_if(stack, [&](const std::string& id) { return IsListed(ids, id); });
    if (stack.empty()) Erase(key);
}

// If Remove had to clone, the entry holds another object and `item` is the stack left behind,
// whose waiting ends here.
Ptr<InventoryElement::InventoryItem> InventoryElement::TakeFirst(StatefulItem& item) {
    const auto entry = Remove(item.Id());
    if (!entry)
        DebugLog::Error("Could not remove item '{0}'", item.Id());
    else if (entry->ItemState.Get() != &item)
        item.FinishWaiting();
    return entry;
}

void InventoryElement::UpgradeItem(StatefulItem& item, int level) {
    const auto entry = TakeFirst(item);
    if (!entry) return;
    // The level changes while the item is outside the map, since it would otherwise sit under its
    // old key.
    entry->ParsedItem->SetLevel(level);
    Add(entry);
}

void InventoryElement::EvolveItem(StatefulItem& item) {
    const auto entry = item.Evolution() ? TakeFirst(item) : nullptr;
    if (!entry) return;
    StatefulItem& evolved = *entry->ItemState;
    const std::string id = evolved.Id();
    evolved.Evolve();
    // The state of an evolution is the server's record, which the rest of the stack shares, so the item gets a copy.
    evolved.CopyFrom(
        StatefulItem(id, Make<AggregatedItemState>(id, *evolved.ItemState()), evolved.BaseItem(), evolved.Evolution()));
    // The old entry still points to the state from before the evolution, so a new one is made.
    Add(EntryOf(entry->ItemState));
}

}  // namespace Diza
