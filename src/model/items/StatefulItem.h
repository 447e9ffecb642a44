#pragma once
#include "base/Ref.h"
#include "model/items/Item.h"
#include "model/items/ParsedItemState.h"

namespace Diza {

class InventoryElement;

enum class ItemWaitingType { None, Forging };
ENUM_NAMES(ItemWaitingType, None, Forging)

class IWaiting {
public:
    virtual ~IWaiting() = default;
    /// In Unix seconds.
    virtual int AvailableAt() const = 0;
    virtual void SetAvailableAt(int availableAt) = 0;
};

/// What an item is waiting for, and until when.
class ItemWaiting final : public IWaiting {
public:
    ItemWaitingType Type = ItemWaitingType::None;
    bool IsWaiting = false;

    int AvailableAt() const override { return _availableAt; }
    void SetAvailableAt(int availableAt) override { _availableAt = availableAt; }

private:
    int _availableAt = 0;
};

/// An item of the player, or a stack of identical ones.
class StatefulItem {
public:
    /// Makes a single item of level 1.
    StatefulItem(std::string id, Ptr<Item> baseItem);
    StatefulItem(std::string id, Ptr<ParsedItemState> itemState, Ptr<Item> baseItem, Ptr<StatefulItem> evolution);
    void Init(Ptr<ParsedItemState> itemState, Ptr<StatefulItem> evolution);

    /// Returns the key under which identical items are stacked: "sword_03.2".
    static std::string CreateKey(std::string_view itemId, int level);

    /// The id of the stack's first item, so it changes when that item leaves the stack.
    std::string Id() const;
    std::string Key() const { return _itemState ? _itemState->GetKey() : std::string(); }
    /// Returns a copy, since the stack changes while its items are moved or sold.
    std::vector<std::string> GetIds() const;
    int Amount() const;
    bool ContainsId(std::string_view id) const;

    const Ptr<Item>& BaseItem() const { return _baseItem; }
    ItemSlot Slot() const { return _baseItem->Slot(); }
    const Ptr<ParsedItemState>& ItemState() const { return _itemState; }
    /// The element that holds the item; null for an item that is only shown.
    Ref<InventoryElement> Inventory() const { return _inventory; }
    void SetInventory(Ref<InventoryElement> inventory) { _inventory = std::move(inventory); }

    int Level() const { return _itemState->GetLevel(); }
    /// In a stack only the first item changes its level. It then leaves the stack.
    void SetLevel(int level);
    std::function<void(StatefulItem&)> OnLevelChange;

    /// The item that this one becomes; may be null.
    const Ptr<StatefulItem>& Evolution() const { return _evolution; }
    void SetEvolution(Ptr<StatefulItem> evolution) { _evolution = std::move(evolution); }
    /// Turns this object into its evolution, if it has one. For an item that an element holds, call
    /// InventoryElement::EvolveItem instead.
    void Evolve();
    /// Copies everything except the inventory.
    void CopyFrom(const StatefulItem& other);
    /// Takes one item off the stack and returns it; null when the stack doesn't contain it.
    Ptr<StatefulItem> RemoveAndCloneItem(std::string id);

    /// Returns a copy of the statistics with those of this item added. A negative level means the item's own level.
    Ptr<BattleLogic::IUnitStats> ApplyItemStats(const BattleLogic::IUnitStats& stats, int level = -1) const;

    void StartWaiting(ItemWaitingType type, int availableAt);
    void FinishWaiting();
    bool IsWaiting() const { return _waiting->IsWaiting; }
    bool IsWaitingOfType(ItemWaitingType type) const { return _waiting->Type == type; }
    const Ptr<ItemWaiting>& GetWaiting() const { return _waiting; }
    const Ptr<ItemWaiting>& Waiting() const { return _waiting; }

private:
    std::vector<std::string>* StateIds() const { return _itemState ? _itemState->GetIds() : nullptr; }

    std::string _id;
    Ptr<Item> _baseItem;
    Ptr<ParsedItemState> _itemState;
    Ref<InventoryElement> _inventory;
    Ptr<StatefulItem> _evolution;
    Ptr<ItemWaiting> _waiting = Make<ItemWaiting>();
};

}  // namespace Diza
