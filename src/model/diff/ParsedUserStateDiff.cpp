#include "model/diff/ParsedUserStateDiff.h"

#include "base/Guard.h"
#include "engine/container/SignalBus.h"
#include "foundation/json/emptyEntries.h"
#include "frame/lookups.h"
#include "model/GameModel.h"
#include "model/config/boosterTypes.h"
#include "model/diff/sectionDiffs.h"
#include "model/items/IEquipmentRarityService.h"
#include "model/signals/eventlogSignals.h"
#include "model/signals/factionSignals.h"
#include "model/signals/questSignals.h"
#include "model/state/allStateRecords.h"
#include "model/state/subscriptionTypes.h"

namespace Diza {

namespace {

template <class T>
using ById = OrderedMap<std::string, Ptr<T>>;

/// Creates the record first if the state lacks it.
template <class T>
const Ptr<T>& Present(Ptr<T>& record) {
    if (!record) record = Make<T>();
    return record;
}

template <class T>
void TakeIfGiven(T& field, const std::optional<T>& given) {
    if (given) field = *given;
}

template <class T>
void MergeByKey(ById<T>& into, const ById<T>& changes) {
    for (const auto& [id, record] : changes) into.Set(id, record);
}

/// Each changed record replaces the first one with the same id, or is appended.
template <class T>
void MergeInPlace(std::vector<Ptr<T>>& into, const std::vector<Ptr<T>>& changes, std::string T::*id) {
    for (const Ptr<T>& record : changes) {
        const auto old = std::ranges::find_if(into, [&](const Ptr<T>& kept) { return (*kept).*id == (*record).*id; });
        if (old == into.end())
            into.push_back(record);
        else
            *old = record;
    }
}

/// Overwrites the records that the state already has instead of replacing them, since other code points to them.
template <class T>
void MergeByCopy(ById<T>& into, const ById<T>& changes) {
    for (const auto& [id, record] : changes)
        if (!into.TryAdd(id, record)) *into.At(id) = *record;
}

template <class T>
void RemoveListed(std::vector<Ptr<T>>& records, const std::vector<std::string>& ids) {
    std::erase_if(records, [&](const Ptr<T>& record) { return IsListed(ids, record->id); });
}

/// Applies one diff to the state.
class DiffApplication {
public:
    DiffApplication(const ParsedUserStateDiff& diff, Ptr<ParsedUserState> state, GameModel& gameModel,
                    engine::SignalBus& signals, const IEquipmentRarityService& rarities)
        : _diff(diff),
          _state(std::move(state)),
          _gameModel(gameModel),
          _user(gameModel.User()),
          _signals(signals),
          _rarities(rarities) {}

    void Check() const {
        RefuseEmptyEntries(KindOf<ParsedUserStateDiff>(), &_diff, "diff", "regiments");  // null means no changes
        if (!_diff.regiments) return;
        for (const auto& [id, change] : *_diff.regiments)
            if (!_state->regiments.Has(id) && !(_diff.newRegiments && _diff.newRegiments->Has(id)))
                throw GameError("diff.regiments[" + id + "] is no regiment of the player");
    }

