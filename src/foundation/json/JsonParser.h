#pragma once
#include "foundation/json/PolymorphicTypeMapper.h"
#include "foundation/json/RecordReader.h"

namespace Diza {

struct RecordClass;

/// Reads the server's replies, the configuration and the localised texts into records, by their FIELDS. An object that
/// is empty, or only names its class, gives an empty Ptr. Enumerations may be numbers or names. Any thread.
class JsonParser {
public:
    /// An error is logged under the given name and thrown on; nothing partial is returned.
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

    /// The record is made as the given class but returned as a TBase, for callers that don't know the class.
    template <class T, class TBase = T>
    static RecordClass Of() {
        return {[](std::string_view json, std::string_view name) {
            return Value(Ptr<TBase>(JsonParser::Deserialize<T>(json, name)));
        }};
    }
};

}  // namespace Diza
