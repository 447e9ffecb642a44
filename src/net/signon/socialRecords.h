#pragma once
#include "base/fields.h"

namespace Diza {

/// Who has signed in with the platform.
struct AuthenticationResponseBaseVO {
    virtual ~AuthenticationResponseBaseVO() = default;
    std::string ID;
    std::string SocialType;
};
struct AndroidAuthenticationResponseVO final : AuthenticationResponseBaseVO {};
struct IOSAuthenticationResponseVO final : AuthenticationResponseBaseVO {};

struct PlayerProfileRegiment {
    std::string regimentId;
    int level = 0;
    int starLevel = 0;
    int stackSize = 0;
    std::vector<std::string> itemIds;
    FIELDS(regimentId, level, starLevel, stackSize, itemIds)
};

/// The public part of an account.
struct PublicPlayerProfile {
    std::vector<Ptr<PlayerProfileRegiment>> regiments;
    FIELDS(regiments)
};

struct SocialLoginResponse {
    std::string status;                                         // "connected" or "conflict"
    OrderedMap<std::string, Ptr<PublicPlayerProfile>> userIds;  // in a conflict: the owners of the platform's account
    std::string etag;
    FIELDS(status, userIds, etag)
};

struct SocialStatusResponse {
    std::string status;
    FIELDS(status)
};

}  // namespace Diza
