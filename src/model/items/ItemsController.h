#pragma once
#include "engine/container/Container.h"
#include "model/items/InventoryElement.h"

namespace Diza {

class GameModel;
class GearScoreController;
class INetworkPopupSender;
class IRegimentsModel;
class StatefulRegiment;
struct ParsedConfigItem;
struct ParsedRarityConfig;
struct ParsedRegimentItems;

/// The item definitions and the player's items: who may wear what, and which is better. Lookups return null for an
/// unknown id.
class ItemsController final : public base::Object {
public:
    using ItemList = std::vector<Ptr<StatefulItem>>;
    using ItemStates = OrderedMap<std::string, Ptr<JsonParsedItemState>>;

    ItemsController(GearScoreController& gearScore, IRegimentsModel& regiments, GameModel& gameModel,
                    engine::SignalBus& signalBus, engine::Lazy<INetworkPopupSender> popupSender);

    void Clear();
    void Destroy() { Clear(); }
    /// Adds the definitions that aren't loaded yet.
    void LoadItemConfigs(const std::vector<Ptr<ParsedConfigItem>>& items);
    void LoadRegimentItemsFromConfig(const OrderedMap<std::string, Ptr<ParsedRegimentItems>>& regimentItems);
    void LoadRarityLevelRestrictionsFromConfig(const std::vector<Ptr<ParsedRarityConfig>>& rarities);
    /// Puts all items into the inventory. The regiments take theirs out when they are loaded.
    void LoadItemsFromUserState(const ItemStates& itemStates, const ItemStates& lockedItems);
    /// Moves the equipped items back to the inventory, or drops them on a full reload.
    void StoreAllItems(bool fullStateReload);

    const OrderedMap<std::string, Ptr<Item>>& Items() const { return _items; }
    /// The items that no regiment wears, stacked.
    const ItemList& InventoryItems() const { return _inventory.StateFulItemList(); }
    const ItemList& EquippedItems() const { return _equipedItems.StateFulItemList(); }
    const ItemList& LockedRegimentItems() const { return _inventoryLockedItems.StateFulItemList(); }

    /// Equips an item of the inventory at once, and tells the server.
    void EquipItem(const std::string& regimentId, const std::string& itemId);
    void UnEquipItem(const StatefulItem& item);
    /// Moves one item from the inventory to the equipped ones.
    Ptr<StatefulItem> TakeInventoryItem(const std::string& statefulItemId);
    void DestroyInventoryItem(const StatefulItem& item, const std::vector<std::string>& ids) {
        _inventory.DestroyItems(item, ids);
    }

    Ptr<Item> GetItem(std::string_view itemId) const;
    Ptr<StatefulItem> GetStatefulItem(std::string_view statefulItemId) const;
    /// Returns an item of the inventory, or one that a regiment of the player wears.
    Ptr<StatefulItem> GetUnlockedItem(std::string_view statefulItemId) const;
    Ptr<StatefulItem> GetInventoryItem(std::string_view statefulItemId) const {
        return _inventory.Find(statefulItemId);
    }
    Ptr<StatefulItem> GetEquipedItem(std::string_view statefulItemId) const {
        return _equipedItems.Find(statefulItemId);
    }
    Ptr<StatefulItem> GetLockedItem(std::string_view statefulItemId) const {
        return _inventoryLockedItems.Find(statefulItemId);
    }
    /// Makes an item of level 1 for screens to show. It belongs to nobody.
    Ptr<StatefulItem> GetStatefulItemFromReward(std::string_view itemId) const;
    Ptr<StatefulItem> CreateStatefulItem(const std::string& statefulId, const Ptr<ParsedItemState>& state) const;
    Ptr<StatefulItem> GetEvolutionItemIfDefined(const std::string& statefulId, const ParsedItemState& state) const;

    ItemEquipmentValidationResult CanRegimentEquipItem(const StatefulRegiment& regiment, const Item& item) const;
    bool CanEquipRarity(std::string_view rarity, int regimentLevel) const;
    bool CanEquipItemGroup(std::string_view regimentId, const Item& item) const;
    int GetRequiredStarLevelForRarity(std::string_view rarity) const {
        return _rarityRegimentLevelRestrictions.Get(rarity);
    }
    std::vector<std::string> UsableItemRaritiesForStarLevel(int level) const;
    /// Returns the items of the inventory that have the regiment's own group for this slot.
    ItemList EquippableItems(std::string_view regimentId, ItemSlot slot) const;
    /// Returns the ids of regiments, owned or not; empty for an item of the group "all".
    std::vector<std::string> GetUnitsAbleToEquipItem(const Item& item) const;
    std::vector<Ptr<StatefulRegiment>> GetRegimentsAbleToEquip(const StatefulItem& item) const;

    bool IsItemBetterThanItem(std::string_view itemId, std::string_view compareToId) const;
    /// Returns whether a regiment that can wear the item has a worse one, or nothing, in its slot.
    bool ItemIsBetterInSomeRegiment(const StatefulItem& item) const;
    bool InventoryHaveBetterItemForAnyRegiment() const;
    /// Returns 1 when the item scores higher than the one that the regiment wears, -1 when it scores lower, else 0.
    int CompareGearScoreToEquipped(const StatefulRegiment& regiment, const StatefulItem& item,
                                   std::string_view playerId = {}) const;
    /// Compares the item with those of the inventory that the regiment could wear instead. Returns 1 when the last one
    /// with another score scores higher, -1 when it scores lower, and 0 when there is none.
    int CompareGearScoreToInventory(const StatefulRegiment& regiment, const StatefulItem& item, bool stopAtFirstBetter,
                                    std::string_view playerId = {}) const;

    /// Called when the forge has finished an item. Level 1 means that the item has evolved.
    void UpgradeUserItemState(const std::string& statefulItemId, int newLevel);
    void LevelUpUserItemState(const std::string& statefulItemId, int newLevel);
    void EvolveUserItemState(const std::string& statefulItemId);

private:
    int GearScore(const StatefulItem& item) const;

    GearScoreController& _gearScore;
    IRegimentsModel& _regiments;
    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    engine::Lazy<INetworkPopupSender> _popupSender;
    InventoryElement _inventory{*this, true};
    InventoryElement _equipedItems{*this, false};
    InventoryElement _inventoryLockedItems{*this, false};
    OrderedMap<std::string, Ptr<Item>> _items;
    OrderedMap<std::string, Ptr<ParsedRegimentItems>> _classItemMap;  // by regiment
    OrderedMap<std::string, int> _rarityRegimentLevelRestrictions;
};

}  // namespace Diza
