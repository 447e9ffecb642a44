#include "net/tools/BackendUtility.h"
#include "base/text.h"
#include "engine/storage/KeyValueStore.h"

namespace Diza {

void BackendUtility::SetNewEndpoint(std::string_view endpoint) {
    const std::string name = base::ToLower(endpoint);
    if (name == "local") return SwitchLocal();
    SetBackendEndpoint(BuildServerURLForEndpoint(name));
    SetChatEndpoint(BuildChatURLForEndpoint(name));
    SetAdminEndpoint(BuildAdminURLForEndpoint(name));
}

void BackendUtility::SwitchLocal() {
    SetBackendEndpoint("http://127.0.0.1:8080");
    SetChatEndpoint("ws://127.0.0.1:8090/ws/stomp");
    SetAdminEndpoint("http://127.0.0.1:8888");
}

void BackendUtility::SetBackendEndpoint(std::string_view url) {
    engine::KeyValueStore::SetText(BackendEndpointKey, url);
}

void BackendUtility::SetChatEndpoint(std::string_view url) { engine::KeyValueStore::SetText(ChatEndpointKey, url); }

void BackendUtility::SetAdminEndpoint(std::string_view url) { engine::KeyValueStore::SetText(AdminEndpointKey, url); }

}  // namespace Diza
