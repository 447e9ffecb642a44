#pragma once
#include "base/OrderedMap.h"
#include "base/numbers.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/regiments/LevelProgress.h"

namespace Diza {

class IUserResourcePresenter;
struct ParsedVorgauntLevelConfig;

/// How near a regiment is to its next star, or to being unlocked. All empty where there is nothing to pay.
struct ShardProgress {
    std::string text;
    float progress = 0;  // above 1 with more shards than needed
    float levelCost = 0;
    Ptr<IUserResourcePresenter> resource;
    bool affordable = false;
};

/// The arithmetic of regiments' experience, and small rules that many screens share. A regiment never ranks above the
/// player's level.
class RegimentHelper {
public:
    /// How many of each kind; none when all that the player has is too little.
    template <class T>
    using Bag = std::optional<OrderedMap<Ptr<T>, int>>;

    /// 1 before the login.
    static int GetVorgauntLevelImpl();
    /// 23 while the configuration doesn't say.
    static int GetMaxVorgauntLevelImpl();
    static inline std::function<int()> GetVorgauntLevel = GetVorgauntLevelImpl;
    static inline std::function<int()> GetMaxVorgauntLevel = GetMaxVorgauntLevelImpl;
    /// None for an unknown level.
    static Ptr<ParsedVorgauntLevelConfig> GetVorgauntLevelConfig(int level);

    /// Whether the regiment can gain no more experience for now.
    static bool MaxXpReached(const IRegimentPresenter& regiment);
    static bool IsAnyRegimentAtMaxLevel();
    static Ptr<IRegimentPresenter> GetFirstRegimentAtMaxXP();
    /// What would not fit into this rank; below 1 nothing is lost.
    static int GetLostXpForRank(int rank, const IRegimentPresenter& regiment, int amount);
    static int GetMaxLostXpFromPotion(const IRegimentPresenter& regiment, int amount) {
        return GetLostXpForRank(GetVorgauntLevel(), regiment, amount);
    }
    /// How the XP bar would fill, one step for each level. It may run past the player's level.
    static std::vector<LevelProgress> QueryConsumeWith(const IRegimentPresenter& regiment, int xpToAdd);

    /// The potions that reach this much experience with the least to spare; large ones win a tie.
    template <std::derived_from<IEffectConsumable> T>
    static Bag<T> PutPotionsInBag(const std::vector<Ptr<T>>& kinds, int xpNeeded) {
        const auto counts = CountPotions({kinds.begin(), kinds.end()}, xpNeeded);
        if (!counts) return std::nullopt;
        OrderedMap<Ptr<T>, int> bag;
        for (const auto& [kind, count] : *counts) bag.Set(kinds[kind], count);
        return bag;
    }
    /// The potions that take the regiment beyond this rank.
    static Bag<IConsumablePresenter> GetNeededConsumablesToRank(int rank, const ConsumablePresenters& kinds,
                                                                const IRegimentPresenter& regiment);

    /// The strongest first, then the highest rank.
    template <class T>
    static std::vector<Ptr<T>> SortRegiments(std::vector<Ptr<T>> regiments) {
        StableSort(regiments, [](const Ptr<T>& a, const Ptr<T>& b) {
            return std::pair(a->RegimentScore(), a->Level()) > std::pair(b->RegimentScore(), b->Level());
        });
        return regiments;
    }

    static ShardProgress GetShardProgress(const IRegimentPresenter& regiment);
    static bool IsShard(std::string_view resourceId) { return resourceId.find(ShardSuffix) != resourceId.npos; }
    /// Any other id comes back as it is.
    static std::string GetRegimentIdFromShardId(std::string_view shardId) {
        return std::string(shardId.substr(0, shardId.rfind(ShardSuffix)));
    }

private:
    static constexpr std::string_view ShardSuffix = "_token";

    /// By place in `kinds`.
    static std::optional<OrderedMap<size_t, int>> CountPotions(const std::vector<Ptr<IEffectConsumable>>& kinds,
                                                               int xpNeeded);
};

}  // namespace Diza
