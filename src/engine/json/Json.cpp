#include "engine/json/Json.h"
#include "base/text.h"
#include "engine/content/Assets.h"
#include <charconv>
#include <simdjson.h>

// From described values to texts.
namespace engine {
namespace {

template <class T>
void AppendNumber(std::string& json, T number) {
    char digits[32];
    json.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

void AppendFloat(std::string& json, double number, bool isSingle = true) {
    if (!std::isfinite(number))
        json += "null";  // JSON has no infinity or not-a-number; reading null leaves the default
    else if (isSingle)
        AppendNumber(json, static_cast<float>(number));
    else
        AppendNumber(json, number);
}

void AppendNumbers(std::string& json, std::initializer_list<float> numbers) {
    char before = '[';
    for (const float number : numbers) {
        json += std::exchange(before, ',');
        AppendFloat(json, number);
    }
    json += ']';
}

void AppendCurve(std::string& json, const Curve& curve) {
    json += '[';
    for (const CurveKey& key : curve.keys) {
        json += json.back() == '[' ? "[" : ",[";
        AppendFloat(json, key.time);
        json += ',';
        AppendFloat(json, key.value);
        for (const float slope : {key.in, key.out}) {
            json += ',';
            if (std::isinf(slope))
                json += "\"hold\"";
            else
                AppendFloat(json, slope);
        }
        json += ']';
    }
    json += ']';
}

void AppendGradient(std::string& json, const Gradient& gradient) {
    json += "{\"colors\":[";
    for (const auto& key : gradient.colors) {
        json += json.back() == '[' ? "[" : ",[";
        AppendFloat(json, key.time);
        json += ",\"#" + key.color.ToHtml() + "\"]";
    }
    json += "],\"alphas\":[";
    for (const auto& key : gradient.alphas) {
        json += json.back() == '[' ? "" : ",";
        AppendNumbers(json, {key.time, key.alpha});
    }
    json += "]}";
}

void CheckDepth(uint32_t depth) {
    if (depth > MaxJsonDepth) throw JsonError("a record can't be written: it is nested too deep, or holds itself");
}

void AppendAny(std::string& json, const Value& value, uint32_t depth) {
    CheckDepth(depth);
    if (const auto* flag = value.Find<bool>())
        json += *flag ? "true" : "false";
    else if (const auto* integer = value.Find<int>())
        AppendNumber(json, *integer);
    else if (const auto* big = value.Find<int64_t>())
        AppendNumber(json, *big);
    else if (const auto* single = value.Find<float>())
        AppendFloat(json, *single);
    else if (const auto* number = value.Find<double>())
        AppendFloat(json, *number, false);
    else if (const auto* text = value.Find<std::string>())
        Json::AppendText(json, *text);
    else if (const auto* moment = value.Find<DateTime>())
        AppendNumber(json, moment->Ticks());
    else if (const auto* span = value.Find<TimeSpan>())
        AppendNumber(json, span->Ticks());
    else if (const auto* named = value.Find<Value::Enum>())
        AppendNumber(json, named->value);
    else if (const auto* list = value.Find<Value::List>()) {
        char before = '[';
        for (const Value& element : *list) {
            json += std::exchange(before, ',');
            AppendAny(json, element, depth + 1);
        }
        json += list->empty() ? "[]" : "]";
    } else if (const auto* map = value.Find<Value::Map>()) {
        char before = '{';
        for (const auto& [key, element] : *map) {
            json += std::exchange(before, ',');
            Json::AppendText(json, key);
            json += ':';
            AppendAny(json, element, depth + 1);
        }
        json += map->IsEmpty() ? "{}" : "}";
    } else if (value.IsNone())
        json += "null";
    else
        throw JsonError("a record can't be written as part of a value without a class");
}

void AppendKey(std::string& json, const Kind& kind, const void* key) {
    if (kind.form == Form::Text) return Json::AppendText(json, *static_cast<const std::string*>(key));
    if (kind.form != Form::Int && kind.form != Form::Enum)
        throw JsonError("a map can't be written: its keys are neither texts nor whole numbers");
    json += '"';
    AppendNumber(json, ReadInt(kind, key));
    json += '"';
}

void Append(std::string& json, const Kind& kind, const void* at, uint32_t depth) {
    CheckDepth(depth);
    void* const holder = const_cast<void*>(at);  // Kind::at needs a non-const address, but nothing is changed here
    switch (kind.form) {
    case Form::Bool:
        json += *static_cast<const bool*>(at) ? "true" : "false";
        break;
    case Form::Int:
        if (!kind.isSigned && kind.size == 8)
            AppendNumber(json, *static_cast<const uint64_t*>(at));
        else
            AppendNumber(json, ReadInt(kind, at));
        break;
    case Form::Enum:
        AppendNumber(json, ReadInt(kind, at));
        break;
    case Form::Float:
        AppendFloat(json, ReadFloat(kind, at), kind.size == sizeof(float));
        break;
    case Form::Text:
        Json::AppendText(json, *static_cast<const std::string*>(at));
        break;
    case Form::Vec2: {
        const auto& v = *static_cast<const Vec2*>(at);
        AppendNumbers(json, {v.x, v.y});
        break;
    }
    case Form::Vec3: {
        const auto& v = *static_cast<const Vec3*>(at);
        AppendNumbers(json, {v.x, v.y, v.z});
        break;
    }
    case Form::Quat: {
        const auto& q = *static_cast<const Quat*>(at);
        AppendNumbers(json, {q.x, q.y, q.z, q.w});
        break;
    }
    case Form::Color:
        json += "\"#" + static_cast<const Color*>(at)->ToHtml() + "\"";
        break;
    case Form::Curve:
        AppendCurve(json, *static_cast<const Curve*>(at));
        break;
    case Form::Gradient:
        AppendGradient(json, *static_cast<const Gradient*>(at));
        break;
    case Form::DateTime:
        AppendNumber(json, static_cast<const DateTime*>(at)->Ticks());
        break;
    case Form::TimeSpan:
        AppendNumber(json, static_cast<const TimeSpan*>(at)->Ticks());
        break;
    case Form::Any:
        AppendAny(json, *static_cast<const Value*>(at), depth);
        break;
    case Form::Record: {
        json += '{';
        bool isFirst = true;
        for (const Field& field : kind.fields()) {
            json += std::exchange(isFirst, false) ? "\"" : ",\"";
            json.append(field.name).append("\":");
            Append(json, field.kind(), field.In(at), depth + 1);
        }
        json += '}';
        break;
    }
    case Form::List: {
        const Kind& element = kind.element();
        const size_t count = kind.count(at);
        json += '[';
        for (size_t place = 0; place < count; ++place) {
            if (place) json += ',';
            Append(json, element, kind.at(holder, place), depth + 1);
        }
        json += ']';
        break;
    }
    case Form::Map: {
        const Kind& element = kind.element();
        const size_t count = kind.count(at);
        json += '{';
        for (size_t place = 0; place < count; ++place) {
            if (place) json += ',';
            AppendKey(json, kind.key(), kind.keyAt(at, place));
            json += ':';
            Append(json, element, kind.at(holder, place), depth + 1);
        }
        json += '}';
        break;
    }
    case Form::Optional:
    case Form::Shared:
        if (kind.count(at))
            Append(json, kind.element(), kind.at(holder, 0), depth + 1);
        else
            json += kind.element().form == Form::Text ? "\"\"" : "null";
        break;
    case Form::Reference:
        Json::AppendText(json, Assets::ReferenceTo(kind.get(at)));
        break;
    }
}

}  // namespace

std::string Json::WriteValue(const Kind& kind, const void* value) {
    std::string json;
    Append(json, kind, value, 0);
    return json;
}
void Json::AppendText(std::string& json, std::string_view text) {
    static constexpr std::string_view digits = "0123456789abcdef";
    std::string repaired;
    if (!simdjson::validate_utf8(text.data(), text.size())) {
        for (size_t at = 0; at < text.size();) AppendCharacter(repaired, NextCharacter(text, at));
        text = repaired;
    }
    json += '"';
    size_t plain = 0;  // the start of the characters that need no escape
    for (size_t at = 0; at < text.size(); ++at) {
        const char c = text[at];
        if (c != '"' && c != '\\' && static_cast<unsigned char>(c) >= ' ') continue;
        json.append(text, plain, at - plain);
        plain = at + 1;
        switch (c) {
        case '"':
            json += "\\\"";
            break;
        case '\\':
            json += "\\\\";
            break;
        case '\n':
            json += "\\n";
            break;
        case '\r':
            json += "\\r";
            break;
        case '\t':
            json += "\\t";
            break;
        default:
            (json += "\\u00") += {digits[c >> 4 & 15], digits[c & 15]};
        }
    }
    json.append(text, plain);
    json += '"';
}

}  // namespace engine
