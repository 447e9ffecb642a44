#include "foundation/json/JsonMapper.h"

#include "base/text.h"
#include "foundation/json/JsonReader.h"
#include "foundation/json/JsonWriter.h"
#include "foundation/json/SToken.h"

namespace Diza {

namespace {

constexpr int MaxWrittenDepth = 100;

void Write(JsonWriter& writer, const Kind& kind, const void* at, int depth);

void CheckDepth(int depth, const std::string& type) {
    if (depth > MaxWrittenDepth)
        throw JsonException("Max allowed object depth reached while trying to export from type " + type);
}

void WriteParts(JsonWriter& writer, std::string_view names, const float* parts) {
    writer.WriteObjectStart();
    for (const char& name : names) {
        writer.WritePropertyName({&name, 1});
        writer.Write(static_cast<double>(*parts++));
    }
    writer.WriteObjectEnd();
}

void WriteThing(JsonWriter& writer, const Value::Thing& thing, int depth) {
    if (const auto* derived = std::get_deleter<DerivedRecord>(thing.keep))
        Write(writer, derived->kind(), derived->address, depth);
    else if (thing.kind)
        Write(writer, thing.kind(), thing.address, depth);
    else
        throw JsonException("a " + ReadableName(thing.type->name()) + " is no plain record with FIELDS");
}

void WriteAny(JsonWriter& writer, const Value& value, int depth) {
    if (depth > MaxWrittenDepth) CheckDepth(depth, "Value");
    if (value.IsNone()) {
        writer.WriteNull();
    } else if (const auto* flag = value.Find<bool>()) {
        writer.Write(*flag);
    } else if (const auto* small = value.Find<int>()) {
        writer.Write(*small);
    } else if (const auto* big = value.Find<int64_t>()) {
        writer.Write(*big);
    } else if (const auto number = value.Number(); number && !value.Is<Value::Enum>()) {
        writer.Write(*number);
    } else if (const auto* text = value.Find<std::string>()) {
        writer.Write(*text);
    } else if (const auto* moment = value.Find<DateTime>()) {
        writer.Write(MomentText(*moment));
    } else if (const auto* span = value.Find<TimeSpan>()) {
        writer.Write(span->Ticks());
    } else if (const auto* named = value.Find<Value::Enum>()) {
        writer.Write(named->value);
    } else if (const auto* list = value.Find<Value::List>()) {
        writer.WriteArrayStart();
        for (const Value& element : *list) WriteAny(writer, element, depth + 1);
        writer.WriteArrayEnd();
    } else if (const auto* map = value.Find<Value::Map>()) {
        writer.WriteObjectStart();
        for (const auto& [name, member] : *map) {
            writer.WritePropertyName(name);
            WriteAny(writer, member, depth + 1);
        }
        writer.WriteObjectEnd();
    } else {
        WriteThing(writer, value.As<Value::Thing>(), depth);
    }
}

void WriteMap(JsonWriter& writer, const Kind& kind, const void* at, int depth) {
    const Kind& element = kind.element();
    const size_t count = kind.count(at);
    if (count && kind.key().form != Form::Text) throw JsonException("the keys of a written map must be texts");
    writer.WriteObjectStart();
    for (size_t place = 0; place < count; ++place) {
        writer.WritePropertyName(*static_cast<const std::string*>(kind.keyAt(at, place)));
        Write(writer, element, kind.at(const_cast<void*>(at), place), depth + 1);
    }
    writer.WriteObjectEnd();
}

void Write(JsonWriter& writer, const Kind& kind, const void* at, int depth) {
    if (depth > MaxWrittenDepth) CheckDepth(depth, KindText(kind));
    void* const holder = const_cast<void*>(at);  // Kind::at gives a place, and only that is read
    switch (kind.form) {
    case Form::Bool:
        writer.Write(*static_cast<const bool*>(at));
        break;
    case Form::Int:
    case Form::Enum:
        if (!kind.isSigned && kind.size == sizeof(uint64_t))
            writer.Write(*static_cast<const uint64_t*>(at));
        else
            writer.Write(ReadInt(kind, at));
        break;
    case Form::Float:
        writer.Write(ReadFloat(kind, at));
        break;
    case Form::Text:
        writer.Write(*static_cast<const std::string*>(at));
        break;
    case Form::Vec2:
        WriteParts(writer, "xy", &static_cast<const Vec2*>(at)->x);
        break;
    case Form::Vec3:
        WriteParts(writer, "xyz", &static_cast<const Vec3*>(at)->x);
        break;
    case Form::Quat:
        WriteParts(writer, "xyzw", &static_cast<const Quat*>(at)->x);
        break;
    case Form::Color:
        WriteParts(writer, "rgba", &static_cast<const Color*>(at)->r);
        break;
    case Form::DateTime:
        writer.Write(MomentText(*static_cast<const DateTime*>(at)));
        break;
    case Form::TimeSpan:
        writer.Write(static_cast<const TimeSpan*>(at)->Ticks());
        break;
    case Form::Any:
        WriteAny(writer, *static_cast<const Value*>(at), depth);
        break;
    case Form::Record:
        if (&kind == &KindOf<JSONNode>()) {
            dynamic_cast<const SToken&>(*static_cast<const JSONNode*>(at)).WriteTo(writer);
            break;
        }
        writer.WriteObjectStart();
        for (const Field& field : kind.fields()) {
            writer.WritePropertyName(field.name);
            Write(writer, field.kind(), field.In(at), depth + 1);
        }
        writer.WriteObjectEnd();
        break;
    case Form::List: {
        const Kind& element = kind.element();
        const size_t count = kind.count(at);
        writer.WriteArrayStart();
        for (size_t place = 0; place < count; ++place) Write(writer, element, kind.at(holder, place), depth + 1);
        writer.WriteArrayEnd();
        break;
    }
    case Form::Map:
        WriteMap(writer, kind, at, depth);
        break;
    case Form::Optional:
    case Form::Shared:
        if (const DerivedRecord* derived = kind.derived ? kind.derived(at) : nullptr)
            Write(writer, derived->kind(), derived->address, depth);
        else if (kind.count(at))
            Write(writer, kind.element(), kind.at(holder, 0), depth);
        else
            writer.WriteNull();
        break;
    case Form::Curve:
    case Form::Gradient:
    case Form::Reference:
        throw JsonException("only authored content holds a " + KindText(kind));
    }
}

[[noreturn]] void Rethrow(const engine::JsonError& fault) {
    JsonException error(fault.Message());
    for (const auto& [key, value] : fault.Data()) error.AddData(key, value);
    throw error;
}

}  // namespace

void JsonMapper::Write(JsonWriter& writer, const Kind& kind, const void* value) { Diza::Write(writer, kind, value, 0); }

std::string JsonMapper::ToJson(const Kind& kind, const void* value) {
    JsonWriter writer;
    Write(writer, kind, value);
    return writer.Take();
}

std::string JsonMapper::ToJson(const JsonData& data) {
    JsonWriter writer;
    data.Write(writer);
    return writer.Take();
}

void JsonMapper::Read(std::string_view json, const Kind& kind, void* to) {
    RecordReader reader(false);
    const std::string_view start = TrimStart(json);
    try {
        if (start.starts_with('{') || start.starts_with('[')) {
            engine::Json::ReadValue(json, kind, to, {}, reader);
            return;
        }
    } catch (const engine::JsonError& fault) {
        if (reader.HasBegun()) Rethrow(fault);
    }
    // The text has comments, single quotes or text behind its end. If it is really broken, this throws.
    const std::string plain = JsonReader::Plain(json);
    if (Trim(plain).empty()) return;
    try {
        engine::Json::ReadValue(plain, kind, to, {}, reader);
    } catch (const engine::JsonError& fault) {
        Rethrow(fault);
    }
}

Ptr<JsonData> JsonMapper::ToObject(std::string_view json) {
    JsonReader reader(json);
    return reader.Read() ? JsonData::Read(reader) : nullptr;
}

}  // namespace Diza