    /// Observers are told of the sections in this order.
    void Apply() {
        using State = ParsedUserState;
        Merge(&State::itemStates, "user.itemStates", _diff.itemStates, _diff.removedItemStates);
        if (_diff.regiments) ApplyRegiments(*_diff.regiments);
        if (Merge(&State::regiments, "user.regiments", _diff.newRegiments))
            _user.NotifyValueChanged("user.regiments.score", _state, &State::regiments);
        if (Merge(&State::redeemables, "user.redeemables", _diff.redeemables))
            Fire(RedeemablesUserStateUpdatedSignal{_state});
        if (_diff.resources) ApplyResources(*_diff.resources);
        if (_diff.transientState) ApplyTransientState(*_diff.transientState);
        if (_diff.world) ApplyWorld(*_diff.world);
        if (_diff.merchants) ApplyMerchants(*_diff.merchants);
        if (_diff.leaderboard) ApplyLeaderboard(_diff.leaderboard);
        if (_diff.inventory) ApplyConsumables(*_diff.inventory);
        if (_diff.inventory) ApplyRegimentUpgrades(*_diff.inventory);
        if (_diff.pendingActions && !_diff.pendingActions->empty()) ApplyPendingActions(*_diff.pendingActions);
        Replace(_state->loginRewards, "user.loginRewards", _diff.loginRewards);
        Replace(_state->expeditionData, "user.expeditionData", _diff.expeditionData);
        if (_diff.tutorialStates) ApplyTutorialStates(*_diff.tutorialStates);
        Merge(&State::bosses, "user.bosses", _diff.bosses, _diff.removedBosses);
        Merge(&State::invasions, "user.invasions", _diff.invasions, _diff.removedInvasions);
        if (_diff.subscriptions) ApplySubscriptions(*_diff.subscriptions);
        Replace(_state->dailyOffer, "user.dailyOffer", _diff.dailyOffer);
        if (_diff.shop) ApplyShop(*_diff.shop);
        if (_diff.eventLog) ApplyEventLog(*_diff.eventLog);
        if (Replace(_state->boosterData, "user.boosterData", _diff.boosterData))
            Fire(BoosterDataChangedSignal{BoosterViewType::All});
        if (_diff.allianceQuest) ApplyAllianceQuest(_diff.allianceQuest);
        if (_diff.allianceRaid) ApplyAllianceRaid(*_diff.allianceRaid);
        if (_diff.factions) ApplyFactions(_diff.factions);
        if (_diff.ingameEvents) _state->ingameEvents = _diff.ingameEvents;
        TakeIfGiven(_state->claimables, _diff.claimables);
        ReplaceWholeSections(*_state, _diff);
    }

private:
    /// Uses TryFire, since some of these signals are declared by the meta game, which isn't always loaded.
    template <class Signal>
    void Fire(const Signal& signal) {
        _signals.TryFire(signal);
    }

    template <class T>
    bool Replace(Ptr<T>& section, std::string_view keyPath, const Ptr<T>& record) {
        if (!record) return false;
        section = record;
        _user.NotifyValueChanged(keyPath, record);
        return true;
    }

    void ReplaceWholeSections(WholeSections& kept, const WholeSections& given) {
        for (const base::Field& section : base::FieldsOf<WholeSections>()) {
            const Value record = section.kind().value(section.In(&given));
            if (record.IsNone()) continue;
            section.kind().assign(section.In(&kept), section.In(&given));
            _user.NotifyValueChanged("user." + std::string(section.name), record);
        }
    }

    template <class T>
    bool Merge(ById<T> ParsedUserState::*section, std::string_view keyPath, const std::optional<ById<T>>& changes,
               const std::optional<std::vector<std::string>>& removed = {}) {
        if (!changes && !removed) return false;
        ById<T>& records = (*_state).*section;
        if (changes) MergeByKey(records, *changes);
        if (removed)
            for (const std::string& id : *removed) records.Remove(id);
        _user.NotifyValueChanged(keyPath, _state, section);
        return true;
    }

    void ApplyRegiments(const ById<ParsedRegimentDiff>& changes) {
        bool hasScoreChanged = false;
        for (const auto& [id, change] : changes)
            if (const auto regiment = _state->regiments.Get(id); regiment && change)
                hasScoreChanged |= ApplyRegiment(*regiment, *change);
        if (hasScoreChanged) _user.NotifyValueChanged("user.regiments.score", _state, &ParsedUserState::regiments);
        _user.NotifyValueChanged("user.regiments", _state, &ParsedUserState::regiments);
    }

