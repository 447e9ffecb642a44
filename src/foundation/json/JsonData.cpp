#include "foundation/json/JsonData.h"

#include "foundation/json/JsonException.h"
#include "foundation/json/JsonReader.h"
#include "foundation/json/JsonWriter.h"

namespace Diza {

int JsonData::Count() const {
    if (const Object* members = std::get_if<Object>(&_value)) return static_cast<int>(members->Count());
    if (const Array* elements = std::get_if<Array>(&_value)) return static_cast<int>(elements->size());
    throw JsonException("The JsonData instance has to be initialized first");
}

const Ptr<JsonData>& JsonData::Item(std::string_view name) const {
    const Object* members = std::get_if<Object>(&_value);
    if (!members) throw JsonException("Instance of JsonData is not a dictionary");
    return members->At(name);
}

const Ptr<JsonData>& JsonData::Item(int position) const {
    if (position < 0 || position >= Count())
        throw JsonException("there is no item " + std::to_string(position) + " among " + std::to_string(Count()));
    if (const Object* members = std::get_if<Object>(&_value))
        return members->ItemAt(static_cast<size_t>(position)).second;
    return std::get<Array>(_value)[static_cast<size_t>(position)];
}

JsonData::operator int() const {
    if (const int* number = std::get_if<int>(&_value)) return *number;
    throw JsonException("Instance of JsonData doesn't hold an int");
}

JsonData::operator std::string() const {
    if (const std::string* text = std::get_if<std::string>(&_value)) return *text;
    throw JsonException("Instance of JsonData doesn't hold a string");
}

Ptr<JsonData> JsonData::Read(JsonReader& reader) {
    if (reader.Token() == JsonToken::Null) return nullptr;
    const auto data = Make<JsonData>();
    if (reader.Token() == JsonToken::ObjectStart) {
        Object members;
        while (reader.Read() && reader.Token() != JsonToken::ObjectEnd) {
            const std::string name = std::get<std::string>(reader.Value());
            reader.Read();
            members.Set(name, Read(reader));
        }
        data->_value = std::move(members);
    } else if (reader.Token() == JsonToken::ArrayStart) {
        Array elements;
        while (reader.Read() && reader.Token() != JsonToken::ArrayEnd) elements.push_back(Read(reader));
        data->_value = std::move(elements);
    } else {
        std::visit(
            [&](const auto& value) {
                if constexpr (std::is_same_v<std::decay_t<decltype(value)>, uint64_t>) {
                    data->_value = static_cast<int64_t>(value);
                    data->_isUnsigned = true;
                } else {
                    data->_value = value;
                }
            },
            reader.Value());
    }
    return data;
}

void JsonData::Write(JsonWriter& writer) const {
    const auto write = [&](const Ptr<JsonData>& data) { data ? data->Write(writer) : writer.WriteNull(); };
    if (const Object* members = std::get_if<Object>(&_value)) {
        writer.WriteObjectStart();
        for (const auto& [name, value] : *members) {
            writer.WritePropertyName(name);
            write(value);
        }
        writer.WriteObjectEnd();
    } else if (const Array* elements = std::get_if<Array>(&_value)) {
        writer.WriteArrayStart();
        for (const Ptr<JsonData>& element : *elements) write(element);
        writer.WriteArrayEnd();
    } else if (const std::string* text = std::get_if<std::string>(&_value)) {
        writer.Write(*text);
    } else if (const int* number = std::get_if<int>(&_value)) {
        writer.Write(*number);
    } else if (const int64_t* big = std::get_if<int64_t>(&_value)) {
        _isUnsigned ? writer.Write(static_cast<uint64_t>(*big)) : writer.Write(*big);
    } else if (const double* real = std::get_if<double>(&_value)) {
        writer.Write(*real);
    } else if (const bool* flag = std::get_if<bool>(&_value)) {
        writer.Write(*flag);
    } else {
        writer.WriteNull();
    }
}

}  // namespace Diza
