#pragma once
#include "base/OrderedMap.h"
#include "base/numbers.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/regiments/LevelProgress.h"

namespace Diza {

class IRegimentsModel;
class IUserResourcePresenter;
class IViewPresenter;
struct ParsedVorgauntLevelConfig;

/// How many shards a regiment has for its next star, or for being unlocked. All fields are empty when there is nothing
/// to pay.
struct ShardProgress {
    std::string text;
    float progress = 0;  // above 1 when the player has more shards than needed
    float levelCost = 0;
    Ptr<IUserResourcePresenter> resource;
    bool affordable = false;
};

/// Calculates the experience of regiments, and holds small rules that many screens share. A regiment's rank never
/// exceeds the player's level.
class RegimentHelper {
public:
    /// The amount of each kind; empty when all that the player has is not enough.
    template <class T>
    using Bag = std::optional<OrderedMap<Ptr<T>, int>>;

    /// Returns 1 before the login.
    static int GetVorgauntLevelImpl();
    /// Returns 23 while the configuration has no value.
    static int GetMaxVorgauntLevelImpl();
    static inline std::function<int()> GetVorgauntLevel = GetVorgauntLevelImpl;
    static inline std::function<int()> GetMaxVorgauntLevel = GetMaxVorgauntLevelImpl;
    /// Returns null for an unknown level.
    static Ptr<ParsedVorgauntLevelConfig> GetVorgauntLevelConfig(int level);

    /// Whether the regiment can't gain experience at the moment.
    static bool MaxXpReached(const IRegimentPresenter& regiment);
    static bool IsAnyRegimentAtMaxLevel(const IRegimentsModel& army);
    static Ptr<IRegimentPresenter> GetFirstRegimentAtMaxXP(IViewPresenter& army);
    /// Returns the experience that exceeds this rank. A result below 1 means that nothing is lost.
    static int GetLostXpForRank(int rank, const IRegimentPresenter& regiment, int amount);
    static int GetMaxLostXpFromPotion(const IRegimentPresenter& regiment, int amount) {
        return GetLostXpForRank(GetVorgauntLevel(), regiment, amount);
    }
    /// Returns how the XP bar would fill, with one step for each level. The result may exceed the player's level.
    static std::vector<LevelProgress> QueryConsumeWith(const IRegimentPresenter& regiment, int xpToAdd);

    /// Returns the potions that reach this much experience with the smallest excess. With equal excess, larger potions
    /// are preferred.
    template <std::derived_from<IEffectConsumable> T>
    static Bag<T> PutPotionsInBag(const std::vector<Ptr<T>>& kinds, int xpNeeded) {
        const auto counts = CountPotions({kinds.begin(), kinds.end()}, xpNeeded);
        if (!counts) return std::nullopt;
        OrderedMap<Ptr<T>, int> bag;
        for (const auto& [kind, count] : *counts) bag.Set(kinds[kind], count);
        return bag;
    }
    /// Returns the potions that take the regiment beyond this rank.
    static Bag<IConsumablePresenter> GetNeededConsumablesToRank(int rank, const ConsumablePresenters& kinds,
                                                                const IRegimentPresenter& regiment);

    /// Sorts by strength, then by rank, both descending.
    template <class T>
    static std::vector<Ptr<T>> SortRegiments(std::vector<Ptr<T>> regiments) {
        StableSort(regiments, [](const Ptr<T>& a, const Ptr<T>& b) {
            return std::pair(a->RegimentScore(), a->Level()) > std::pair(b->RegimentScore(), b->Level());
        });
        return regiments;
    }

    static ShardProgress GetShardProgress(const IRegimentPresenter& regiment);
    static bool IsShard(std::string_view resourceId) { return resourceId.find(ShardSuffix) != resourceId.npos; }
    /// Returns any other id unchanged.
    static std::string GetRegimentIdFromShardId(std::string_view shardId) {
        return std::string(shardId.substr(0, shardId.rfind(ShardSuffix)));
    }

private:
    static constexpr std::string_view ShardSuffix = "_token";

    /// The keys of the result are indices into `kinds`.
    static std::optional<OrderedMap<size_t, int>> CountPotions(const std::vector<Ptr<IEffectConsumable>>& kinds,
                                                               int xpNeeded);
};

}  // namespace Diza
