#include "ui/presenters/items/ItemPresenter.h"
#include "foundation/StringUtils.h"
#include "frame/lookups.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/economy/ISupplyController.h"
#include "meta/forge/ItemFusionController.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/presenters/matching.h"
#include "model/items/StatefulItem.h"
#include "model/registries/GameConfig.h"
#include "rules/definitions/HashedUnitStats.h"
#include "rules/definitions/UnitStats.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/stats/StatPresenter.h"
#include "ui/presenters/time/WaitingTimePresenter.h"

namespace Diza {

ItemPresenter::ItemPresenter(Ptr<StatefulItem> item, ItemFusionController& itemFusionController,
                             ISupplyController& supplyController, GameConfig& gameConfig, IViewPresenter& viewPresenter)
    : _item(std::move(item)),
      _presenterSource(viewPresenter.PresenterSource()),
      _itemFusionController(itemFusionController),
      _supplyController(supplyController),
      _gameConfig(gameConfig),
      _sellPrice(itemFusionController.CalculateDestroyCraft(*_item)) {}

std::string ItemPresenter::Id() const { return _item->Id(); }

std::string ItemPresenter::IconName() const { return NamingConventions::Assets::ItemIcon(*_item->BaseItem()); }

bool ItemPresenter::IsMatched(const Ptr<IMatchable>& another) const {
    return MatchesBy(*this, another, &ItemPresenter::Id);
}

std::string ItemPresenter::BaseId() const { return _item->BaseItem()->Id(); }

bool ItemPresenter::ContainsId(const std::string& id) const { return _item->ContainsId(id); }

int ItemPresenter::Amount() const { return _item->Amount(); }

std::vector<std::string> ItemPresenter::Ids() const { return _item->GetIds(); }

Ptr<ISlotPresenter> ItemPresenter::Slots() const { return Make<SlotPresenter>(ToSlot(_item->Slot())); }

std::string ItemPresenter::ItemGroup() const { return _item->BaseItem()->ItemGroup(); }

std::string ItemPresenter::LocalizedName() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::ItemTitle(BaseId()));
}

std::string ItemPresenter::LocalizedDescription() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::ItemDescription(BaseId()));
}

int ItemPresenter::Level() const { return _item->Level(); }

std::string ItemPresenter::Rarity() const { return _item->BaseItem()->Rarity(); }

int ItemPresenter::RarityLevel() const { return _gameConfig.ItemConfig()->GetRarityLevel(Rarity()); }

CostPresenters ItemPresenter::SellRewards() const {
    return _presenterSource->GetCosts({{_itemFusionController.ResourceForUpgrading(), _sellPrice}});
}

void ItemPresenter::UpdateItemPriceAfterForgingIsFinished() {
    _sellPrice = _presenterSource->GetItemSellAmount(*_item);
}

Ptr<IWaitingTimePresenter> ItemPresenter::CurrentForging() const {
    const auto fusion = FirstWith(_itemFusionController.GetItemsCurrentlyFusing(), &ItemState::StatefulItemID, Id());
    if (!fusion) return nullptr;
    const auto cost =
        Make<CostPresenter>(_supplyController.GetHCType(), _itemFusionController.CalculateCostForInstantFinish(*_item));
    return Make<WaitingTimePresenter>(fusion->CreatedAt, fusion->AvailableAt, cost,
                                      _itemFusionController.CanInstantUpgrade(*_item));
}

int ItemPresenter::EndTime() const {
    const auto forging = CurrentForging();
    return forging ? forging->EndTime() : 0;
}

