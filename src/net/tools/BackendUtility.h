#pragma once
#include <string>
#include <string_view>

namespace Diza {

/// Points a developer's device at the servers of another environment. Only the developers' tools read these addresses.
class BackendUtility {
public:
    // Keys of the key/value store
    static constexpr std::string_view BackendEndpointKey = "override_backend_endpoint";
    static constexpr std::string_view ChatEndpointKey = "override_chat_endpoint";
    static constexpr std::string_view AdminEndpointKey = "override_admin_endpoint";

    static constexpr const char* Domain = "davorudad.example.com";

    /// Takes a name like "qa", or "local" for this machine.
    static void SetNewEndpoint(std::string_view endpoint);
    static void SwitchLocal();

    static std::string BuildServerURLForEndpoint(const std::string& name) { return "https://" + name + "0." + Domain; }
    static std::string BuildChatURLForEndpoint(const std::string& name) {
        return "wss://" + name + "0." + Domain + "/ws/stomp";
    }
    static std::string BuildAdminURLForEndpoint(const std::string& name) {
        return "https://" + name + "0admin." + Domain;
    }

    static void SetBackendEndpoint(std::string_view url);
    static void SetChatEndpoint(std::string_view url);
    static void SetAdminEndpoint(std::string_view url);
};

}  // namespace Diza
