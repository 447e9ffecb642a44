#include "base/Value.h"

namespace base {

Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;
Value::~Value() = default;

std::optional<double> Value::Number() const {
    return std::visit(
        [](const auto& value) -> std::optional<double> {
            using T = std::remove_cvref_t<decltype(value)>;
            if constexpr (std::is_arithmetic_v<T> && !std::is_same_v<T, bool>)
                return static_cast<double>(value);
            else
                return std::nullopt;
        },
        _value);
}

bool operator==(const Value& a, const Value& b) {
    if (a._value.index() != b._value.index()) return false;
    if (const auto* list = a.Find<Value::List>()) return *list == *b.Find<Value::List>();
    if (const auto* map = a.Find<Value::Map>()) return *map == *b.Find<Value::Map>();
    return a._value == b._value;
}

void Value::ThrowWrongType(const std::type_info& wanted) const {
    const auto held = std::visit([](const auto& value) { return ReadableName(typeid(value).name()); }, _value);
    throw GameError("a value of type " + held + " was used as " + ReadableName(wanted.name()));
}

}  // namespace base
