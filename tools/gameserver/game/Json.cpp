#include "gameserver/game/Json.h"
#include "base/GameError.h"
#include "base/text.h"

namespace gameserver {

namespace {

constexpr int DeepestJson = 64;  // limits the recursion when documents are copied and written

const Json* StepInto(const Json& value, const std::string& step) {
    if (value.is_object()) {
        const auto member = value.find(step);
        return member == value.end() ? nullptr : &*member;
    }
    if (!value.is_array()) return nullptr;
    if (const Json* entry = FindEntry(value, step)) return entry;
    size_t place = 0;
    const char* end = step.data() + step.size();
    return !step.empty() && std::from_chars(step.data(), end, place).ptr == end && place < value.size() ? &value[place]
                                                                                                        : nullptr;
}

}  // namespace

void ThrowJsonMisuse(const char* condition) {
    throw base::GameError(std::string("a document lacks what is read from it: ") + condition);
}

const Json* Find(const Json& document, std::string_view path) {
    const Json* value = &document;
    for (const std::string& step : base::Split(path, '.'))
        if (value) value = StepInto(*value, step);
    return value;
}

const Json* FindEntry(const Json& list, std::string_view id, std::string_view key) {
    for (const Json& entry : list) {
        const auto name = entry.find(key);
        if (name != entry.end() && name->is_string() && name->get_ref<const std::string&>() == id) return &entry;
    }
    return nullptr;
}

Json* FindEntry(Json& list, std::string_view id, std::string_view key) {
    return const_cast<Json*>(FindEntry(std::as_const(list), id, key));
}

Json ParseJson(std::string_view text, std::string_view source) {
    try {
        Json value = Json::parse(text);
        std::vector<std::pair<const Json*, int>> open{{&value, 0}};
        while (!open.empty()) {
            const auto [holder, depth] = open.back();
            open.pop_back();
            if (depth > DeepestJson) throw base::GameError(std::string(source) + ": nested too deeply");
            for (const Json& inner : *holder)
                if (inner.is_structured()) open.emplace_back(&inner, depth + 1);
        }
        return value;
    } catch (const Json::exception& error) {
        throw base::GameError(std::string(source) + ": " + error.what());
    }
}

std::string JsonText(const Json& value) { return value.dump(-1, ' ', false, Json::error_handler_t::replace); }

}  // namespace gameserver
