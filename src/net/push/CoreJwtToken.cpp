#include "net/push/CoreJwtToken.h"
#include "base/text.h"
#include "engine/json/Json.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/Foundation.h"
#include "foundation/argumentErrors.h"

namespace Diza {

namespace {

constexpr std::string_view StoredTokenKey = "core-jwt-token";

}  // namespace

CoreJwtToken::CoreJwtToken() {
    if (engine::KeyValueStore::Has(StoredTokenKey)) Take(engine::KeyValueStore::GetText(StoredTokenKey));
}

void CoreJwtToken::Save(const std::string& authToken) {
    Take(authToken);
    engine::KeyValueStore::SetText(StoredTokenKey, authToken);
}

bool CoreJwtToken::IsExpired() const {
    return _token.empty() || (ExpiresAt() > 0 && Foundation::Current().DeviceUtc().UnixSeconds() >= ExpiresAt());
}

void CoreJwtToken::Take(const std::string& token) {
    const std::vector<std::string> parts = Split(token, '.');
    if (parts.size() < 2) throw ArgumentException("Token has no payload");
    std::string digits = ReplaceAll(ReplaceAll(parts[1], "-", "+"), "_", "/");
    const size_t rest = digits.size() % 4;
    const auto json = rest == 1 ? std::nullopt : FromBase64(digits.append((4 - rest) % 4, '='));
    if (!json) throw GameError("Illegal base64url string!");
    Claims claims;
    engine::Json::Read(*json, claims);
    _claims = claims;
    _token = token;
}

}  // namespace Diza
