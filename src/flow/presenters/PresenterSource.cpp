#include "flow/presenters/PresenterSource.h"
#include "features/army/abilities/AbilityPresenter.h"
#include "features/shop/items/ShopController.h"
#include "foundation/logging/DebugLog.h"
#include "frame/lookups.h"
#include "meta/economy/ISupplyController.h"
#include "meta/economy/ResourceController.h"
#include "meta/economy/resourceTypes.h"
#include "meta/forge/ItemFusionController.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/presenters/UserResourcePresenter.h"
#include "meta/recovery/IRegimentsRecoveryService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/items/EquipmentItemFactory.h"
#include "model/items/IEquipmentService.h"
#include "model/items/ItemsController.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/RegimentsController.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/registries/AbilitiesController.h"
#include "model/registries/GameConfig.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ShopModel.h"
#include "model/stats/UnitStats.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "rules/definitions/HashedUnitStats.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/parsers/BattleConfigJsonParser.h"
#include "rules/definitions/parsers/ParsedAbilityDefinitions.h"
#include "ui/presenters/items/ForgeStatusObserver.h"
#include "ui/presenters/items/ItemPresenter.h"
#include "ui/presenters/regiments/RegimentCollection.h"
#include "ui/presenters/regiments/RegimentComperator.h"
#include "ui/presenters/rewards/RewardUpgradePresenter.h"
#include "ui/presenters/shop/ShopItemPresenter.h"
#include "ui/presenters/stats/RarityPresenter.h"
#include "ui/presenters/stats/StatPresenter.h"
#include "ui/presenters/stats/StatsPresenter.h"
#include "ui/presenters/upgrades/RegimentUpgradeSetPresenter.h"

