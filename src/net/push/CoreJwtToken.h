#pragma once
#include "base/fields.h"

namespace Diza {

/// A signed access token that is kept on the device. Its claims are read, not verified: only a server can do that.
class CoreJwtToken {
public:
    /// Loads the stored token, if there is one.
    CoreJwtToken();

    /// A token that can't be read is an error, and is not stored.
    void Save(const std::string& authToken);

    const std::string& Token() const { return _token; }
    int64_t PlayerId() const { return _claims.sub; }
    /// In Unix seconds; 0 means never.
    int64_t ExpiresAt() const { return _claims.exp; }
    int64_t CreatedAt() const { return _claims.iat; }
    bool IsExpired() const;

private:
    struct Claims {
        int64_t exp = 0;
        int64_t sub = 0;
        int64_t iat = 0;
        FIELDS(exp, sub, iat)
    };

    void Take(const std::string& token);

    std::string _token;
    Claims _claims;
};

}  // namespace Diza
