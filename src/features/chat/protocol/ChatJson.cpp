#include "features/chat/protocol/ChatJson.h"
#include "base/numbers.h"
#include "engine/json/Json.h"
#include "foundation/json/SObject.h"
#include "foundation/json/SValue.h"

namespace Diza {

ChatJson ChatJson::Parse(std::string_view text) {
    if (text.empty()) return {};
    return ChatJson(SToken::From(engine::JsonDocument(std::string(text), "chat").Root()));
}

bool ChatJson::Exists() const { return _token && !_token->IsNull(); }

ChatJson ChatJson::operator[](std::string_view member) const {
    const auto object = _token.As<SObject>();
    return object ? ChatJson(object->Get(member)) : ChatJson();
}

std::vector<std::string> ChatJson::Keys() const {
    const auto object = _token.As<SObject>();
    return object ? object->Keys() : std::vector<std::string>();
}

std::vector<ChatJson> ChatJson::Elements() const {
    std::vector<ChatJson> elements;
    if (_token.As<SArray>())
        for (const Ptr<SToken>& element : _token->Children()) elements.push_back(ChatJson(element));
    return elements;
}

std::string ChatJson::Text() const {
    if (!_token.As<SValue>()) return {};
    return _token->Type() == STokenType::Boolean ? ToJson() : _token->ToString();
}

int64_t ChatJson::Number(int64_t missing) const {
    if (!Exists()) return missing;
    if (const auto number = ParseLong(Text())) return *number;
    throw GameError("the chat server has sent " + ToJson() + " for a number");
}

std::string ChatJson::ToJson() const { return Exists() ? _token->ToString(Formatting::None) : "{}"; }

}  // namespace Diza
