#include "ui/presenters/regiments/RegimentPresenter.h"
#include "engine/container/SignalBus.h"
#include "foundation/StringUtils.h"
#include "frame/lookups.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "model/items/itemSignals.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/RegimentTemplate.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/regiments/regimentSignals.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/ItemPresenter.h"
#include "ui/presenters/regiments/regimentArt.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/stats/DecimatePresenter.h"
#include "ui/presenters/stats/StatsPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/presenters/upgrades/RegimentUpgradeSetPresenter.h"
#include "ui/presenters/upgrades/StarPromotionPresenter.h"

namespace Diza {

RegimentPresenter::RegimentPresenter(Ptr<StatefulRegiment> regiment, Ptr<RegimentTemplate> regimentTemplate,
                                     IViewPresenter& viewPresenter, IRegimentsModel& regiments,
                                     engine::SignalBus& signals, const ItemPresenter::Factory& itemPresenters)
    : _viewPresenter(viewPresenter),
      _presenterSource(_viewPresenter.PresenterSource()),
      _regiments(regiments),
      _signals(signals),
      _itemPresenters(itemPresenters),
      _regiment(std::move(regiment)),
      _isPlayers(_regiments.GetPlayerRegiment(_regiment->id) == _regiment),
      _template(std::move(regimentTemplate)) {}

/// Each load of the player's state replaces the objects of his regiments.
StatefulRegiment& RegimentPresenter::Live() const {
    if (_isPlayers)
        if (auto current = _regiments.GetPlayerRegiment(_regiment->id)) _regiment = std::move(current);
    return *_regiment;
}

bool RegimentPresenter::Equals(const Ptr<IRegimentPresenter>& other) const {
    const auto presenter = other.As<RegimentPresenter>();
    return presenter && &presenter->Live() == &Live();
}

// Looks and words

std::string RegimentPresenter::Id() const { return _regiment->id; }

std::string RegimentPresenter::Name() const { return Live().I18nTitle(); }

std::string RegimentPresenter::Description() const { return Live().I18nDesc(); }

std::string RegimentPresenter::ClassName() const {
    return NamingConventions::Localization::UnitTypePlural(Live().Class());
}

std::string RegimentPresenter::Narrative() const { return NamingConventions::Localization::RegimentNarrative(Id()); }

std::string RegimentPresenter::SpeciesName() const {
    return NamingConventions::Localization::SpeciesTitle(Live().Species());
}

BattleLogic::MovementType RegimentPresenter::MovementType() const {
    return Live().movementType == "Walking" ? BattleLogic::MovementType::Walking : BattleLogic::MovementType::Flying;
}

std::string RegimentPresenter::DamageType() const { return std::string(NameOf(Live().AttackType())); }

std::string RegimentPresenter::PortraitIcon() const {
    return ParsedRegimentExtensions::PortraitFileName(Live(), false);
}

AssetReference RegimentPresenter::PortraitAtlasPath() const { return PortraitAtlasOf(Live().Species()); }

AssetReference RegimentPresenter::PortraitAtlasPathGrey() const { return GreyPortraitAtlasOf(Live().Species()); }

AssetReference RegimentPresenter::RegimentAtlasPath() const {
    return RegimentAtlasOf(Live().Species(), Live().unitType, Live().artHeadId);
}

std::string RegimentPresenter::BorderSpriteForLevel(int level) const { return _template->ArtFrameIdForLevel(level); }

std::string RegimentPresenter::BorderRarityForLevel(int level) const {
    return _template->ArtFrameRarityForLevel(level);
}

std::string RegimentPresenter::ClassIcon() const {
    return NamingConventions::Assets::ClassIcon(Live().Class(), Live().AttackType());
}

std::string RegimentPresenter::SpeciesClassHash() const {
    return NamingConventions::Assets::SpeciesClassHashRaw(static_cast<int>(Live().Class()), Live().species);
}

int RegimentPresenter::SortId() const { return Live().SortId(); }

// Soldiers and whereabouts

int RegimentPresenter::CurrentStackSize() const { return Live().StackSize(); }

int RegimentPresenter::RecoveredStackSize() const { return Live().FullStackSize(); }

bool RegimentPresenter::IsRecovering() const { return Live().IsRecovering(); }

Ptr<IRecoveringWaitingTimePresenter> RegimentPresenter::CurrentRecovery() const {
    return _presenterSource->GetRecoveryTimeForRegiment(*this);
}

int RegimentPresenter::EndTime() const {
    const auto recovery = CurrentRecovery();
    return recovery ? recovery->EndTime() : 0;
}

bool RegimentPresenter::IsItemForging() const { return Live().IsItemWaiting(); }

bool RegimentPresenter::OnExpedition() const { return Live().OnExpedition(); }

int64_t RegimentPresenter::AvailableInRaidAt() const { return Live().AvailableInRaidAt(); }

RegimentState RegimentPresenter::CheckRegimentState() const {
    return IsRecovering() ? RegimentState::Recovering : RegimentState::Active;
}

Ptr<IShopItemPresenter> RegimentPresenter::ShopItem() const {
    return Live().ShopItemId().empty() ? nullptr : _presenterSource->GetShopItem(Live().ShopItemId());
}

// Rank and stars

double RegimentPresenter::RegimentScore() const { return Live().RegimentScore(); }

int RegimentPresenter::Level() const { return Live().Level(); }

std::string RegimentPresenter::RankName() const {
    return NamingConventions::Localization::LocalizedRegimentRankAsNumber(Level());
}

std::string RegimentPresenter::LocalizedRankNameForLevel(int level) const {
    return HasRank(level) ? NamingConventions::Localization::LocalizedRegimentRankAsNumber(level)
                          : NamingConventions::Localization::LocalizedRegimentMaxRankReached(Name());
}

bool RegimentPresenter::HasRank(int rank) const { return _template->HasLevel(rank); }

int RegimentPresenter::CurrentXP() const { return Live().CurrentXP(); }

int RegimentPresenter::MaxLevelXPFor(int level) const {
    return _template->XpForLevel(HasRank(level) ? level : level - 1);
}

float RegimentPresenter::LevelProgress() const {
    const int reached = MaxLevelXPFor(Level());
    const int span = MaxLevelXP() - reached;
    return span == 0 ? 1 : static_cast<float>(CurrentXP() - reached) / static_cast<float>(span);
}

std::string RegimentPresenter::XPProgressString() const {
    return StringUtils::FormatRegimentXpForProgressBar(CurrentXP(), MaxLevelXP(), HasNextRank());
}

int RegimentPresenter::StarLevel() const { return Live().StarLevel(); }

bool RegimentPresenter::HasNextStarLevel() const { return StarLevel() < std::ssize(Live().Promotions()) - 1; }

std::vector<Ptr<IStarPromotionPresenter>> RegimentPresenter::StarLevelConfigs() const {
    std::vector<Ptr<IStarPromotionPresenter>> stars;
    for (const auto& promotion : Live().Promotions())
        if (promotion) stars.push_back(Make<StarPromotionPresenter>(*_presenterSource, Id(), promotion));
    return stars;
}

Ptr<IStarPromotionPresenter> RegimentPresenter::GetStarConfig(int starLevel) const {
    if (starLevel < 0 || starLevel >= std::ssize(Live().Promotions())) return nullptr;
    return Make<StarPromotionPresenter>(*_presenterSource, Id(), Live().Promotions()[starLevel]);
}

// Stats, items and abilities

std::vector<Ptr<IRegimentUpgradeSetPresenter>> RegimentPresenter::UpgradeSets() const {
    const auto& sets = Live().UpgradeSetStates();
    if (!std::ranges::equal(_upgradeSetsCache, sets,
                            [](const auto& presenter, const auto& set) { return presenter->Presents(set.second); })) {
        _upgradeSetsCache.clear();
        for (const auto& [id, set] : sets)
            _upgradeSetsCache.push_back(Make<RegimentUpgradeSetPresenter>(set, *_presenterSource));
    }
    return {_upgradeSetsCache.begin(), _upgradeSetsCache.end()};
}

std::vector<Ptr<IDecimatePresenter>> RegimentPresenter::DecimateTargets() const {
    return DecimatePresenter::TargetsOf(Live().unitType);
}

std::string RegimentPresenter::DecimateTargetsCSV() const { return DecimatePresenter::NamesOfTargets(Live().unitType); }

ItemPresenters RegimentPresenter::Items() const {
    ItemPresenters items;
    for (const auto& [slot, item] : Live().Items()) items.push_back(_itemPresenters.Create(item));
    return items;
}

std::vector<Ptr<IAbilityPresenter>> RegimentPresenter::Abilities() const {
    std::vector<Ptr<IAbilityPresenter>> abilities;
    for (const std::string& abilityId : Live().possibleAbilities)
        if (auto ability = _presenterSource->GetRegimentAbility(Id(), abilityId))
            abilities.push_back(std::move(ability));
    return abilities;
}

Ptr<IAbilityPresenter> RegimentPresenter::DefaultAbility() const {
    return _presenterSource->GetRegimentAbility(Id(), Live().defaultAbility);
}

Ptr<IStatsPresenter> RegimentPresenter::Stats() const { return _presenterSource->GetRegimentStats(Id()); }

Ptr<IStatsPresenter> RegimentPresenter::CompareStatsWithItem(const Ptr<IItemPresenter>& item) const {
    return Make<ComparedStatsPresenter>(*Stats(), *_presenterSource->GetStatsForRegimentWithItem(Id(), item->Id()));
}

Ptr<IStatsPresenter> RegimentPresenter::CompareStatsAfterFusing(const Ptr<IItemPresenter>& item) const {
    if (item->ForgingValidity()->MaxLevelReached()) return Stats();
    return Make<ComparedStatsPresenter>(*Stats(),
                                        *_presenterSource->GetStatsForRegimentWithForgingItem(Id(), item->Id()));
}

// Hints for badges

bool RegimentPresenter::IsItemImprovementAvailable() const {
    return IsItemImprovementAvailable(Slot::Weapon) || IsItemImprovementAvailable(Slot::Armor) ||
           IsItemImprovementAvailable(Slot::Banner);
}

bool RegimentPresenter::IsItemImprovementAvailable(Slot slot) const {
    const ItemPresenters candidates = _presenterSource->GetEquippableItemsForRegimentOnSlot(Id(), slot);
    if (candidates.empty()) return false;
    const auto equipped = FirstWith(
        Items(), [](const IItemPresenter& item) { return item.Slots()->Slot(); }, slot);
    return !equipped ||
           AnyOf(candidates, [&](const IItemPresenter& item) { return item.IsImprovementComparedTo(equipped); });
}

bool RegimentPresenter::IsClaimableUpgradeSetAvailable() const {
    return AnyOf(UpgradeSets(), &IRegimentUpgradeSetPresenter::IsClaimable);
}

bool RegimentPresenter::IsUpgradeImprovementAvailable() const {
    return IsClaimableUpgradeSetAvailable() ||
           AnyOf(UpgradeSets(), &IRegimentUpgradeSetPresenter::HasAvailableUpgrades);
}

bool RegimentPresenter::IsUpgradeImprovementAvailableFromAmount(int amount) const {
    if (IsClaimableUpgradeSetAvailable()) return true;
    return AnyOf(UpgradeSets(), [amount](const auto& set) { return set.HasAvailableUpgradesFromAmount(amount); }) &&
           IsUpgradeImprovementAvailable();
}

bool RegimentPresenter::IsPromotionAvailableAndAffordable() const {
    const auto next = NextStarConfig();
    return next && next->Affordable();
}

bool RegimentPresenter::IsUnlockableAndAffordable() const {
    const auto shopItem = State() == RegimentState::Locked ? ShopItem() : nullptr;
    return shopItem && shopItem->AffordableWithHC();
}

// Observers

void RegimentPresenter::ListenUpgrade(IRegimentUpgradeObserver& observer) {
    _upgradeObservers.Add(observer);
    _presenterSource->RegisterUpgrading(*this);
}

void RegimentPresenter::UnlistenUpgrade(IRegimentUpgradeObserver& observer) {
    _upgradeObservers.Remove(observer);
    if (_upgradeObservers.Count() == 0 && _presenterSource) _presenterSource->UnregisterUpgrading(*this);
}

void RegimentPresenter::ListenPromotion(IRegimentPromotionObserver& observer) {
    _promotionObservers.Add(observer);
    if (!_promotions.IsActive())
        _promotions = _signals.Subscribe<RegimentPromotedSignal>(this, &RegimentPresenter::OnRegimentPromoted);
}

void RegimentPresenter::UnlistenPromotion(IRegimentPromotionObserver& observer) {
    _promotionObservers.Remove(observer);
    if (_promotionObservers.Count() == 0) _promotions.End();
}

void RegimentPresenter::RegisterAsPurchaseObserver(IRegimentPurchaseObserver& observer) {
    _purchaseObservers.Add(observer);
    _presenterSource->RegisterRegimentPurchase(*this);
}

void RegimentPresenter::UnregisterAsPurchaseObserver(IRegimentPurchaseObserver& observer) {
    _purchaseObservers.Remove(observer);
    if (_purchaseObservers.Count() == 0 && _presenterSource) _presenterSource->UnregisterRegimentPurchase(*this);
}

void RegimentPresenter::RegisterAsEquipObserver(IItemEquipObserver& observer) {
    _itemEquipObservers.Add(observer);
    if (!_equippedItems.IsActive())
        _equippedItems = _signals.Subscribe<ItemEquippedSignal>(this, &RegimentPresenter::OnItemEquipped);
}

void RegimentPresenter::UnregisterAsEquipObserver(IItemEquipObserver& observer) {
    _itemEquipObservers.Remove(observer);
    if (_itemEquipObservers.Count() == 0) _equippedItems.End();
}

void RegimentPresenter::UpgradeStarted(const Ptr<IRegimentPresenter>& regiment,
                                       const Ptr<IRegimentUpgradeSetItemPresenter>& upgrade) {
    if (regiment->Id() == Id()) _upgradeObservers.Notify(&IRegimentUpgradeObserver::UpgradeStarted, regiment, upgrade);
}

void RegimentPresenter::UpgradeFinished(const Ptr<IRegimentPresenter>& regiment,
                                        const Ptr<IRegimentUpgradeSetItemPresenter>& upgrade) {
    if (regiment->Id() == Id()) _upgradeObservers.Notify(&IRegimentUpgradeObserver::UpgradeFinished, regiment, upgrade);
}

void RegimentPresenter::UpgradeApplied(const Ptr<IRegimentPresenter>& regiment) {
    _upgradeObservers.Notify(&IRegimentUpgradeObserver::UpgradeApplied, regiment);
}

void RegimentPresenter::OnRegimentPurchase(const std::string& regimentId) {
    _purchaseObservers.Notify(&IRegimentPurchaseObserver::OnRegimentPurchase, regimentId);
}

void RegimentPresenter::OnRegimentPromoted(const RegimentPromotedSignal& signal) {
    if (signal.RegimentId == Id())
        _promotionObservers.Notify(&IRegimentPromotionObserver::PromotionFinished,
                                   Ptr<IRegimentPresenter>(PtrTo(this)));
}

void DecoratedLockedRegimentPresenter::OnRegimentPurchase(const std::string& regimentId) {
    _isPurchased = true;
    RegimentPresenter::OnRegimentPurchase(regimentId);
}

RegimentState DecoratedLockedRegimentPresenter::CheckRegimentState() const {
    if (!_isPurchased) return RegimentState::Locked;
    const auto next = NextStarConfig();
    const auto cost = next ? next->PromotionCost() : nullptr;
    if (cost && !cost->CostsZero() && _viewPresenter.GetPlayerResource(cost->Type())->Amount() < cost->Amount())
        return RegimentState::Locked;
    return RegimentPresenter::CheckRegimentState();
}

}  // namespace Diza
