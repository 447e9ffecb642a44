#pragma once
#include "assets/references/AssetReference.h"
#include "meta/presenters/observers.h"
#include "meta/presenters/traits.h"
#include "model/items/Slot.h"
#include "model/regiments/IRegimentScoreAndLevel.h"
#include "rules/definitions/IUnitDefinition.h"

namespace Diza {

class IAbilityPresenter;
class IDecimatePresenter;
class IRecoveringWaitingTimePresenter;
class IRegimentUpgradeSetPresenter;
class IStarPromotionPresenter;
class IStatsPresenter;

enum class RegimentState { Active, Recovering, Locked, KnownRegimentPlaceholder, UnknownRegimentPlaceholder };
ENUM_NAMES(RegimentState, Active, Recovering, Locked, KnownRegimentPlaceholder, UnknownRegimentPlaceholder)

/// The name, description and class name of a regiment, as text keys.
class ISimpleRegimentPresenter {
public:
    virtual ~ISimpleRegimentPresenter() = default;
    virtual std::string Name() const = 0;
    virtual std::string Description() const = 0;
    virtual std::string ClassName() const = 0;
};

/// A regiment as every screen reads it, in and out of battle. Lists and stat sheets are rebuilt at each call.
/// Presenters that know only some of this derive from EmptyRegimentPresenter.
class IRegimentPresenter : public ISimpleRegimentPresenter,
                           public IRegimentScoreAndLevel,
                           public IRegimentPurchaseObserver,
                           public IRegimentUpgradeObserver,
                           public IIdIconEndTime {
public:
    // Looks and words

    virtual BattleLogic::MovementType MovementType() const = 0;
    /// A text key.
    virtual std::string Narrative() const = 0;
    virtual std::string PortraitIcon() const = 0;
    virtual AssetReference PortraitAtlasPath() const = 0;
    virtual AssetReference PortraitAtlasPathGrey() const = 0;
    virtual AssetReference RegimentAtlasPath() const = 0;
    /// A text key.
    virtual std::string SpeciesName() const = 0;
    virtual std::string BorderIcon() const = 0;
    virtual std::string BorderRarity() const = 0;
    virtual std::string BorderSpriteForLevel(int level) const = 0;
    virtual std::string BorderRarityForLevel(int level) const = 0;
    virtual std::string ClassIcon() const = 0;
    /// "Physical" or "Magical".
    virtual std::string DamageType() const = 0;
    virtual std::string SpeciesClassHash() const = 0;
    virtual int SortId() const = 0;

    // Soldiers and whereabouts

    virtual int CurrentStackSize() const = 0;
    virtual int RecoveredStackSize() const = 0;
    virtual bool IsRecovering() const = 0;
    virtual Ptr<IRecoveringWaitingTimePresenter> CurrentRecovery() const = 0;
    virtual bool IsItemForging() const = 0;
    virtual bool OnExpedition() const = 0;
    /// In Unix seconds.
    virtual int64_t AvailableInRaidAt() const = 0;
    virtual RegimentState State() const = 0;
    virtual bool IsUnlocked() const = 0;
    /// The shop item that unlocks the regiment; may be null.
    virtual Ptr<IShopItemPresenter> ShopItem() const = 0;

    // Rank and stars

    virtual std::string RankName() const = 0;
    virtual std::string LocalizedRankNameForLevel(int level) const = 0;
    virtual bool HasRank(int rank) const = 0;
    virtual bool HasNextRank() const = 0;
    virtual int CurrentXP() const = 0;
    /// The experience at which the next rank is reached.
    virtual int MaxLevelXP() const = 0;
    virtual int MaxLevelXPFor(int level) const = 0;
    virtual float LevelProgress() const = 0;
    virtual std::string XPProgressString() const = 0;
    virtual int StarLevel() const = 0;
    virtual bool HasNextStarLevel() const = 0;
    virtual std::vector<Ptr<IStarPromotionPresenter>> StarLevelConfigs() const = 0;
    /// Returns null for a star that the regiment can't reach.
    virtual Ptr<IStarPromotionPresenter> GetStarConfig(int starLevel) const = 0;
    virtual Ptr<IStarPromotionPresenter> CurrentStarConfig() const = 0;
    virtual Ptr<IStarPromotionPresenter> NextStarConfig() const = 0;

    // Stats, items and abilities

    virtual std::vector<Ptr<IRegimentUpgradeSetPresenter>> UpgradeSets() const = 0;
    virtual std::vector<Ptr<IDecimatePresenter>> DecimateTargets() const = 0;
    virtual std::string DecimateTargetsCSV() const = 0;
    virtual std::vector<Ptr<IItemPresenter>> Items() const = 0;
    virtual std::vector<Ptr<IAbilityPresenter>> Abilities() const = 0;
    virtual Ptr<IAbilityPresenter> DefaultAbility() const = 0;
    virtual Ptr<IStatsPresenter> Stats() const = 0;
    virtual Ptr<IStatsPresenter> CompareStatsWithItem(const Ptr<IItemPresenter>& item) const = 0;
    virtual Ptr<IStatsPresenter> CompareStatsAfterFusing(const Ptr<IItemPresenter>& item) const = 0;

    // Hints for badges

    virtual bool IsItemImprovementAvailable() const = 0;
    virtual bool IsItemImprovementAvailable(Slot slot) const = 0;
    virtual bool IsClaimableUpgradeSetAvailable() const = 0;
    virtual bool IsUpgradeImprovementAvailable() const = 0;
    virtual bool IsUpgradeImprovementAvailableFromAmount(int amount) const = 0;
    virtual bool IsPromotionAvailableAndAffordable() const = 0;
    virtual bool IsUnlockableAndAffordable() const = 0;

    // Observers

    virtual void ListenUpgrade(IRegimentUpgradeObserver& observer) = 0;
    virtual void UnlistenUpgrade(IRegimentUpgradeObserver& observer) = 0;
    virtual void ListenPromotion(IRegimentPromotionObserver& observer) = 0;
    virtual void UnlistenPromotion(IRegimentPromotionObserver& observer) = 0;
    virtual void RegisterAsPurchaseObserver(IRegimentPurchaseObserver& observer) = 0;
    virtual void UnregisterAsPurchaseObserver(IRegimentPurchaseObserver& observer) = 0;
    virtual void RegisterAsEquipObserver(IItemEquipObserver& observer) = 0;
    virtual void UnregisterAsEquipObserver(IItemEquipObserver& observer) = 0;

    /// Whether both present the very same regiment.
    virtual bool Equals(const Ptr<IRegimentPresenter>& other) const = 0;
};

using RegimentPresenters = std::vector<Ptr<IRegimentPresenter>>;

/// The regiment that the player last selected in the army's screens.
class ISelectedRegimentPresenter {
public:
    virtual ~ISelectedRegimentPresenter() = default;
    /// Returns null when the regiment no longer exists.
    virtual Ptr<IRegimentPresenter> RegimentPresenter() const = 0;
};

}  // namespace Diza
