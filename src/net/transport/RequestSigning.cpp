#include "net/transport/RequestSigning.h"
#include "base/format.h"
#include "base/text.h"
#include "engine/bundles/Digest.h"
#include "net/accounts/credentials.h"
#include <openssl/hmac.h>

namespace Diza {

std::string RequestSigning::GetRequestSignature(std::string_view method, std::string_view form,
                                                std::string_view contentType, std::string_view path,
                                                const IDizaCredentials& credentials, DateTime time) {
    const std::string text = buildStringToSign(method, form, contentType, credentials.UserId(), path, time);
    return buildAuthorizationHeader(credentials.DeviceId(), SignWithHMACSHA1(credentials.Password(), text));
}

std::string RequestSigning::buildStringToSign(std::string_view method, std::string_view bodyBytes,
                                              std::string_view contentType, std::string_view userId,
                                              std::string_view path, DateTime time) {
    return Format("{0}\n{1}\n{2}\nx-tkv-date:{3}\nx-tkv-user-id:{4}\n{5}",
                  {method, GetMD5Hash(bodyBytes), contentType, GetTkvDate(time), userId, path});
}

std::string RequestSigning::SignWithHMACSHA1(std::string_view password, std::string_view text) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!HMAC(EVP_sha1(), password.data(), static_cast<int>(password.size()),
              reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest, &size))
        throw GameError("the device can't sign");
    return Base64({reinterpret_cast<const char*>(digest), size});
}

std::string RequestSigning::buildAuthorizationHeader(const std::string& deviceId, const std::string& signature) {
    return "TKV " + deviceId + ":" + signature;
}

std::string RequestSigning::GetTkvDate(DateTime time) { return ReplaceAll(time.ToRfc1123(), "GMT", "-0000"); }

std::string RequestSigning::GetMD5Hash(std::string_view bytes) { return bytes.empty() ? "" : engine::Md5(bytes); }

}  // namespace Diza