namespace Diza {
namespace {

struct AffectedStatRow {
    BattleLogic::NewAffectedStats stat;
    StatType type;
    bool isPercentage;
};

// Statistics that are not listed are shown as resistance.
constexpr AffectedStatRow AffectedStatRows[] = {
    {BattleLogic::NewAffectedStats::HP, StatType::Hitpoints, false},
    {BattleLogic::NewAffectedStats::Movement, StatType::MovementRange, false},
    {BattleLogic::NewAffectedStats::Range, StatType::AttackRange, false},
    {BattleLogic::NewAffectedStats::Defense, StatType::Armor, false},
    {BattleLogic::NewAffectedStats::DamageMin, StatType::MinAttackPower, false},
    {BattleLogic::NewAffectedStats::DamageMax, StatType::MaxAttackPower, false},
    {BattleLogic::NewAffectedStats::DeprecatedCriticalMultiplier, StatType::CriticalMultiplier, true},
    {BattleLogic::NewAffectedStats::Attack, StatType::AttackRating, false},
    {BattleLogic::NewAffectedStats::CriticalHitBonusDamage, StatType::CriticalBonus, false},
    {BattleLogic::NewAffectedStats::CriticalHitChance, StatType::CriticalChance, true},
    {BattleLogic::NewAffectedStats::DecimateBonus, StatType::Decimate, true},
    {BattleLogic::NewAffectedStats::LightningJumpChance, StatType::LightningJumpChance, true},
};

}  // namespace

PresenterSource::PresenterSource(RegimentsController& regimentsController, AbilitiesController& abilities,
                                 ItemsController& items, ItemFusionController& fusions,
                                 ResourceController& resourceController, RegimentUpgradesController& upgrades,
                                 ISupplyController& supplyController, GameModel& gameModel,
                                 IRegimentsModel& regimentsModel, GameConfig& gameConfig,
                                 ShopController& shopController, IEquipmentService& equipment,
                                 const MasterAssetSettings& settings, MetaService<IRegimentsRecoveryService> recovery,
                                 const ItemPresenter::Factory& itemPresenterFactory)
    : _abilities(abilities),
      _items(items),
      _fusions(fusions),
      _resourceController(resourceController),
      _upgrades(upgrades),
      _supplyController(supplyController),
      _gameModel(gameModel),
      _regimentsModel(regimentsModel),
      _gameConfig(gameConfig),
      _shopController(shopController),
      _equipment(equipment),
      _settings(settings),
      _recovery(recovery),
      _itemPresenterFactory(itemPresenterFactory) {
    regimentsController.OnPurchasedRegiment.Add(this, &PresenterSource::OnRegimentPurchase);
    _upgrades.OnUpgradeApplied.Add(this, &PresenterSource::HandleOnUpgradeApplied);
    _upgrades.OnSetClaimed.Add(this, &PresenterSource::HandleOnSetClaimed);
    _upgrades.OnUpgradeDestroyed.Add(this, &PresenterSource::OnDestroyUpgradeConfirmed);
}

// Regiments

RegimentPresenters PresenterSource::PresentRegiments(const std::vector<Ptr<StatefulRegiment>>& regiments) const {
    RegimentPresenters presenters;
    for (const auto& regiment : regiments)
        if (auto presenter = _regimentsModel.GetRegimentPresenter(regiment->id))
            presenters.push_back(std::move(presenter));
    return presenters;
}

RegimentPresenters PresenterSource::GetPlayerOwnedRegiments(bool sort) {
    RegimentPresenters regiments = PresentRegiments(_regimentsModel.GetPlayerRegiments());
    if (sort) RegimentComperator::Sort(regiments);
    return regiments;
}

RegimentPresenters PresenterSource::GetLockedRegiments() {
    return PresentRegiments(_regimentsModel.GetLockedRegiments());
}

RegimentPresenters PresenterSource::GetAllRegiments() {
    RegimentPresenters regiments = GetPlayerOwnedRegiments(false);
    std::ranges::move(GetLockedRegiments(), std::back_inserter(regiments));
    RegimentComperator::Sort(regiments);
    return regiments;
}

Ptr<IRegimentCollection> PresenterSource::GetRegimentCollection() { return Make<RegimentCollection>(*this); }

Ptr<IRecoveringWaitingTimePresenter> PresenterSource::GetRecoveryTimeForRegiment(const IRegimentPresenter& regiment) {
    const auto own = _regimentsModel.GetPlayerRegiment(regiment.Id());
    if (!own) return nullptr;
    return Make<RecoveringWaitingTimePresenter>(
        own->RecoveryStartedAt(), own->FullyRecoveredAt(),
        GetCost(_supplyController.GetHCType(), _recovery->GetRegimentRecoveryCost(*own)),
        _recovery->CanAffordRegimentRecovery(*own));
}

Ptr<IRecoveringWaitingTimePresenter> PresenterSource::GetRecoveryAll() {
    return Make<RecoveringWaitingTimePresenter>(
        0, 1, GetCost(_supplyController.GetHCType(), _recovery->GetAllRegimentsRecoveryCost()),
        _recovery->CanAffordRecoveryOfAllRegiments());
}

Ptr<IAbilityPresenter> PresenterSource::PresentAbility(const std::string& id, bool locked) const {
    const auto ability = _abilities.GetAbility(id);
    return ability
               ? Make<AbilityPresenter>(ability->Id(), _gameModel.Config().ConfigFile()->battleconfig->AbilitiesConfig,
                                        locked, _settings)
               : nullptr;
}

Ptr<IAbilityPresenter> PresenterSource::GetRegimentAbility(const std::string& regimentId,
                                                           const std::string& abilityId) {
    const auto regiment = _regimentsModel.GetPlayerRegiment(regimentId);
    const bool hasAbility =
        regiment && (IsListed(regiment->abilities, abilityId) || regiment->defaultAbility == abilityId);
    return PresentAbility(abilityId, !hasAbility);
}

int PresenterSource::CalculateSkullRating(double enemyArmyScoreDevidedByOwnArmyScore) {
    // The limits are floats: as doubles, a ratio of exactly 1.2 would stay below the limit 1.2.
    const auto ratio = static_cast<float>(enemyArmyScoreDevidedByOwnArmyScore);
    const auto& limits = _gameConfig.ChallengeDifficultyLimits();
    return 1 + static_cast<int>(std::ranges::find_if(limits, [ratio](float limit) { return limit > ratio; }) -
                                limits.begin());
}

// Statistics

Ptr<IStatPresenter> PresenterSource::GetStat(BattleLogic::NewAffectedStats affectedStats, float value) {
    const auto row = std::ranges::find(AffectedStatRows, affectedStats, &AffectedStatRow::stat);
    return row != std::end(AffectedStatRows) ? GetStat(row->type, value, row->isPercentage)
                                             : GetStat(StatType::Resistance, value, false);
}

Ptr<IStatPresenter> PresenterSource::GetStat(StatType type, float value, bool isPercentage) {
    return Make<StatPresenter>(type, value, isPercentage);
}

Ptr<IStatsPresenter> PresenterSource::PresentStats(const std::string& regimentId, const Ptr<StatefulItem>& candidate,
                                                   ItemSlot forgedSlot) const {
    const auto regiment = _regimentsModel.GetPlayerRegiment(regimentId);
    if (!regiment) throw GameError("no statistics for \"" + regimentId + "\": the player has no such regiment");
    auto items = regiment->Items();
    if (candidate) items.Set(candidate->Slot(), candidate);
    Ptr<const BattleLogic::IUnitStats> stats = regiment->Stats()->ToNewStats();
    if (_regimentsModel.IsRegimentUnlocked(regimentId))
        for (const Slot slot : EquipmentSlots)
            stats = _equipment.GetItem(regimentId, slot, _equipment.GetCurrentEquipment(regimentId, slot)->level)
                        ->Apply(stats);
    for (const auto& [slot, item] : items)
        stats = item->ApplyItemStats(*stats, slot == forgedSlot ? item->Level() + 1 : item->Level());
    return Make<StatsPresenter>(*stats, *_regimentsModel.GetRegimentPresenter(regimentId));
}

Ptr<IStatsPresenter> PresenterSource::GetStatsForRegimentWithItem(const std::string& regimentId,
                                                                  const std::string& itemId) {
    return PresentStats(regimentId, _items.GetStatefulItem(itemId), ItemSlot::None);
}

Ptr<IStatsPresenter> PresenterSource::GetStatsForRegimentWithForgingItem(const std::string& regimentId,
                                                                         const std::string& itemId) {
    return PresentStats(regimentId, nullptr, _items.GetStatefulItem(itemId)->Slot());
}

// Items

Ptr<IItemPresenter> PresenterSource::GetItem(const Ptr<StatefulItem>& item) const {
    return item ? _itemPresenterFactory.Create(item) : nullptr;
}

ItemPresenters PresenterSource::PresentItems(const std::vector<Ptr<StatefulItem>>& items) const {
    ItemPresenters presenters;
    for (const auto& item : items) presenters.push_back(GetItem(item));
    return presenters;
}

ItemPresenters PresenterSource::GetItems() { return PresentItems(_items.InventoryItems()); }

ItemPresenters PresenterSource::GetAllEquippedItems() { return PresentItems(_items.EquippedItems()); }

Ptr<IItemPresenter> PresenterSource::GetItem(const std::string& id) {
    const auto item = _items.GetStatefulItem(id);
    if (!item) DebugLog::SilentError("Cannot find item with id {0}", id);
    return GetItem(item);
}

Ptr<IItemPresenter> PresenterSource::GetRewardItem(const std::string& id) {
    return GetItem(_items.GetStatefulItemFromReward(id));
}

ItemPresenters PresenterSource::GetItemsForRegimentOnSlot(const std::string& id, Slot slot) {
    return _regimentsModel.GetPlayerRegiment(id) ? PresentItems(_items.EquippableItems(id, ToItemSlot(slot)))
                                                 : ItemPresenters();
}

ItemPresenters PresenterSource::GetEquippableItemsForRegimentOnSlot(const std::string& id, Slot slot) {
    ItemPresenters items = GetItemsForRegimentOnSlot(id, slot);
    std::erase_if(items, [&](const auto& item) {
        return !item->CanBeEquippedByRegimentLevel(_regimentsModel.GetPlayerRegiment(id)->Level());
    });
    return items;
}

bool PresenterSource::IsItemAnImprovement(const IItemPresenter& item) {
    if (const auto spare = _items.GetInventoryItem(item.Id())) return _items.ItemIsBetterInSomeRegiment(*spare);
    if (_items.GetStatefulItem(item.Id())) return false;  // A regiment wears the item.
    return _items.ItemIsBetterInSomeRegiment(StatefulItem(item.Id(), _items.GetItem(item.BaseId())));
}

bool PresenterSource::IsItemAnImprovementComparedTo(const IItemPresenter& item, const IItemPresenter& comparedItem) {
    return _items.GetInventoryItem(item.Id()) && _items.IsItemBetterThanItem(item.Id(), comparedItem.Id());
}

RegimentPresenters PresenterSource::GetRegimentsAbleToEquip(const StatefulItem& item) {
    return PresentRegiments(_items.GetRegimentsAbleToEquip(item));
}

Ptr<IRegimentPresenter> PresenterSource::GetRegimentEquippingItem(const IItemPresenter& itemPresenter) {
    for (const auto& regiment : GetAllRegiments())
        if (FirstWith(regiment->Items(), &IItemPresenter::Id, itemPresenter.Id())) return regiment;
    return nullptr;
}

bool PresenterSource::CanEquipRarity(const std::string& rarity, int starLevel) {
    return _items.CanEquipRarity(rarity, starLevel);
}

int PresenterSource::GetRequiredRegimentLevelForRarity(const std::string& rarity) {
    return _items.GetRequiredStarLevelForRarity(rarity);
}

RarityPresenters PresenterSource::UsableItemRaritiesForStarLevel(int level) {
    return RarityPresenter::Of(_items.UsableItemRaritiesForStarLevel(level));
}

// The forge

int PresenterSource::GetItemSellAmount(const StatefulItem& item) { return _fusions.CalculateDestroyCraft(item); }

ItemFusionInformation PresenterSource::GetFusionInformationForItem(const StatefulItem& item) {
    return _fusions.GetFusionInformation(item);
}

ItemUpgradeRequirementCheck PresenterSource::GetForgeValidity(const StatefulItem& item) {
    return _fusions.CanUpgradeItem(item);
}

bool PresenterSource::HasItemReachedMaxLevel(const StatefulItem& item) { return _fusions.CheckMaxLevelReached(item); }

bool PresenterSource::IsAnyItemUpgrading() { return _fusions.IsAnyItemUpgrading(); }

Ptr<IItemPresenter> PresenterSource::GetFusingItem() {
    return IsAnyItemUpgrading() ? GetItem(_fusions.GetItemsCurrentlyFusing().front()->StatefulItemID) : nullptr;
}

Ptr<IForgeStatusPresenter> PresenterSource::GetForgeStatusObserver() {
    if (!_forgeStatusObserver) _forgeStatusObserver = Make<ForgeStatusObserver>(*this);
    return _forgeStatusObserver;
}

// Training cards

Ptr<IUpgradePresenter> PresenterSource::GetUpgrade(const std::string& id) { return _inventory->GetUpgrade(id); }

Ptr<IUpgradePresenter> PresenterSource::GetRewardUpgrade(const std::string& id, int amount) {
    return Make<RewardUpgradePresenter>(*this, _gameModel, id, _resourceController, amount);
}

bool PresenterSource::HasUpgradeOfPlayer(const std::string& upgradeId) { return _upgrades.HasUpgrade(upgradeId); }

// Resources and goods

std::vector<Ptr<IUserResourcePresenter>> PresenterSource::GetPlayerResources() {
    Supplies supplies = _supplyController.GetSupplies();
    supplies.TryAdd(ResourceTypes::Dust, 0);
    std::vector<Ptr<IUserResourcePresenter>> resources;
    for (const auto& [type, amount] : supplies)
        resources.push_back(
            Make<UserResourcePresenter>(type, amount, *this, _resourceController.GetDustCostPresenter(type)));
    return resources;
}

CostPresenters PresenterSource::GetCosts(const OrderedMap<std::string, int>& cost) {
    CostPresenters costs;
    for (const auto& [type, amount] : cost) costs.push_back(GetCost(type, amount));
    return costs;
}

Ptr<ICostPresenter> PresenterSource::GetCost(const std::string& type, int amount) {
    return Make<CostPresenter>(type, amount);
}

bool PresenterSource::CanAfford(const CostPresenters& costs, bool withSubstitution) {
    int necessary = 0;
    for (const auto& cost : costs) {
        bool cannotAfford = false;
        necessary = _resourceController.GetNecessaryAmount(*cost, necessary, withSubstitution, cannotAfford);
        if (cannotAfford) return false;
    }
    return _resourceController.GetAvailableResources() >= necessary;
}

CostPresenters PresenterSource::MissingResources(const CostPresenters& costs) {
    CostPresenters missing;
    for (const auto& cost : costs) {
        if (cost->CostsZero()) continue;
        const float lacking = cost->Amount() - static_cast<float>(_resourceController.GetAvailableAmount(cost->Type()));
        if (lacking > 0) missing.push_back(GetCost(cost->Type(), RoundToInt(lacking)));
    }
    return missing;
}

bool PresenterSource::CanSubstituteResource(const std::string& type) { return _supplyController.CanInstaBuy(type); }

int PresenterSource::GetHCSubstitutionValue(const ICostPresenter& cost) const {
    return _supplyController.CalculateInstaBuyCost(cost.Type(), cost.MissingCurrencyAmount());
}

Ptr<ICostPresenter> PresenterSource::GetHCNecessaryForSubstitution(const Ptr<ICostPresenter>& cost) {
    return GetCost(_supplyController.GetHCType(), GetHCSubstitutionValue(*cost));
}

Ptr<IShopItemPresenter> PresenterSource::GetShopItem(const std::string& id) {
    const auto item = _shopController.ShopItems().Get(id);
    return item ? Make<ShopItemPresenter>(item, *this) : nullptr;
}

ShopItemPresenters PresenterSource::GetUnlockedShopItemsOfType(const std::string& type) {
    ShopItemPresenters goods;
    for (const auto& [id, item] : _shopController.ShopItems())
        if (item->Type() == type && _shopController.HasUnlockedShopItem(id))
            goods.push_back(Make<ShopItemPresenter>(item, *this));
    return goods;
}

bool PresenterSource::HasUnlockedShopItem(const IShopItemPresenter& shopItemPresenter) {
    return _shopController.HasUnlockedShopItem(shopItemPresenter.Id());
}

int PresenterSource::GetVouchersFor(const std::string& shopItemId) {
    const auto shop = _gameModel.User().State()->shop;
    const auto voucher = shop ? shop->vouchers.Get(shopItemId) : nullptr;
    return voucher ? voucher->amount : 0;
}

// Hints for badges

bool PresenterSource::HasItemImprovementForAnyRegiment() { return _items.InventoryHaveBetterItemForAnyRegiment(); }

bool PresenterSource::HasAffordableForgeImprovementForAnyRegiment() { return _fusions.CanUpgradeAnyEquippedItem(); }

bool PresenterSource::HasUpgradeImprovementForAnyRegiment() {
    return AnyOf(GetPlayerOwnedRegiments(false), &IRegimentPresenter::IsUpgradeImprovementAvailable);
}

bool PresenterSource::HasClaimableUpgradeSetBonusForAnyRegiment() {
    return AnyOf(GetPlayerOwnedRegiments(false), &IRegimentPresenter::IsClaimableUpgradeSetAvailable);
}

bool PresenterSource::CanPromoteAnyRegiment() {
    return AnyOf(GetPlayerOwnedRegiments(false), &IRegimentPresenter::IsPromotionAvailableAndAffordable);
}

bool PresenterSource::CanUnlockAnyRegiment() {
    return AnyOf(GetLockedRegiments(), [](const IRegimentPresenter& regiment) {
        const auto shopItem = regiment.ShopItem();
        return shopItem && shopItem->Affordable();
    });
}

// Observers

void PresenterSource::RegisterSupplyChange(ISupplyChangeObserver& observer) {
    _resourceController.RegisterSupplyChange(observer);
}

void PresenterSource::UnregisterSupplyChange(ISupplyChangeObserver& observer) {
    _resourceController.UnregisterSupplyChange(observer);
}

void PresenterSource::RegisterResourceChange(IUserResourcePresenter& userResource) {
    _resourceController.RegisterResourceChange(userResource);
}

void PresenterSource::UnregisterResourceChange(IUserResourcePresenter& userResource) {
    _resourceController.UnregisterResourceChange(userResource);
}

void PresenterSource::UnregisterAll() {
    _resourceController.UnregisterAll();
    _upgradingObservers.Clear();
    _regimentPurchaseObservers.Clear();
    _upgradeDestroyObservers.Clear();
    _reloadObservers.Clear();
    _consumablePopupClosedObservers.Clear();
    _forgeStatusObserver = nullptr;
    _ticker.Clear();
}

void PresenterSource::TriggerResourceGranted(const std::string& resource, std::optional<Vec3> origin) {
    _resourceController.TriggerResourceGranted(resource, origin);
}

void PresenterSource::OnUpgradeStart(const std::string& regimentId,
                                     const Ptr<StatefulRegimentUpgradeSetItem>& upgrade) {
    _upgradingObservers.Notify(&IRegimentUpgradeObserver::UpgradeStarted,
                               _regimentsModel.GetRegimentPresenter(regimentId),
                               Make<RegimentUpgradeSetItemPresenter>(upgrade, *this));
}

void PresenterSource::OnUpgradeFinished(const std::string& regimentId,
                                        const Ptr<StatefulRegimentUpgradeSetItem>& upgrade) {
    _upgradingObservers.Notify(&IRegimentUpgradeObserver::UpgradeFinished,
                               _regimentsModel.GetRegimentPresenter(regimentId),
                               Make<RegimentUpgradeSetItemPresenter>(upgrade, *this));
}

void PresenterSource::OnUpgradeApplied(const std::string& regimentId) {
    _upgradingObservers.Notify(&IRegimentUpgradeObserver::UpgradeApplied,
                               _regimentsModel.GetRegimentPresenter(regimentId));
}

void PresenterSource::HandleOnUpgradeApplied(const std::string& regimentId, const std::string&,
                                             const std::string& setId, int setIndex) {
    const auto set = _regimentsModel.GetPlayerRegiment(regimentId)->UpgradeSetStates().Get(setId);
    const auto place =
        set ? FirstWith(set->Upgrades, &StatefulRegimentUpgradeSetItem::Id, std::to_string(setIndex)) : nullptr;
    if (!place) return OnUpgradeApplied(regimentId);
    place->State = UpgradeSetItemState::Finished;
    _upgradingObservers.Notify(&IRegimentUpgradeObserver::UpgradeFinishedAndApplied,
                               _regimentsModel.GetRegimentPresenter(regimentId),
                               Make<RegimentUpgradeSetItemPresenter>(place, *this));
}

void PresenterSource::OnConsumablePopupClosed(const Ptr<IRegimentPresenter>& regiment, bool didRegimentLevelUp) {
    _consumablePopupClosedObservers.Notify(&IConsumablePopupClosedObserver::OnConsumablePopupClosed, regiment,
                                           didRegimentLevelUp);
}

}  // namespace Diza
