#pragma once
#include "foundation/json/JsonData.h"
#include "foundation/json/JsonException.h"
#include "foundation/json/RecordReader.h"

namespace Diza {

/// Records as JSON and back, by their FIELDS: whatever the game itself writes, and the texts of battles and maps.
/// Enumerations are numbers. A fault is a JsonException, and nothing partial is returned. Any thread.
class JsonMapper {
public:
    /// Writes compact JSON in plain ASCII, with the fields in their order. A record behind a Ptr is written with the
    /// fields of its real class. The value must be a record, a map or a list.
    template <class T>
    static std::string ToJson(const T& value) {
        return ToJson(KindOf<T>(), &value);
    }
    static std::string ToJson(const JsonData& data);
    static std::string ToJson(const Kind& kind, const void* value);
    static void Write(JsonWriter& writer, const Kind& kind, const void* value);

    /// Fields that the text leaves out keep what the constructor set. An empty text gives an empty result.
    template <class T>
    static JsonResult<T> ToObject(std::string_view json) {
        JsonResult<T> result{};
        Read(json, KindOf<JsonResult<T>>(), &result);
        return result;
    }
    static Ptr<JsonData> ToObject(std::string_view json);

private:
    static void Read(std::string_view json, const Kind& kind, void* to);
};

}  // namespace Diza
