/*
 * Keeps the item definitions, the rules on who may wear them, and the player's items in three
 * containers: inventory, equipped and locked. Definitions have to be loaded before the player's
 * state, because an item whose definition is unknown is logged and left out. Equipping moves an
 * entry from the inventory to the equipped items, splitting a stack where needed, and unequipping
 * moves it back. Comparisons rest on the gear score, which is computed from rarity and level on
 * each call.
 */
#include "model/items/ItemsController.h"

#include "foundation/logging/DebugLog.h"
#include "model/config/ParsedGameConfig.h"
#include "model/config/itemRecords.h"
#include "model/items/GearScoreController.h"
#include "model/items/itemSignals.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/armyRequests.h"

namespace Diza {

namespace {

// In lower case, because Item converts its group to lower case when it is loaded.
constexpr std::string_view GroupOfAll = "all";

/// Makes the item the first of its stack, since levelling and evolving change only the first one.
void BringToFront(StatefulItem& stack, const std::string& id) {
    std::vector<std::string>& ids = *stack.ItemState()->GetIds();
    // With the ids a, b, c and d, bringing c to the front gives c, a, b, d. The id must be in the
    // stack, since `place + 1` would otherwise lie past the end.
    const auto place = std::ranges::find(ids, id);
    std::rotate(ids.begin(), place, place + 1);
}

// Scores 7 and 5 give 1 - 0 = 1, 5 and 7 give 0 - 1 = -1, and equal scores give 0.
int CompareScores(int score, int other) { return (score > other) - (score < other); }

}  // namespace

ItemsController::ItemsController(GearScoreController& gearScore, IRegimentsModel& regiments, GameModel& gameModel,
                                 engine::SignalBus& signalBus, engine::Lazy<INetworkPopupSender> popupSender)
    : _gearScore(gearScore),
      _regiments(regiments),
      _gameModel(gameModel),
      _signalBus(signalBus),
      _popupSender(popupSender) {}

void ItemsController::Clear() {
    _items.Clear();
    _classItemMap.Clear();
    _rarityRegimentLevelRestrictions.Clear();
    _inventory.Clear();
    _equipedItems.Clear();
    _inventoryLockedItems.Clear();
}

void ItemsController::LoadItemConfigs(const std::vector<Ptr<ParsedConfigItem>>& items) {
    for (const auto& config : items) {
        // The first definition of an id stays in place, so existing items keep sharing it with
        // later ones.
        if (_items.Has(config->id)) continue;
        const auto item = Make<Item>();
        item->LoadFromConfig(*config);
        _items.Add(config->id, item);
    }
}

void ItemsController::LoadRegimentItemsFromConfig(
    const OrderedMap<std::string, Ptr<ParsedRegimentItems>>& regimentItems) {
    _classItemMap.Clear();
    // Regiments without a record are left out here, so code that loops over the map can
    // dereference each value.
    for (const auto& [regimentId, types] : regimentItems)
        if (types) _classItemMap.Add(regimentId, types);
}

void ItemsController::LoadRarityLevelRestrictionsFromConfig(const std::vector<Ptr<ParsedRarityConfig>>& rarities) {
    _rarityRegimentLevelRestrictions.Clear();
    for (const auto& entry : rarities) _rarityRegimentLevelRestrictions.TryAdd(entry->rarity, entry->minRegimenLevel);
}

// Doesn't touch the equipped items, which StoreAllItems empties. The signal comes last, when both
// containers are filled.
void ItemsController::LoadItemsFromUserState(const ItemStates& itemStates, const ItemStates& lockedItems) {
    _inventory.Clear();
    _inventory.CreateAll(itemStates);
    _inventoryLockedItems.Clear();
    _inventoryLockedItems.CreateAll(lockedItems);
    _signalBus.TryFire(ItemPurchasedSignal{});
}

void ItemsController::StoreAllItems(bool fullStateReload) {
    // On a full reload the items are created anew from the player's state, so putting these back
    // would serve no purpose.
    if (!fullStateReload)
        for (const auto& entry : _equipedItems.AggregatedItemList()) _inventory.Add(entry);
    _equipedItems.Clear();
}

void ItemsController::EquipItem(const std::string& regimentId, const std::string& itemId) {
    DebugLog::AddBreadcrumb("EquipItem: " + regimentId + "," + itemId);
    const auto regiment = _regiments.GetPlayerRegiment(regimentId);
    const auto item = GetInventoryItem(itemId);
    if (!regiment || !item) return;

    // The id may belong to a stack, in which case its first item is equipped, even if `itemId`
    // names another one of that stack. The copy keeps request, move and signal on the same item
    // while the stack changes.
    const std::string id = item->Id();
    // The local change below doesn't wait for the answer, and the callback only logs.
    _popupSender->SendWithDiff(Make<Network::EquipItem>(IdentityPreferences::UserId(), regiment->id, id), _gameModel,
                               [] { DebugLog::Info("Recieved server response for EquipItem"); });
    // The worn item returns to the inventory before the new one takes its slot, so it stays
    // available to other regiments.
    if (const auto worn = regiment->GetItemInSlot(item->Slot())) UnEquipItem(*worn);
    regiment->Equip(TakeInventoryItem(id));
    _signalBus.Fire(ItemEquippedSignal{id});
}

// Moves the item between the containers only; the regiment's slot is up to the caller. The item
// may merge into a stack of the inventory, so look it up again by id afterwards instead of keeping
// the old object.
void ItemsController::UnEquipItem(const StatefulItem& item) {
    if (item.Amount() == 0) return DebugLog::Error("Item '{0}' could not be unequip", item.Id());
    if (const auto entry = _equipedItems.Remove(item.Id())) _inventory.Add(entry);
}

// When the item comes from a stack, the result is a clone and not the object that GetInventoryItem
// returned before. Callers must go on with the result.
Ptr<StatefulItem> ItemsController::TakeInventoryItem(const std::string& statefulItemId) {
    const auto entry = _inventory.Remove(statefulItemId);
    if (!entry) {
        DebugLog::Error("Inventory is out of synch, '{0}' was not in the list", statefulItemId);
        return nullptr;
    }
    _equipedItems.Add(entry);
    return entry->ItemState;
}

Ptr<Item> ItemsController::GetItem(std::string_view itemId) const {
    const auto item = _items.Get(itemId);
    if (!item) DebugLog::Warning("Item Controller - access invalid item data. ID: {0}", itemId);
    return item;
}

// Searches the inventory first, then the equipped items and finally the locked ones.
Ptr<StatefulItem> ItemsController::GetStatefulItem(std::string_view statefulItemId) const {
    const auto item = GetUnlockedItem(statefulItemId);
    return item ? item : GetLockedItem(statefulItemId);
}

Ptr<StatefulItem> ItemsController::GetUnlockedItem(std::string_view statefulItemId) const {
    const auto item = GetInventoryItem(statefulItemId);
    return item ? item : GetEquipedItem(statefulItemId);
}

// These items share one fixed id and enter no container, so they can't be found again by id.
Ptr<StatefulItem> ItemsController::GetStatefulItemFromReward(std::string_view itemId) const {
    const auto definition = GetItem(itemId);
    return definition ? Make<StatefulItem>("invalidFromReward", definition) : nullptr;
}

// Calls itself through GetEvolutionItemIfDefined until a state has no evolution, which builds the
// whole chain under one id. An unknown definition further down only cuts the chain there, while
// the item itself is still created. The state must not be null.
Ptr<StatefulItem> ItemsController::CreateStatefulItem(const std::string& statefulId,
                                                      const Ptr<ParsedItemState>& state) const {
    if (const auto definition = GetItem(state->GetItemId()))
        return Make<StatefulItem>(statefulId, state, definition, GetEvolutionItemIfDefined(statefulId, *state));
    DebugLog::Error("ItemsController - Invalid item in playerState. Unknown base item: {0}", state->GetItemId());
    return nullptr;
}

Ptr<StatefulItem> ItemsController::GetEvolutionItemIfDefined(const std::string& statefulId,
                                                             const ParsedItemState& state) const {
    return state.GetEvolution() ? CreateStatefulItem(statefulId, state.GetEvolution()) : nullptr;
}

ItemEquipmentValidationResult ItemsController::CanRegimentEquipItem(const StatefulRegiment& regiment,
                                                                    const Item& item) const {
    // Both checks run even if the first one fails, so the result can show either reason or both.
    return {CanEquipItemGroup(regiment.id, item), CanEquipRarity(item.Rarity(), regiment.Level())};
}

bool ItemsController::CanEquipRarity(std::string_view rarity, int regimentLevel) const {
    // The limit is inclusive: with a lowest level of 3, a regiment of level 3 passes and one of
    // level 2 doesn't.
    if (const int* lowest = _rarityRegimentLevelRestrictions.Find(rarity)) return regimentLevel >= *lowest;
    DebugLog::Error("ItemsController.CanEquipRarityWithRegimentLevel: No rarity {0} defined.", rarity);
    return false;
}

bool ItemsController::CanEquipItemGroup(std::string_view regimentId, const Item& item) const {
    if (item.ItemGroup().empty())
        DebugLog::Warning("ItemController - Item group is empty, nobody can equip it. ID: {0} , group: {1}", item.Id(),
                          item.ItemGroup());
    // Decided before the lookup, so even a regiment without a record can wear such an item. For
    // other groups a missing record means no.
    if (item.ItemGroup() == GroupOfAll) return true;
    const auto types = _classItemMap.Get(regimentId);
    return types && ParsedRegimentItemsExtensions::CanEquipItem(*types, item);
}

std::vector<std::string> ItemsController::UsableItemRaritiesForStarLevel(int level) const {
    std::vector<std::string> rarities;
    // With lowest levels of 1, 3 and 5, level 3 yields the first two rarities.
    for (const auto& [rarity, lowest] : _rarityRegimentLevelRestrictions)
        if (lowest <= level) rarities.push_back(rarity);
    return rarities;
}

// Checks slot and group but not rarity, so the list can contain items for which the regiment's
// level is still too low.
ItemsController::ItemList ItemsController::EquippableItems(std::string_view regimentId, ItemSlot slot) const {
    ItemList items;
    if (const auto types = _classItemMap.Get(regimentId))
        for (const auto& item : InventoryItems())
            if (item->Slot() == slot && ParsedRegimentItemsExtensions::CanEquipItem(*types, *item->BaseItem()))
                items.push_back(item);
    return items;
}

std::vector<std::string> ItemsController::GetUnitsAbleToEquipItem(const Item& item) const {
    std::vector<std::string> regimentIds;
    // Empty here means that there is no restriction, but it is also the result when no regiment
    // fits. Callers have to check the group to tell the two apart.
    if (item.ItemGroup() == GroupOfAll) return regimentIds;
    for (const auto& [regimentId, types] : _classItemMap)
        if (ParsedRegimentItemsExtensions::CanEquipItem(*types, item)) regimentIds.push_back(regimentId);
    return regimentIds;
}

std::vector<Ptr<StatefulRegiment>> ItemsController::GetRegimentsAbleToEquip(const StatefulItem& item) const {
    auto regiments = _regiments.GetPlayerRegiments();
    // Works on a local copy of the list, so the model keeps all its regiments.
    std::erase_if(regiments,
                  [&](const auto& regiment) { return !CanRegimentEquipItem(*regiment, *item.BaseItem()).IsValid(); });
    return regiments;
}

int ItemsController::GearScore(const StatefulItem& item) const {
    return _gearScore.GetItemsGearScore(item.BaseItem()->Rarity(), item.Level());
}

bool ItemsController::IsItemBetterThanItem(std::string_view itemId, std::string_view compareToId) const {
    const auto item = GetStatefulItem(itemId);
    const auto other = GetStatefulItem(compareToId);
    // Strictly greater, so equal scores give false in both directions, as does an id that isn't
    // found.
    return item && other && GearScore(*item) > GearScore(*other);
}

bool ItemsController::ItemIsBetterInSomeRegiment(const StatefulItem& item) const {
    // The empty slot needs its own test, because CompareGearScoreToEquipped returns 0 for it, just
    // as for equal scores.
    return std::ranges::any_of(GetRegimentsAbleToEquip(item), [&](const auto& regiment) {
        return !regiment->IsSlotFilled(item.Slot()) || CompareGearScoreToEquipped(*regiment, item) > 0;
    });
}

bool ItemsController::InventoryHaveBetterItemForAnyRegiment() const {
    // Goes through the regiments again for each stack until one fits, so the cost grows with both
    // numbers.
    return std::ranges::any_of(InventoryItems(), [&](const auto& item) { return ItemIsBetterInSomeRegiment(*item); });
}

int ItemsController::CompareGearScoreToEquipped(const StatefulRegiment& regiment, const StatefulItem& item,
                                                std::string_view) const {
    const auto worn = regiment.GetItemInSlot(item.Slot());
    return worn ? CompareScores(GearScore(item), GearScore(*worn)) : 0;
}

int ItemsController::CompareGearScoreToInventory(const StatefulRegiment& regiment, const StatefulItem& item,
                                                 bool stopAtFirstBetter, std::string_view) const {
    const int score = GearScore(item);
    int result = 0;
    for (const auto& other : InventoryItems()) {
        if (other->Slot() != item.Slot() || !CanRegimentEquipItem(regiment, *other->BaseItem()).IsValid()) continue;
        // Equal scores leave the result as it is, so the item itself has no influence if it lies
        // in the inventory. For a score of 10 against 12 and then 8, the result goes to 1 and ends
        // at -1; with `stopAtFirstBetter` the loop ends at 1.
        if (const int order = CompareScores(GearScore(*other), score)) result = order;
        if (result > 0 && stopAtFirstBetter) break;
    }
    return result;
}

void ItemsController::UpgradeUserItemState(const std::string& statefulItemId, int newLevel) {
    if (newLevel == 1)
        EvolveUserItemState(statefulItemId);
    else
        LevelUpUserItemState(statefulItemId, newLevel);
}

void ItemsController::LevelUpUserItemState(const std::string& statefulItemId, int newLevel) {
    const auto item = GetUnlockedItem(statefulItemId);
    if (!item)
        return DebugLog::Warning(
            "The item with the ID \"{0}\" is not in the users item list and thusly can't be upgraded!", statefulItemId);
    // Comes before the reordering, so a report of a level that the item already has, or has
    // passed, changes nothing.
    if (item->Level() >= newLevel) return;
    BringToFront(*item, statefulItemId);
    item->SetLevel(newLevel);
}

void ItemsController::EvolveUserItemState(const std::string& statefulItemId) {
    const auto item = GetUnlockedItem(statefulItemId);
    if (!item)
        return DebugLog::Warning(
            "The item with the ID \"{0}\" is not in the users item list and thus can't be evolved!", statefulItemId);
    BringToFront(*item, statefulItemId);
    // Goes through the container that holds the item, inventory or equipped, because the item is
    // taken out and filed again there. Add has set that container.
    item->Inventory()->EvolveItem(*item);
}

}  // namespace Diza