    /// Returns whether observers of "user.regiments.score" must be told.
    bool ApplyRegiment(ParsedStatefulRegiment& regiment, const ParsedRegimentDiff& change) {
        TakeIfGiven(regiment.level, change.level);
        TakeIfGiven(regiment.xp, change.xp);
        TakeIfGiven(regiment.items, change.items);
        TakeIfGiven(regiment.availableAt, change.availableAt);
        TakeIfGiven(regiment.recoveryStartedAt, change.recoveryStartedAt);
        TakeIfGiven(regiment.recoveryPerUnit, change.recoveryPerUnit);
        TakeIfGiven(regiment.upgradeSetStates, change.upgradeSetStates);
        TakeIfGiven(regiment.onExpedition, change.onExpedition);
        TakeIfGiven(regiment.availableInRaidAt, change.availableInRaidAt);
        TakeIfGiven(regiment.lastRaidHeal, change.lastRaidHeal);
        TakeIfGiven(regiment.stackSize, change.stackSize);
        TakeIfGiven(regiment.starLevel, change.starLevel);
        if (change.starLevel) regiment.ComputeCacheAbilities(_gameModel.Config());
        if (change.stats) Present(regiment.stats)->CopyFrom(*change.stats);
        TakeIfGiven(regiment.score, change.score);
        TakeIfGiven(regiment.afterItemUpgradeScore, change.afterItemUpgradeScore);
        if (change.equipment) {
            EvaluateEquipmentRarityUpgrade(regiment, change);
            regiment.equipment = change.equipment;
        }
        const bool hasDustRisen = change.dust && *change.dust > regiment.dust;
        if (hasDustRisen) regiment.dust = *change.dust;
        return change.score || hasDustRisen;
    }

    void EvaluateEquipmentRarityUpgrade(const ParsedStatefulRegiment& regiment, const ParsedRegimentDiff& change) {
        static constexpr std::pair<Slot, Ptr<ParsedRegimentEquipmentState> ParsedRegimentEquipment::*> slots[] = {
            {Slot::Weapon, &ParsedRegimentEquipment::weapon},
            {Slot::Armor, &ParsedRegimentEquipment::armor},
            {Slot::Banner, &ParsedRegimentEquipment::banner},
        };
        if (!regiment.equipment) return;
        for (const auto& [slot, member] : slots) {
            const auto before = (*regiment.equipment).*member;
            const auto after = (*change.equipment).*member;
            if (before && after) ShowForgeRewardIfNecessary(regiment.name, slot, before->level, after->level);
        }
    }

    void ShowForgeRewardIfNecessary(const std::string& regimentId, Slot slot, int previousLevel, int newLevel) {
        if (previousLevel != newLevel && _rarities.RarityHasChanged(previousLevel, newLevel))
            Fire(ShowForgeRewardSignal{regimentId, slot});
    }

    void ApplyResources(const ById<ParsedResource>& changes) {
        const bool areTheFirst = _state->resources.IsEmpty();
        for (const auto& [id, resource] : changes) {
            Ptr<ParsedResource>& kept = _state->resources[id];
            if (kept && kept->stock == resource->stock) continue;
            kept = resource;
            if (!areTheFirst) _user.NotifyValueChanged("user.resources." + id, resource);
        }
        _user.NotifyValueChanged("user.resources", _state, &ParsedUserState::resources);
    }

    void ApplyTransientState(const ParsedTransientStateDiff& change) {
        const auto& transient = Present(_state->transientState);
        MergeByKey(transient->shopItemValidity, change.shopItemValidity);
        MergeByKey(transient->shopItemDetails, change.shopItemDetails);
        MergeByKey(transient->lockedRegiments, change.lockedRegiments);
        for (const std::string& id : change.removedLockedRegiments) transient->lockedRegiments.Remove(id);
        MergeByKey(transient->lockedRegimentItems, change.lockedRegimentItems);
        if (change.pvseMetaData) transient->pvseMetaData = change.pvseMetaData;
        if (change.bosses) {
            if (transient->bosses.IsEmpty()) transient->bosses = *change.bosses;  // kept for the whole session
            _user.NotifyValueChanged("user.transientState.bosses", transient, &ParsedTransientState::bosses);
        }
        _user.NotifyValueChanged("user.transientState", transient);
    }

