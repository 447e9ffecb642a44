#pragma once
#include "model/regiments/IRegiment3DPresenter.h"
#include "model/regiments/IRegimentScoreAndLevel.h"
#include "model/regiments/Regiment.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/stats/UnitStats.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"

namespace Diza {

class StatefulItem;

/// A regiment of a player: its definition joined with its state. Times are Unix seconds.
class StatefulRegiment final : public Regiment, public IRegimentScoreAndLevel, public IRegiment3DPresenter {
public:
    /// The values that change as a regiment grows.
    struct Progress {
        int xp = 0;
        int level = 0;
        int starLevel = 0;
        std::vector<std::string> abilities;
        Ptr<UnitStats> stats;
        int headID = 1;
        int stackSize = 0;
        int timeToRecoverOneUnit = 0;
        float singleSoldierScore = 1;
        std::vector<Ptr<StatefulRegimentUpgradeSet>> allUpgradeSets;
        OrderedMap<std::string, Ptr<ParsedRegimentUpgradeSet>> upgradeSetStates;
        std::string shopItem;
        int sortId = 0;
        std::vector<Ptr<ParsedStarLevel>> promotions;
    };

    StatefulRegiment() = default;
    StatefulRegiment(const Regiment& definition, const ParsedStatefulRegiment& record, ::Diza::UnitType type,
                     Progress progress);
    /// Applies the progress, and leaves the regiment at full strength and without items.
    void FinishUpgrade(Progress progress);

    std::string ID() const override { return id; }
    BattleLogic::SpecieTypes Species() const override { return Regiment::Species(); }
    ::Diza::UnitType UnitType() const override { return unitType; }
    ::Diza::UnitType Class() const { return unitType; }
    int ArtHeadID() const override { return artHeadId; }
    BattleLogic::DamageType AttackType() const override { return Regiment::AttackType(); }
    const std::string& ShopItemId() const { return shopItemId; }
    int SortId() const { return sortId; }

    int Level() const override { return _level; }
    void SetLevel(int level) { _level = level; }
    int CurrentXP() const { return _currentXP; }
    void SetCurrentXP(int xp) { _currentXP = xp; }
    int StarLevel() const override { return _starLevel; }
    /// At the highest star level this only records a crash report.
    void IncreaseStarLevel();
    /// The promotions, indexed by the star level that they lead to. Index 0 and gaps in the configuration are null.
    const std::vector<Ptr<ParsedStarLevel>>& Promotions() const { return _promotions; }
    const Ptr<UnitStats>& Stats() const { return _stats; }
    double RegimentScore() const override { return _regimentScore; }
    double AfterItemUpgradeScore() const { return _afterItemUpgradeScore; }
    const OrderedMap<std::string, Ptr<StatefulRegimentUpgradeSet>>& UpgradeSetStates() const {
        return _upgradeSetStates;
    }

    /// The number of soldiers that can fight now. They return one by one while the regiment recovers.
    int StackSize() const;
    int FullStackSize() const { return _fullStackSize; }
    void SetFullStackSize(int size) { _fullStackSize = size; }
    void AddUnitsToStackSize(int amount);

    bool IsRecovering() const;
    /// In seconds.
    float GetRemainingRecoveryTime() const;
    void FinishRecovery() { _fullyRecoveredAt = 0; }
    int RecoveryStartedAt() const { return _recoveryStartedAt; }
    void SetRecoveryStartedAt(int time) { _recoveryStartedAt = time; }
    /// Seconds to heal one soldier.
    int RecoveryTimePerStack() const { return _recoveryTimePerStack; }
    void SetRecoveryTimePerStack(int seconds) { _recoveryTimePerStack = seconds; }
    int FullyRecoveredAt() const { return _fullyRecoveredAt; }
    void SetFullyRecoveredAt(int time) { _fullyRecoveredAt = time; }

    const OrderedMap<ItemSlot, Ptr<StatefulItem>>& Items() const { return _items; }
    /// Equips the item in place of the one in its slot.
    void Equip(Ptr<StatefulItem> item);
    void Unequip(ItemSlot slot) { _items.Remove(slot); }
    bool IsItemEquipped(const StatefulItem& item) const;
    bool IsSlotFilled(ItemSlot slot) const { return _items.Has(slot); }
    Ptr<StatefulItem> GetItemInSlot(ItemSlot slot) const { return _items.Get(slot); }
    bool IsItemWaiting() const { return static_cast<bool>(GetWaitingItem()); }
    Ptr<StatefulItem> GetWaitingItem() const;

    /// The regiment's own weapon, armour and banner; may be null.
    const Ptr<ParsedRegimentEquipment>& Equipment() const { return _equipment; }
    void SetEquipment(Ptr<ParsedRegimentEquipment> equipment) { _equipment = std::move(equipment); }
    bool OnExpedition() const { return _onExpedition; }
    void SetOnExpedition(bool isAway) { _onExpedition = isAway; }
    int64_t AvailableInRaidAt() const { return _availableInRaidAt; }
    void SetAvailableInRaidAt(int64_t time) { _availableInRaidAt = time; }
    int Dust() const { return _dust; }
    void SetDust(int dust) { _dust = dust; }

private:
    void LoadPromotions(const std::vector<Ptr<ParsedStarLevel>>& entries);
    void LoadUpgradeSets(const Progress& progress);

    int _level = 0;
    int _currentXP = 0;
    int _starLevel = 0;
    std::vector<Ptr<ParsedStarLevel>> _promotions;
    Ptr<UnitStats> _stats;
    double _regimentScore = 0;
    double _afterItemUpgradeScore = 0;
    OrderedMap<std::string, Ptr<StatefulRegimentUpgradeSet>> _upgradeSetStates;
    int _fullStackSize = 0;
    int _recoveryStartedAt = 0;
    int _recoveryTimePerStack = 0;
    int _fullyRecoveredAt = 0;
    OrderedMap<ItemSlot, Ptr<StatefulItem>> _items;
    Ptr<ParsedRegimentEquipment> _equipment;
    bool _onExpedition = false;
    int64_t _availableInRaidAt = 0;
    int _dust = 0;
};

}  // namespace Diza