StatPresenters ItemPresenter::AffectedStatsAt(int level) const {
    using Stat = BattleLogic::NewAffectedStats;
    const BattleLogic::HashedUnitStats stats(*_item->ApplyItemStats(BattleLogic::UnitStats(), level));
    StatPresenters rows;
    for (const Stat stat : {Stat::Attack, Stat::CriticalHitChance, Stat::CriticalHitBonusDamage, Stat::Defense,
                            Stat::Resist, Stat::LightningJumpChance})
        if (const double value = stats.GetStat(stat); value != 0)
            rows.push_back(_presenterSource->GetStat(stat, static_cast<float>(value)));
    if (stats.LightningHitBonusDamageMin() > 0 && stats.LightningHitBonusDamageMax() > 0)
        rows.push_back(StringStatPresenter::LightningRange(stats.LightningHitBonusDamageMin(),
                                                           stats.LightningHitBonusDamageMax()));
    return rows;
}

StatPresenters ItemPresenter::AffectedStatsAfterFusing() const {
    return AffectedStatsAt(_presenterSource->HasItemReachedMaxLevel(*_item) ? Level() : Level() + 1);
}

bool ItemPresenter::HasLightning() const {
    return AnyOf(AffectedStats(), [](const IStatPresenter& row) {
        return row.Type() == StatType::LightningJumpChance && row.Value() > 0;
    });
}

CostPresenters ItemPresenter::ForgingCosts() const {
    const ItemFusionInformation step = _presenterSource->GetFusionInformationForItem(*_item);
    if (step.ResourceTypeNeeded.empty()) return {};
    return _presenterSource->GetCosts({{step.ResourceTypeNeeded, step.GoldNeeded}});
}

CostPresenters ItemPresenter::MissingResources() const { return _presenterSource->MissingResources(ForgingCosts()); }

bool ItemPresenter::IsForgingAffordable() const { return _presenterSource->CanAfford(ForgingCosts(), false); }

bool ItemPresenter::IsForgingAffordableWithHC() const { return _presenterSource->CanAfford(ForgingCosts(), true); }

Ptr<IValidityPresenter> ItemPresenter::ForgingValidity() const {
    return Make<ItemUpgradeValidityPresenter>(_presenterSource->GetForgeValidity(*_item));
}

int ItemPresenter::ForgingDuration() const { return _presenterSource->GetFusionInformationForItem(*_item).TimeNeeded; }

bool ItemPresenter::IsUpgrading() const { return _item->IsWaiting(); }

std::vector<Ptr<IRegimentPresenter>> ItemPresenter::RegimentsAbleToEquip() const {
    return _presenterSource->GetRegimentsAbleToEquip(*_item);
}

bool ItemPresenter::CanBeEquippedByRegimentLevel(int regimentLevel) const {
    return _presenterSource->CanEquipRarity(Rarity(), regimentLevel);
}

int ItemPresenter::GetRequiredRegimentLevel() const {
    return _presenterSource->GetRequiredRegimentLevelForRarity(Rarity());
}

Ptr<IRegimentPresenter> ItemPresenter::GetEquippedBy() const {
    return _presenterSource->GetRegimentEquippingItem(*this);
}

bool ItemPresenter::IsImprovement() const { return _presenterSource->IsItemAnImprovement(*this); }

bool ItemPresenter::IsImprovementComparedTo(const Ptr<IItemPresenter>& comparedItem) const {
    return _presenterSource->IsItemAnImprovementComparedTo(*this, *comparedItem);
}

void ItemPresenter::ListenForgingValidity(IItemForgingValidityObserver& observer) {
    _presenterSource->RegisterSupplyChange(*this);
    _forgingValidityObservers.Add(observer);
}

void ItemPresenter::UnlistenForgingValidity(IItemForgingValidityObserver& observer) {
    _forgingValidityObservers.Remove(observer);
    if (_forgingValidityObservers.Count() == 0 && _presenterSource) _presenterSource->UnregisterSupplyChange(*this);
}

void ItemPresenter::OnSupplyChanged(int) {
    _forgingValidityObservers.Notify(&IItemForgingValidityObserver::OnItemForgingValidityChanged,
                                     Ptr<IItemPresenter>(PtrTo(this)));
}

}  // namespace Diza
