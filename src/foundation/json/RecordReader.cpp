#include "foundation/json/RecordReader.h"

#include "base/numbers.h"
#include "foundation/json/SToken.h"
#include "foundation/logging/credentials.h"

namespace Diza {

namespace {

using engine::JsonNode;

std::string ScalarText(JsonNode node) {
    switch (node.GetType()) {
    case JsonNode::Type::Bool:
        return node.Bool() ? "True" : "False";
    case JsonNode::Type::Int:
        return node.FindInt() ? std::to_string(*node.FindInt()) : PlainText(node.Float());
    case JsonNode::Type::Float:
        return PlainText(node.Float());
    case JsonNode::Type::Text:
        return std::string(node.Text());
    default:
        return "{}";
    }
}

/// The text without what a field such as "deviceKey" hides: errors go to logs.
std::string ShownText(JsonNode node) {
    const std::string place = node.Place();
    const std::string named = place.substr(place.find_last_of(". ") + 1) + "=" + ScalarText(node);
    const std::string shown = WithoutCredentials(named);
    return shown == named ? ScalarText(node) : "***";
}

std::string_view TypeName(JsonNode node) {
    const int64_t* whole = node.FindInt();
    switch (node.GetType()) {
    case JsonNode::Type::Bool:
        return "Boolean";
    case JsonNode::Type::Int:
        return whole && static_cast<int>(*whole) == *whole ? "Int" : "Long";
    case JsonNode::Type::Float:
        return "Double";
    case JsonNode::Type::Text:
        return "String";
    default:
        return "Object";
    }
}

/// {"x": 1, "y": 2}: vectors and colours as records of numbers.
void ReadParts(JsonNode node, std::string_view names, float* to) {
    for (const auto& [key, value] : node.Members())
        if (const size_t part = names.find(key); key.size() == 1 && part != names.npos)
            to[part] = static_cast<float>(value.Float());
}

}  // namespace

// Most of a configuration is texts and records; they are served here, all else below.
void RecordReader::Read(JsonNode node, const Kind& kind, void* to) {
    _hasBegun = true;
    switch (kind.form) {
    case Form::Text:
        if (node.IsText()) {
            static_cast<std::string*>(to)->assign(node.Text());
            return;
        }
        break;
    case Form::Shared:
        if (node.IsObject() && kind.add && kind.element().form == Form::Record) return ReadShared(node, kind, to);
        break;
    case Form::Record:
        if (node.IsObject()) return ReadMembers(node, kind.fields(), to);
        break;
    default:
        break;
    }
    ReadOther(node, kind, to);
}

void RecordReader::ReadOther(JsonNode node, const Kind& kind, void* to) {
    const JsonNode::Type type = node.GetType();
    const bool isWhole = type == JsonNode::Type::Int;
    bool fits = true;
    switch (kind.form) {
    case Form::Int:
    case Form::Enum:
        if (const int64_t* whole = node.FindInt()) {
            fits = (*whole >= 0 || kind.isSigned) && WriteInt(kind, to, *whole);
            if (fits) return;
        } else {  // a name, or a number that only fits without a sign
            fits = kind.form == Form::Enum ? _takesEnumNames && node.IsText()
                                           : isWhole && !kind.isSigned && kind.size == sizeof(uint64_t);
        }
        break;
    case Form::Float:
        fits = isWhole || type == JsonNode::Type::Float;
        if (fits && kind.size == sizeof(float)) fits = std::abs(node.Float()) <= std::numeric_limits<float>::max();
        break;
    case Form::Bool:
        fits = type == JsonNode::Type::Bool;
        break;
    case Form::Text:
        fits = node.IsNone();
        break;
    case Form::Vec2:
        if (node.IsObject()) return ReadParts(node, "xy", &static_cast<Vec2*>(to)->x);
        fits = !node.IsNone();
        break;
    case Form::Vec3:
        if (node.IsObject()) return ReadParts(node, "xyz", &static_cast<Vec3*>(to)->x);
        fits = !node.IsNone();
        break;
    case Form::Quat:
        if (node.IsObject()) return ReadParts(node, "xyzw", &static_cast<Quat*>(to)->x);
        fits = !node.IsNone();
        break;
    case Form::Color:
        if (node.IsObject()) return ReadParts(node, "rgba", &static_cast<Color*>(to)->r);
        fits = !node.IsNone();
        break;
    case Form::DateTime:
        if (const auto moment = node.IsText() ? ParseMoment(node.Text()) : std::nullopt) {
            *static_cast<DateTime*>(to) = *moment;
            return;
        }
        fits = node.IsText();
        break;
    case Form::TimeSpan:
        fits = isWhole;
        break;
    case Form::List:
        fits = node.IsList() || node.IsNone();
        break;
    case Form::Record:
    case Form::Map:
        fits = node.IsObject() || node.IsNone();
        break;
    case Form::Shared:
        if (&kind.element() == &KindOf<JSONNode>()) {
            *static_cast<Ptr<JSONNode>*>(to) = SToken::From(node);
            return;
        }
        break;
    default:
        break;
    }
    if (!fits) Refuse(node, kind);
    engine::JsonReader::Read(node, kind, to);
}

void RecordReader::Refuse(JsonNode node, const Kind& kind) const {
    if (node.IsNone()) node.Fail("Can't assign null to an instance of type " + KindText(kind));
    if (node.IsList()) node.Fail("Type " + KindText(kind) + " can't act as an array");
    node.Fail("Can't assign value '" + ShownText(node) + "' (type " + std::string(TypeName(node)) + ") to type " +
              KindText(kind));
}

std::string MomentText(DateTime moment) {
    char text[32];
    const int size = std::snprintf(text, sizeof text, "%02d/%02d/%04d %02d:%02d:%02d", moment.Month(), moment.Day(),
                                   moment.Year(), moment.Hour(), moment.Minute(), moment.Second());
    return std::string(text, static_cast<size_t>(size));
}

std::optional<DateTime> ParseMoment(std::string_view text) {
    static constexpr std::string_view pattern = "00/00/0000 00:00:00";
    if (text.size() != pattern.size()) return std::nullopt;
    for (size_t at = 0; at < text.size(); ++at)
        if (pattern[at] == '0' ? text[at] < '0' || text[at] > '9' : text[at] != pattern[at]) return std::nullopt;
    const std::string month(text.substr(0, 2)), day(text.substr(3, 2)), year(text.substr(6, 4));
    return DateTime::ParseIso(year + "-" + month + "-" + day + "T" + std::string(text.substr(11)));
}

std::string KindText(const Kind& kind) {
    switch (kind.form) {
    case Form::Text:
        return "text";
    case Form::List:
        return "list of " + KindText(kind.element());
    case Form::Map:
        return "map to " + KindText(kind.element());
    case Form::Optional:
    case Form::Shared:
        return KindText(kind.element());
    default:
        return kind.type ? ReadableName(kind.type->name()) : "record";
    }
}

}  // namespace Diza
