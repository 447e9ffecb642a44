#include "net/messages/DizaMessage.h"
#include "net/accounts/IdentityPreferences.h"

namespace Diza {

DizaMessage::DizaMessage(std::string className) : DizaMessage(std::move(className), IdentityPreferences::UserId()) {}

DizaMessage::DizaMessage(std::string className, std::string userId)
    : _className(std::move(className)), _userId(std::move(userId)) {}

std::string DizaMessage::Endpoint() const { return "api/user/" + _userId + "/" + PascalToUnderscoreCase(_className); }

std::string DizaMessage::PascalToUnderscoreCase(std::string_view name) {
    std::string text;
    for (const char letter : name) {
        const bool isCapital = letter >= 'A' && letter <= 'Z';
        if (isCapital && !text.empty()) text += '_';
        text += isCapital ? static_cast<char>(letter - 'A' + 'a') : letter;
    }
    return text;
}

DictionaryDizaMessage::DictionaryDizaMessage(std::string className, std::string userId, Value::Map parameters)
    : DizaMessage(std::move(className), std::move(userId)), _payload(std::move(parameters)) {}

}  // namespace Diza
