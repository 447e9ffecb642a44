#pragma once
#include "foundation/json/SToken.h"

namespace Diza {

/// A leaf of a JSON document: a value and its type, both immutable.
class SValue final : public SToken, public JSONValue {
public:
    /// The token's type follows from the value's C++ type.
    template <class T>
        requires(!std::is_same_v<std::decay_t<T>, SValue>)
    explicit SValue(T&& value) : _value(Hold(std::forward<T>(value))) {
        _valueType = KindOfHeld(_value);
    }
    SValue(STokenType type, SHeld value) : _valueType(type), _value(std::move(value)) {}

    static Ptr<SValue> CreateComment(std::string text);
    static Ptr<SValue> CreateNull();
    static Ptr<SValue> CreateUndefined();

    const SHeld& Value() const { return _value; }
    STokenType Type() const override { return _valueType; }
    std::string_view FullName() const override { return "Peltrin.Foundation.Json.Bridge.SValue"; }
    Ptr<SToken> CloneToken() const override { return Make<SValue>(_valueType, _value); }
    void WriteTo(JsonWriter& writer, SConverters converters = {}) const override;

    /// The value's own text, not its JSON; empty for a null.
    std::string ToString() const override;
    using SToken::ToString;
    /// Writes numbers, dates and spans in a format such as "0.00". Other values ignore the format.
    std::string Formatted(std::string_view format) const;

    /// Values are equal when both their type and their value are.
    bool Equals(const SValue& other) const;
    /// Below 0, 0 or above 0, as this value's kind orders them.
    int CompareTo(const SValue& other) const { return Compare(_valueType, _value, other._value); }
    static int Compare(STokenType valueType, const SHeld& a, const SHeld& b);

private:
    static STokenType KindOfHeld(const SHeld& value);

    STokenType _valueType;
    SHeld _value;
};

}  // namespace Diza
