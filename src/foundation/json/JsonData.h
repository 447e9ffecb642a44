#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "base/enums.h"
#include <variant>

namespace Diza {

class JsonReader;
class JsonWriter;

enum class JsonType { None, Object, Array, String, Int, Long, Double, Boolean };
ENUM_NAMES(JsonType, None, Object, Array, String, Int, Long, Double, Boolean)

/// A read-only tree of a JSON text, for data that has no record. Reading a node as the wrong type throws a
/// JsonException.
class JsonData {
public:
    JsonData() = default;

    JsonType GetJsonType() const { return static_cast<JsonType>(_value.index()); }

    /// The number of an object's members, or of an array's elements.
    int Count() const;
    /// An object's member by name. A JSON null is an empty Ptr.
    const Ptr<JsonData>& Item(std::string_view name) const;
    /// An array's element, or an object's member, by position.
    const Ptr<JsonData>& Item(int position) const;

    explicit operator int() const;
    explicit operator std::string() const;

    /// Reads the value that begins at the reader's current token. Returns null for a JSON null.
    static Ptr<JsonData> Read(JsonReader& reader);
    void Write(JsonWriter& writer) const;

private:
    using Object = OrderedMap<std::string, Ptr<JsonData>>;
    using Array = std::vector<Ptr<JsonData>>;

    // In the order of JsonType. A whole number that only fits without a sign is a Long, too.
    std::variant<std::monostate, Object, Array, std::string, int, int64_t, double, bool> _value;
    bool _isUnsigned = false;
};

}  // namespace Diza
