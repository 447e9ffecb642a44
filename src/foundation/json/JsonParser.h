#pragma once
#include "foundation/json/PolymorphicTypeMapper.h"
#include "foundation/json/RecordReader.h"

namespace Diza {

struct RecordClass;

/// Reads what the server sends, the configuration and the localised texts: JSON by the FIELDS of the records. An object
/// without members is none, and so is one that only names its class. Enumerations come as numbers or names. Any thread.
class JsonParser {
public:
    /// A fault is logged under the given name and passed on; nothing partial is returned.
    template <class T>
    static JsonResult<T> Deserialize(std::string_view json, std::string_view name) {
        JsonResult<T> result{};
        Read(json, name, KindOf<JsonResult<T>>(), &result);
        return result;
    }
    /// The value holds a Ptr to the record, or nothing.
    static Value Deserialize(std::string_view json, std::string_view name, const RecordClass& type);

    static Diza::PolymorphicTypeMapper& PolymorphicTypeMapper();

private:
    static void Read(std::string_view json, std::string_view name, const Kind& kind, void* to);
};

/// A record class that is chosen while the game runs.
struct RecordClass {
    Value (*read)(std::string_view json, std::string_view name) = nullptr;

    /// The record is handed out as a TBase, for whoever does not know its class.
    template <class T, class TBase = T>
    static RecordClass Of() {
        return {[](std::string_view json, std::string_view name) {
            return Value(Ptr<TBase>(JsonParser::Deserialize<T>(json, name)));
        }};
    }
};

}  // namespace Diza
