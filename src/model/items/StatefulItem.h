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
    /// Unix seconds.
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
    /// One item of level 1.
    StatefulItem(std::string id, Ptr<Item> baseItem);
    StatefulItem(std::string id, Ptr<ParsedItemState> itemState, Ptr<Item> baseItem, Ptr<StatefulItem> evolution);
    void Init(Ptr<ParsedItemState> itemState, Ptr<StatefulItem> evolution);

    /// Identical items stack under one key: "sword_03.2".
    static std::string CreateKey(std::string_view itemId, int level);

    /// That of the first item of the stack, so it changes when that one leaves.
    std::string Id() const;
    std::string Key() const { return _itemState ? _itemState->GetKey() : std::string(); }
    /// A copy: the stack changes while its items are moved or sold.
    std::vector<std::string> GetIds() const;
    int Amount() const;
    bool ContainsId(std::string_view id) const;

    const Ptr<Item>& BaseItem() const { return _baseItem; }
    ItemSlot Slot() const { return _baseItem->Slot(); }
    const Ptr<ParsedItemState>& ItemState() const { return _itemState; }
    /// The element that holds it; none for an item that is only shown.
    Ref<InventoryElement> Inventory() const { return _inventory; }
    void SetInventory(Ref<InventoryElement> inventory) { _inventory = std::move(inventory); }

    int Level() const { return _itemState->GetLevel(); }
    /// Of a stack only the first item changes its level, and leaves the stack.
    void SetLevel(int level);
    std::function<void(StatefulItem&)> OnLevelChange;

    /// The item that this one becomes; may be none.
    const Ptr<StatefulItem>& Evolution() const { return _evolution; }
    void SetEvolution(Ptr<StatefulItem> evolution) { _evolution = std::move(evolution); }
    /// Turns this object into its evolution; without one it stays as it is. For an item that an element holds, call
    /// InventoryElement::EvolveItem.
    void Evolve();
    /// All but the inventory.
    void CopyFrom(const StatefulItem& other);
    /// Takes one item off the stack; none when the stack doesn't have it.
    Ptr<StatefulItem> RemoveAndCloneItem(std::string id);

    /// A copy of the statistics with this item added. A negative level means the item's own.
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
