#pragma once
#include "base/numbers.h"
#include <string>

namespace Diza {

/// Sorts lists of presenters for display. The sorts are stable.
class SortingHelper {
public:
    /// By rarity, then by name.
    template <class Presenter>
    static std::vector<Presenter> SortItems(const std::vector<Presenter>& items) {
        return Sort(items, [](const Presenter& item) {
            return Key{static_cast<int>(item->RarityLevel()), std::string(item->LocalizedName())};
        });
    }
    /// By quality, then by name.
    template <class Presenter>
    static std::vector<Presenter> SortUpgrades(const std::vector<Presenter>& upgrades) {
        return Sort(upgrades, [](const Presenter& upgrade) {
            return Key{static_cast<int>(upgrade->QualityLevel()), Localized(upgrade->Name())};
        });
    }
    template <class Presenter>
    static std::vector<Presenter> SortResources(const std::vector<Presenter>& resources) {
        return Sort(resources, [](const Presenter& resource) { return Key{0, Localized(resource->TypeName())}; });
    }

    /// As a dictionary orders words: by letters, then by accents, then small before capital. Below 0, 0 or above 0.
    static int Compare(std::string_view a, std::string_view b);

private:
    struct Key {
        int level;
        std::string text;
    };
    static std::string Localized(std::string_view key);
    static std::vector<size_t> Order(const std::vector<Key>& keys);

    template <class Presenter, class MakeKey>
    static std::vector<Presenter> Sort(const std::vector<Presenter>& presenters, MakeKey makeKey) {
        std::vector<Key> keys;
        for (const Presenter& presenter : presenters) keys.push_back(makeKey(presenter));
        std::vector<Presenter> sorted;
        for (const size_t place : Order(keys)) sorted.push_back(presenters[place]);
        return sorted;
    }
};

}  // namespace Diza
