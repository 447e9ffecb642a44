#pragma once
#include "base/Kind.h"
#include "base/macros.h"

namespace base {

/// The type of an action's parameter.
enum class ActionParameter : uint8_t { None, Bool, Int, Float, Text, Object, Record };

/// An operation that content calls by name: from buttons, animation events and native answers.
struct Action {
    std::string_view name;
    ActionParameter parameter = ActionParameter::None;
    /// Calls the action on `self`, which points to the class that lists it. Returns false without calling when the
    /// value has the wrong type. An action without a parameter accepts any value.
    bool (*call)(void* self, const Value& value) = nullptr;
};

namespace described {

template <class P>
constexpr ActionParameter ParameterOf() {
    using T = std::remove_cvref_t<P>;
    if constexpr (std::is_same_v<T, bool>)
        return ActionParameter::Bool;
    else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
        return ActionParameter::Int;
    else if constexpr (std::is_floating_point_v<T>)
        return ActionParameter::Float;
    else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, std::string_view>)
        return ActionParameter::Text;
    else if constexpr (std::is_pointer_v<T> || IsRef<T>)
        return ActionParameter::Object;
    else
        return ActionParameter::Record;
}

template <class Self, class Method>
struct Call;
template <class Self, class C, class R>
struct Call<Self, R (C::*)()> {
    static constexpr ActionParameter parameter = ActionParameter::None;
    template <auto Method>
    static bool Run(void* self, const Value&) {
        (static_cast<Self*>(self)->*Method)();
        return true;
    }
};
template <class Self, class C, class R, class P>
struct Call<Self, R (C::*)(P)> {
    static constexpr ActionParameter parameter = ParameterOf<P>();
    template <auto Method>
    static bool Run(void* self, const Value& value) {
        using T = std::remove_cvref_t<P>;
        Self* to = static_cast<Self*>(self);
        if constexpr (std::is_same_v<T, std::string_view>) {
            const auto* text = value.Find<std::string>();
            return text && ((to->*Method)(*text), true);
        } else if constexpr (parameter == ActionParameter::Object) {
            using Target = std::remove_cvref_t<decltype(*std::declval<T>())>;
            Target* object = value.FindObject<Target>();
            return (object || value.IsNone()) && ((to->*Method)(object), true);
        } else if constexpr (parameter == ActionParameter::Record) {
            T* record = value.FindObject<T>();
            return record && ((to->*Method)(*record), true);
        } else if constexpr (std::is_enum_v<T>) {
            const int* number = value.Find<int>();
            return number && ((to->*Method)(static_cast<T>(*number)), true);
        } else if constexpr (parameter == ActionParameter::Float) {
            const auto number = value.Number();
            return number && ((to->*Method)(static_cast<T>(*number)), true);
        } else {
            const T* same = value.Find<T>();
            return same && ((to->*Method)(*same), true);
        }
    }
};

template <class Self, auto Method>
constexpr Action Row(std::string_view name) {
    using Caller = Call<Self, decltype(Method)>;
    return {name, Caller::parameter, &Caller::template Run<Method>};
}

}  // namespace described

template <class T>
concept HasActions = requires { T::template OwnActions_<T>(); };

/// The actions of a class: its own ACTIONS, or else those of its base.
template <class T>
std::span<const Action> ActionsOf() {
    if constexpr (HasActions<T>)
        return T::template OwnActions_<T>();
    else
        return {};
}

}  // namespace base

/// ACTIONS(OnCloseClicked, OnBuyClicked) inside a class. A class that lists actions of its own repeats the inherited
/// ones that content should still reach.
#define ACTIONS(...)                                                                        \
    template <class Self_>                                                                  \
    static std::span<const ::base::Action> OwnActions_() {                                  \
        static constexpr ::base::Action rows_[] = {EACH(ACTION_ROW, Self_, __VA_ARGS__){}}; \
        return std::span(rows_).first(std::size(rows_) - 1);                                \
    }
#define ACTION_ROW(Self_, name) ::base::described::Row<Self_, &Self_::name>(#name),
