#include "base/numbers.h"
#include "engine/content/Assets.h"
#include "engine/json/Json.h"
#include <charconv>

// From nodes to described values.
namespace engine {
namespace {

std::string KindName(const Kind& kind) { return kind.type ? ReadableName(kind.type->name()) : "a record"; }

void ReadNumbers(JsonNode node, std::span<float> numbers) {
    if (!node.IsList() || node.Count() != numbers.size())
        node.Fail("expected " + std::to_string(numbers.size()) + " numbers in brackets");
    size_t place = 0;
    for (const JsonNode element : node.Elements()) numbers[place++] = static_cast<float>(element.Float());
}

Quat ReadQuat(JsonNode node) {
    float n[4] = {};
    if (node.IsList() && node.Count() == 3) {  // Euler angles in degrees, as authors write them
        ReadNumbers(node, std::span(n).first(3));
        return Quat::Euler({n[0], n[1], n[2]});
    }
    ReadNumbers(node, n);
    return Quat(n[0], n[1], n[2], n[3]);
}

Color ReadColor(JsonNode node) {
    Color color;
    if (!node.IsText() || !Color::TryParseHtml(node.Text(), color))
        node.Fail("expected a colour such as \"#FF8000\" or \"#FF800080\"");
    return color;
}

constexpr std::string_view Hold = "hold";  // an infinite slope, which keeps the value until the next key

/// Reads [[time, value], …] as a smooth curve. Keys of the form [time, value, in, out] also set the slopes.
Curve ReadCurve(JsonNode node) {
    std::vector<CurveKey> keys;
    std::vector<bool> hasSlopes;
    for (const JsonNode element : node.Elements()) {
        if (!element.IsList() || (element.Count() != 2 && element.Count() != 4))
            element.Fail("expected a key: [time, value] or [time, value, slope before, slope after]");
        float n[4] = {};
        size_t place = 0;
        for (const JsonNode number : element.Elements()) {
            const bool holds = place > 1 && number.IsText() && number.Text() == Hold;
            n[place++] = holds ? std::numeric_limits<float>::infinity() : static_cast<float>(number.Float());
        }
        if (!keys.empty() && n[0] < keys.back().time)
            element.Fail("the keys of a curve stand in the order of their time");
        keys.push_back({n[0], n[1], n[2], n[3]});
        hasSlopes.push_back(place == 4);
    }
    Curve curve(keys);
    curve.EvenTangents();
    for (size_t i = 0; i < keys.size(); ++i)
        if (hasSlopes[i]) curve.keys[i] = keys[i];
    return curve;
}

/// Reads {"colors": [[time, "#RRGGBB"], …], "alphas": [[time, alpha], …]}.
Gradient ReadGradient(JsonNode node) {
    Gradient gradient;
    for (const auto& [key, list] : node.Members()) {
        if (key != "colors" && key != "alphas") list.Fail("a gradient has \"colors\" and \"alphas\"");
        for (const JsonNode element : list.Elements()) {
            if (!element.IsList() || element.Count() != 2) element.Fail("expected a key: [time, value]");
            auto pair = element.Elements();
            const auto time = static_cast<float>((*pair).Float());
            const JsonNode value = *++pair;
            if (key == "colors")
                gradient.colors.push_back({ReadColor(value), time});
            else
                gradient.alphas.push_back({static_cast<float>(value.Float()), time});
        }
    }
    return gradient;
}

Value ReadAny(JsonNode node) {
    switch (node.GetType()) {
    case JsonNode::Type::None:
        return {};
    case JsonNode::Type::Bool:
        return node.Bool();
    case JsonNode::Type::Int: {
        if (node.Float() >= 0x1p63) return node.Float();
        const int64_t number = node.Int();
        const int small = static_cast<int>(number);
        return small == number ? Value(small) : Value(number);
    }
    case JsonNode::Type::Float:
        return node.Float();
    case JsonNode::Type::Text:
        return node.Text();
    case JsonNode::Type::List: {
        Value::List list;
        for (const JsonNode element : node.Elements()) list.push_back(ReadAny(element));
        return list;
    }
    case JsonNode::Type::Object: {
        Value::Map map;
        for (const auto& [key, value] : node.Members()) map.Set(key, ReadAny(value));
        return map;
    }
    }
    return {};
}

void ReadEnum(JsonNode node, std::string_view name, const Kind& kind, void* to) {
    const auto value = kind.names ? kind.names->ValueOf(name) : std::nullopt;
    if (!value) node.Fail(KindName(kind) + " has no value \"" + std::string(name) + "\"");
    WriteInt(kind, to, *value);
}

/// A fast path for an int in an int field, which all readers treat alike. Returns false for anything else.
inline bool ReadPlainInt(JsonNode node, const Kind& kind, void* to) {
    if (kind.form != Form::Int || kind.size != sizeof(int) || !kind.isSigned) return false;
    const int64_t* plain = node.FindInt();
    if (!plain || static_cast<int>(*plain) != *plain) return false;
    *static_cast<int*>(to) = static_cast<int>(*plain);
    return true;
}

void ReadInt(JsonNode node, const Kind& kind, void* to) {
    if (!WriteInt(kind, to, node.Int(kind.isSigned))) node.Fail("the number does not fit " + KindName(kind));
}

void ReadKey(std::string_view text, JsonNode node, const Kind& kind, void* to) {
    if (kind.form == Form::Text) {
        static_cast<std::string*>(to)->assign(text);
        return;
    }
    int64_t number = 0;
    const char* end = text.data() + text.size();
    const bool isNumber = !text.empty() && std::from_chars(text.data(), end, number).ptr == end;
    if (kind.form == Form::Enum && !isNumber)
        ReadEnum(node, text, kind, to);
    else if ((kind.form != Form::Enum && kind.form != Form::Int) || !isNumber || !WriteInt(kind, to, number))
        node.Fail("the key is no " + KindName(kind));
}

}  // namespace

void JsonReader::Read(JsonNode node, const Kind& kind, void* to) {
    if (node.IsNone()) {
        if (kind.clear)
            kind.clear(to);
        else if (kind.form == Form::Text)
            static_cast<std::string*>(to)->clear();
        else if (kind.form == Form::Any)
            *static_cast<Value*>(to) = Value();
        else if (kind.form == Form::Reference)
            kind.set(to, nullptr);
        return;
    }
    switch (kind.form) {
    case Form::Bool:
        *static_cast<bool*>(to) = node.Bool();
        break;
    case Form::Int:
        ReadInt(node, kind, to);
        break;
    case Form::Float:
        WriteFloat(kind, to, node.Float());
        break;
    case Form::Text:
        ReadText(node, *static_cast<std::string*>(to));
        break;
    case Form::Enum:
        if (node.IsText())
            ReadEnum(node, node.Text(), kind, to);
        else
            ReadInt(node, kind, to);
        break;
    case Form::Vec2: {
        float n[2];
        ReadNumbers(node, n);
        *static_cast<Vec2*>(to) = {n[0], n[1]};
        break;
    }
    case Form::Vec3: {
        float n[3];
        ReadNumbers(node, n);
        *static_cast<Vec3*>(to) = {n[0], n[1], n[2]};
        break;
    }
    case Form::Quat:
        *static_cast<Quat*>(to) = ReadQuat(node);
        break;
    case Form::Color:
        *static_cast<Color*>(to) = ReadColor(node);
        break;
    case Form::Curve:
        *static_cast<Curve*>(to) = ReadCurve(node);
        break;
    case Form::Gradient:
        *static_cast<Gradient*>(to) = ReadGradient(node);
        break;
    case Form::DateTime:
        if (node.IsText()) {
            const auto moment = DateTime::ParseIso(node.Text());
            if (!moment) node.Fail("expected a date such as \"2019-03-01T12:00:00Z\"");
            *static_cast<DateTime*>(to) = *moment;
        } else {
            *static_cast<DateTime*>(to) = DateTime::FromTicks(node.Int());
        }
        break;
    case Form::TimeSpan:
        *static_cast<TimeSpan*>(to) = TimeSpan::FromTicks(node.Int());
        break;
    case Form::Any:
        *static_cast<Value*>(to) = ReadAny(node);
        break;
    case Form::Record:
        ReadRecord(node, kind, to);
        break;
    case Form::List: {
        const Kind& element = kind.element();
        const auto elements = node.Elements();
        kind.clear(to);
        kind.reserve(to, node.Count());
        for (const JsonNode one : elements) {
            void* const place = kind.add(to, nullptr);
            if (!ReadPlainInt(one, element, place)) Read(one, element, place);
        }
        break;
    }
    case Form::Map:
        ReadMap(node, kind, to);
        break;
    case Form::Optional:
        Read(node, kind.element(), kind.add(to, nullptr));
        break;
    case Form::Shared:
        if (!kind.add) node.Fail(KindName(kind.element()) + " can't be made here");
        Read(node, kind.element(), kind.add(to, nullptr));
        break;
    case Form::Reference:
        ReadReference(node, kind, to);
        break;
    }
}

/// Compares two short texts, which are nearly always equal.
static inline bool IsSame(std::string_view a, std::string_view b) {
    const size_t size = a.size();
    if (size != b.size()) return false;
    const auto same = [&]<class Part>(Part) {  // compares the first and the last bytes, which may overlap
        Part first, last, otherFirst, otherLast;
        __builtin_memcpy(&first, a.data(), sizeof first);
        __builtin_memcpy(&otherFirst, b.data(), sizeof first);
        __builtin_memcpy(&last, a.data() + size - sizeof last, sizeof last);
        __builtin_memcpy(&otherLast, b.data() + size - sizeof last, sizeof last);
        return first == otherFirst && last == otherLast;
    };
    if (size > 16 || size < 2) return a == b;
    return size >= 8 ? same(uint64_t()) : size >= 4 ? same(uint32_t()) : same(uint16_t());
}

void JsonReader::ReadMembers(JsonNode node, const std::vector<Field>& fields, void* record) {
    const size_t count = fields.size();
    size_t next = 0;  // keys are mostly in the order of the fields
    for (const auto& [key, value] : node.Members()) {
        size_t place = next, tried = 0;
        for (; tried < count && !IsSame(fields[place].name, key); ++tried) place = place + 1 == count ? 0 : place + 1;
        if (tried == count) {
            ReadUnknown(key, value);
            continue;
        }
        const Kind& kind = fields[place].kind();
        void* const to = fields[place].In(record);
        if (!ReadPlainInt(value, kind, to)) Read(value, kind, to);
        next = place + 1 == count ? 0 : place + 1;
    }
}

void JsonReader::ReadMap(JsonNode node, const Kind& kind, void* to) {
    const Kind& element = kind.element();
    const Kind& keyKind = kind.key();
    const auto members = node.Members();
    kind.clear(to);
    kind.reserve(to, node.Count());
    std::string text;
    int64_t number = 0;  // large enough for integers and enumerations of every size
    void* const key = keyKind.form == Form::Text ? static_cast<void*>(&text) : &number;
    for (const auto& [name, value] : members) {
        ReadKey(name, value, keyKind, key);
        Read(value, element, kind.add(to, key));
    }
}

void JsonReader::ReadReference(JsonNode node, const Kind& kind, void* to) {
    const std::string_view name = node.Text();
    if (name.empty())
        kind.set(to, nullptr);
    else if (!Assets::Join(name, kind, to))
        node.Fail("there is no " + KindName(kind.element()) + " \"" + std::string(name) + "\"");
}
}  // namespace engine
