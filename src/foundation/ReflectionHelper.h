#pragma once
#include "base/Ptr.h"

namespace Diza {

/// Makes one object of each class of a list that has the wanted base. The lists stand in src/main/:
///
///     #define ROW(Class) , Class
///     using Subsets = ReflectionHelper::Types<void
///     #include "lists/subsets.inc"
///     >;
///     ReflectionHelper::CreateAllInstantiatableSubTypes<InstallerSubset>(Subsets(), container);
struct ReflectionHelper {
    template <class... Listed>
    struct Types {};

    template <class TBase, class T>
    static constexpr bool IsInstantiatableSubType = std::is_base_of_v<TBase, T> && !std::is_abstract_v<T>;

    template <class TBase, class... Listed>
    static std::vector<const std::type_info*> GetAllInstantiatableSubTypes(Types<Listed...>) {
        std::vector<const std::type_info*> types;
        ((IsInstantiatableSubType<TBase, Listed> ? types.push_back(&typeid(Listed)) : void()), ...);
        return types;
    }

    /// In the order of the list. What a constructor throws ends the call.
    template <class TBase, class... Listed, class... Args>
    static std::vector<Ptr<TBase>> CreateAllInstantiatableSubTypes(Types<Listed...>, Args&&... constructorParameters) {
        std::vector<Ptr<TBase>> made;
        (Add<TBase, Listed>(made, constructorParameters...), ...);
        return made;
    }

    /// Makes an object of a listed class. Throws when the class is not listed, or not a T.
    template <class T, class... Listed, class... Args>
    static Ptr<T> CreateInstance(Types<Listed...>, const std::type_info& type, Args&&... constructorParameters) {
        std::vector<Ptr<T>> made;
        ((typeid(Listed) == type ? Add<T, Listed>(made, constructorParameters...) : void()), ...);
        if (made.empty()) throw GameError("there is no such class to make: " + ReadableName(type.name()));
        return made.front();
    }

private:
    template <class TBase, class T, class... Args>
    static void Add(std::vector<Ptr<TBase>>& made, Args&... constructorParameters) {
        if constexpr (IsInstantiatableSubType<TBase, T>) made.push_back(Make<T>(constructorParameters...));
    }
};

}  // namespace Diza
