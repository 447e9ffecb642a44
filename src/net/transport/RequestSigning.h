#pragma once
#include "base/DateTime.h"

namespace Diza {

class IDizaCredentials;

/// The keyed signature by which a request proves who has sent it. A request without a body has an empty form and an
/// empty content type; `time` is the device's local time.
class RequestSigning {
public:
    /// Returns the value of the header: "TKV <device id>:<digest>".
    static std::string GetRequestSignature(std::string_view method, std::string_view form, std::string_view contentType,
                                           std::string_view path, const IDizaCredentials& credentials, DateTime time);

    static std::string buildStringToSign(std::string_view method, std::string_view bodyBytes,
                                         std::string_view contentType, std::string_view userId, std::string_view path,
                                         DateTime time);
    /// Returns Base64.
    static std::string SignWithHMACSHA1(std::string_view password, std::string_view text);
    static std::string buildAuthorizationHeader(const std::string& deviceId, const std::string& signature);
    /// Formats a time like "Fri, 18 Dec 2026 09:05:03 -0000".
    static std::string GetTkvDate(DateTime time);
    /// Returns lower-case hexadecimal digits; empty for no bytes.
    static std::string GetMD5Hash(std::string_view bytes);
};

}  // namespace Diza
