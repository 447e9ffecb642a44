#include "gameserver/game/Accounts.h"
#include "base/text.h"
#include "engine/bundles/Digest.h"
#include <openssl/crypto.h>
#include <openssl/hmac.h>

namespace gameserver {

namespace {

/// The parts of a header "TKV <key id>:<digest>". Both are empty if the text has another form.
struct Signature {
    explicit Signature(std::string_view header) {
        const size_t colon = header.rfind(':');
        if (!header.starts_with("TKV ") || colon == header.npos) return;
        keyId = header.substr(4, colon - 4);
        digest = header.substr(colon + 1);
    }

    bool Fits(const Request& request, const std::string& secret) const {
        const std::string text =
            base::Join({request.method, request.body.empty() ? "" : engine::Md5(request.body),
                        request.Header("Content-Type"), "x-tkv-date:" + request.Header("X-TKV-DATE"),
                        "x-tkv-user-id:" + request.Header("X-TKV-USER-ID"), request.path},
                       "\n");
        unsigned char bytes[EVP_MAX_MD_SIZE];
        unsigned size = 0;
        return HMAC(EVP_sha1(), secret.data(), static_cast<int>(secret.size()),
                    reinterpret_cast<const unsigned char*>(text.data()), text.size(), bytes, &size) &&
               IsSameSecret(base::Base64({reinterpret_cast<const char*>(bytes), size}), digest);
    }

    std::string keyId;
    std::string digest;
};

}  // namespace

bool IsSameSecret(std::string_view a, std::string_view b) {
    return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

Json Accounts::Register() {
    const std::string userId = _game.NewPlayer();
    const std::string deviceId = "d" + SecretDigits(16);
    const std::string secret = SecretDigits(40);
    _game.store.Put({{"device.secret", deviceId, secret}, {"device.user", deviceId, userId}});
    return Credentials(deviceId, secret, userId);
}

Json Accounts::Authenticate(const Request& request) {
    const std::string deviceId = CheckDevice(request);
    const std::string keyId = "s" + SecretDigits(16);
    const Session& session =
        _sessions[keyId] = {SecretDigits(40), _game.store.Get("device.user", deviceId).value(), deviceId, _game.Now()};
    return Credentials(keyId, session.secret, session.userId);
}

std::string Accounts::CheckDevice(const Request& request) const {
    const Signature signature(request.Header("X-Authorization"));
    const auto secret = _game.store.Get("device.secret", signature.keyId);
    if (!secret) throw Refusal("the device is unknown", "NoDeviceCredentialsException");
    if (!signature.Fits(request, *secret))
        throw Refusal("the device's signature is wrong", "InvalidDeviceCredentialsException");
    return signature.keyId;
}

const Accounts::Session& Accounts::Check(const Request& request, const std::string& userId) const {
    const Signature signature(request.Header("Session-Authorization"));
    const auto found = _sessions.find(signature.keyId);
    if (found == _sessions.end()) throw Refusal("the session is unknown", "NoSessionException");
    const Session& session = found->second;
    if (!signature.Fits(request, session.secret) || session.userId != userId)
        throw Refusal("the session's signature is wrong", "InvalidSessionException");
    if (_game.Now() >= session.began + SessionSeconds)
        throw Refusal("the session is too old", "ExpiredSessionException");
    if (!request.Header("X-Authorization").empty() && CheckDevice(request) != session.deviceId)
        throw Refusal("the session is another device's", "UserIdNotAuthorized");
    return session;
}

Json Accounts::Credentials(const std::string& keyId, const std::string& secret, const std::string& userId) const {
    const Json& portalId = _game.FindState(userId)->at("player").at("portalId");
    return {{"deviceId", keyId}, {"userId", userId}, {"secret", secret}, {"portalId", portalId}};
}

}  // namespace gameserver
