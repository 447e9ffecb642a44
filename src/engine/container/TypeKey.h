#pragma once
#include <string>

namespace engine {

/// Stands for a type, also for one that is only declared. Calling it gives a text that contains the name.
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