    void ApplyWorld(const ParsedWorldDiff& change) {
        const auto& world = Present(_state->world);
        if (change.nextProvinces) {
            world->nextProvinces = *change.nextProvinces;
            _user.NotifyValueChanged("user.world.nextProvinces", world, &ParsedWorldConfig::nextProvinces);
        }
        Replace(world->pvseBattleMode, "user.world.pvseBattleMode", change.pvseBattleMode);
        if (change.shires) ParsedUserStateDiff::UpdateShires(_gameModel, *change.shires);
        if (change.strongholdDetails) {
            MergeByKey(world->strongholdDetails, *change.strongholdDetails);
            _user.NotifyValueChanged("user.world.strongholdDetails", world, &ParsedWorldConfig::strongholdDetails);
        }
        if (change.missionTypeMetaData) {
            MergeByKey(world->missionTypeMetaData, *change.missionTypeMetaData);
            _user.NotifyValueChanged("user.world.missionTypeMetaData", world, &ParsedWorldConfig::missionTypeMetaData);
        }
        _user.NotifyValueChanged("user.world", world);
    }

    void ApplyMerchants(const ById<ParsedMerchant>& merchants) {
        for (const auto& [id, merchant] : merchants) Replace(_state->merchants[id], "user." + id, merchant);
    }

    /// Only the seasons of an existing global leaderboard are updated, not its current season.
    void ApplyLeaderboard(const Ptr<ParsedLeaderboard>& change) {
        Ptr<ParsedLeaderboard>& leaderboard = _state->leaderboard;
        if (!leaderboard)
            leaderboard = change;
        else if (!leaderboard->global)
            leaderboard->global = change->global;
        else if (change->global)
            MergeByKey(leaderboard->global->seasons, change->global->seasons);
        _user.NotifyValueChanged("user.leaderboard", leaderboard);
    }

    void ApplyConsumables(const ParsedInventoryDiff& change) {
        if (!change.consumables && !change.removedConsumables) return;
        const auto& inventory = Present(_state->inventory);
        if (change.consumables) {
            for (const auto& consumable : *change.consumables) {
                if (const auto kept = FirstWith(inventory->consumables, &ParsedConsumableInventory::id, consumable->id))
                    kept->amount = consumable->amount;
                else
                    inventory->consumables.push_back(consumable);
            }
        }
        if (change.removedConsumables) RemoveListed(inventory->consumables, *change.removedConsumables);
        _user.NotifyValueChanged("user.inventory.consumables", inventory, &ParsedInventory::consumables);
    }

    void ApplyRegimentUpgrades(const ParsedInventoryDiff& change) {
        if (!change.regimentUpgrades && !change.removedRegimentUpgrades) return;
        if (change.regimentUpgrades) {
            for (const auto& upgrade : *change.regimentUpgrades) {
                if (const auto kept = _user.GetUpgradeInventory(upgrade->id))
                    kept->amount = upgrade->amount;
                else
                    _user.AddUpgrade(upgrade);
            }
        }
        if (change.removedRegimentUpgrades)
            for (const std::string& id : *change.removedRegimentUpgrades) _user.RemoveUpgrade(id);
        _user.NotifyValueChanged("user.inventory.regimentUpgrades", Present(_state->inventory),
                                 &ParsedInventory::regimentUpgrades);
    }

    void ApplyPendingActions(const std::vector<Ptr<ParsedPendingAction>>& actions) {
        MergeInPlace(_state->pendingActions, actions, &ParsedPendingAction::uuid);
        _user.NotifyValueChanged("user.pendingActions", _state, &ParsedUserState::pendingActions);
    }

