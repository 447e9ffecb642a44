#pragma once
#include <functional>

namespace Diza {

/// A key of two parts.
template <class T1, class T2>
struct Pair {
    T1 Key1;
    T2 Key2;

    Pair(T1 key1, T2 key2) : Key1(std::move(key1)), Key2(std::move(key2)) {}

    friend bool operator==(const Pair&, const Pair&) = default;
    size_t GetHashCode() const { return std::hash<T1>()(Key1) ^ std::hash<T2>()(Key2); }
};

/// Two values that are passed around together.
template <class T1, class T2>
struct Tuple {
    T1 First;
    T2 Second;

    Tuple(T1 first, T2 second) : First(std::move(first)), Second(std::move(second)) {}
};

}  // namespace Diza

template <class T1, class T2>
struct std::hash<Diza::Pair<T1, T2>> {
    size_t operator()(const Diza::Pair<T1, T2>& pair) const { return pair.GetHashCode(); }
};
