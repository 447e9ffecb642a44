#pragma once
#include "base/GameError.h"
#include "base/numbers.h"

namespace Diza {

/// The parameter `next` in this file is a random source: next(n) gives an integer from 0 to n - 1.

struct ListExtensions {
    template <class T>
    static void AddItemIfNotNull(std::vector<T>& list, T item) {
        if (item) list.push_back(std::move(item));
    }
    /// The same random numbers give the same order.
    template <class T, class Random>
    static void Shuffle(std::vector<T>& list, Random&& next) {
        for (int n = static_cast<int>(list.size()); n > 1;) {
            const int k = next(n);
            --n;
            std::swap(At(list, k), At(list, n));
        }
    }
    /// Replaces the first match. Returns false when there is none.
    template <class T, class Match>
    static bool Replace(std::vector<T>& list, Match match, T replacement) {
        const auto found = std::ranges::find_if(list, match);
        if (found == list.end()) return false;
        *found = std::move(replacement);
        return true;
    }
};

struct EnumerableExtensions {
    /// An empty list is an error.
    template <class List, class Random>
    static auto RandomElement(const List& list, Random&& next) {
        const auto count = static_cast<int>(std::size(list));
        return At(list, count ? next(count) : 0);
    }
};

struct ArrayExtensions {
    /// -1 when it is not there.
    template <class List, class T>
    static int IndexOf(const List& list, const T& value) {
        const auto found = std::ranges::find(list, value);
        return found == std::end(list) ? -1 : static_cast<int>(found - std::begin(list));
    }
    template <class T>
    static std::vector<T> Copy(const std::vector<T>& list) {
        return list;
    }
};

}  // namespace Diza