    void ApplyTutorialStates(const ById<ParsedTutorialState>& tutorials) {
        MergeByCopy(_state->tutorialStates, tutorials);
        _user.NotifyValueChanged("user.tutorialStates", _state, &ParsedUserState::tutorialStates);
    }

    void ApplySubscriptions(const ById<ParsedSubscription>& subscriptions) {
        MergeByCopy(_state->subscriptions, subscriptions);
        Fire(SubscriptionUserStateUpdatedSignal{_state->subscriptions});
        _user.NotifyValueChanged("user.subscriptions", _state, &ParsedUserState::subscriptions);
    }

    void ApplyShop(const ParsedShopStateDiff& change) {
        ShopModel& shop = *Present(_state->shop);
        RemoveListed(shop.products, change.removedProducts);
        if (!change.newVouchersValues.IsEmpty()) shop.vouchers = change.newVouchersValues;
        MergeInPlace(shop.products, change.newProductValues, &ParsedShopProduct::id);
    }

    void ApplyEventLog(const std::vector<Ptr<ParsedEventlogItem>>& items) {
        _state->eventLog = items;
        _user.NotifyValueChanged("user.eventLog", _state, &ParsedUserState::eventLog);
        Fire(EventlogUserStateUpdatedSignal{items});
    }

    void ApplyAllianceQuest(const Ptr<ParsedAllianceQuestData>& data) {
        AllianceQuestProgressSignal progress;
        if (const auto old = std::exchange(_state->allianceQuest, data)) {
            for (const auto& before : old->quests) {
                const auto after = FirstWith(data->quests, &ParsedAllianceQuestDynamicData::slotId, before->slotId);
                if (after && after->progress > before->progress) progress.ChangedQuests.push_back(after);
            }
        }
        Fire(AllianceQuestRefreshedSignal{});
        if (!progress.ChangedQuests.empty()) Fire(progress);
    }

    void ApplyAllianceRaid(const ParsedStateAllianceRaid& change) {
        ParsedStateAllianceRaid& raid = *Present(_state->allianceRaid);
        if (change.mission) raid.mission = change.mission;
        if (change.unlockedRaidAllianceId) raid.unlockedRaidAllianceId = change.unlockedRaidAllianceId;
        if (change.unlockedRaidUuid) raid.unlockedRaidUuid = change.unlockedRaidUuid;
        if (change.canCollectReward) raid.canCollectReward = change.canCollectReward;
    }

    void ApplyFactions(const Ptr<ParsedStateFactions>& factions) {
        const auto old = std::exchange(_state->factions, factions);
        if (!old || old->activeFactionIndex != factions->activeFactionIndex) Fire(ActiveFactionChangedSignal{});
    }

    const ParsedUserStateDiff& _diff;
    Ptr<ParsedUserState> _state;
    GameModel& _gameModel;
    UserModel& _user;
    engine::SignalBus& _signals;
    const IEquipmentRarityService& _rarities;
};

}  // namespace

std::vector<std::string> ParsedUserStateDiff::TokenIds() const {
    return redeemables ? redeemables->Keys() : std::vector<std::string>();
}

void ParsedUserStateDiff::applyToUserState(const Ptr<ParsedUserState>& userState, GameModel& gameModel,
                                           engine::SignalBus& signals, const IEquipmentRarityService& rarities) const {
    DiffApplication application(*this, userState, gameModel, signals, rarities);
    application.Check();
    gameModel.User().StartAtomicChange();
    const Scope atomicChange([&] { gameModel.User().EndAtomicChange(); });
    application.Apply();
}

void ParsedUserStateDiff::UpdateShires(GameModel& gameModel, const std::vector<Ptr<ParsedPlayableShire>>& shires) {
    const auto world = Present(gameModel.User().State()->world);
    MergeInPlace(world->shires, shires, &ParsedPlayableShire::id);
    gameModel.User().NotifyValueChanged("user.world.shires", world, &ParsedWorldConfig::shires);
}

}  // namespace Diza
