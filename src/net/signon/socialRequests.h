#pragma once
#include "net/messages/DizaMessage.h"

// The calls that link an account to the platform's sign-in.

namespace Diza::Network {

class SocialLogin final : public SessionMessage {
public:
    SocialLogin(const std::string& userId, const std::string& socialNetwork, const std::string& socialNetworkId)
        : SessionMessage("SocialLogin", userId,
                         {{"socialNetwork", socialNetwork},
                          {"socialNetworkId", socialNetworkId},
                          {"currentUserId", userId},
                          {"payload", Value::Map()}}) {}
    bool AddTkvAuth() const override { return true; }
};

class SocialLogout final : public SessionMessage {
public:
    SocialLogout(const std::string& userId, const std::string& socialNetwork)
        : SessionMessage("SocialLogout", userId, {{"socialNetwork", socialNetwork}}) {}
    bool AddTkvAuth() const override { return true; }
};

class SocialSwitch final : public SessionMessage {
public:
    SocialSwitch(const std::string& userId, const std::string& socialNetwork, const std::string& socialNetworkId,
                 const std::string& newUserId, const std::string& etag)
        : SessionMessage("SocialSwitch", userId,
                         {{"socialNetwork", socialNetwork},
                          {"socialNetworkId", socialNetworkId},
                          {"newUserId", newUserId},
                          {"etag", etag}}) {}
};

}  // namespace Diza::Network
