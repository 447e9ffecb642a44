#pragma once
#include <string>

namespace Diza {

/// Links the player's account to the platform's sign-in for games.
class ISocialIntegrationService {
public:
    virtual ~ISocialIntegrationService() = default;

    /// Signs in, with the platform's dialog where one is needed.
    virtual void Authenticate() = 0;
    /// Signs in, silently if the player has linked the account before. Does nothing when the player has declined to
    /// link it.
    virtual void AutoAuthenticate() = 0;
    virtual bool IsAuthenticated() const = 0;
    virtual std::string GetPlayerSocialId() const = 0;
    virtual std::string GetPlayerSocialDisplayName() const = 0;
    virtual void Disconnect() = 0;
    virtual std::string GetSocialType() const = 0;
};

}  // namespace Diza
