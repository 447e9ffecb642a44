#pragma once
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

/// Stands for a type, also for one that is only declared. Calling it gives a text that contains the name.
using TypeKey = std::string_view (*)();

namespace described {

template <class T>
std::string_view TypeText() {
    return __PRETTY_FUNCTION__;
}

} // namespace described

template <class T>
constexpr TypeKey KeyOf() {
    return &described::TypeText<T>;
}
template <class T>
    requires std::is_const_v<T>
constexpr TypeKey KeyOf() {
    return &described::TypeText<std::remove_const_t<T>>;
}

/// "Diza::IShopService"
std::string TypeNameOf(TypeKey type);

} // namespace engine
