#pragma once
#include <string>

namespace engine {

/// Identifies a type, even one that is only declared. Calling it gives a text that contains the type's name.
using TypeKey = const char* (*)();

namespace described {

template <class T>
const char* TypeText() {
    return __PRETTY_FUNCTION__;
}

}  // namespace described

template <class T>
consteval TypeKey KeyOf() {
    return &described::TypeText<T>;
}

/// "Diza::IShopService"
std::string TypeNameOf(TypeKey type);

}  // namespace engine
