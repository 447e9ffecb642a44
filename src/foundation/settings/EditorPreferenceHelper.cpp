#include "foundation/settings/EditorPreferenceHelper.h"

#include "engine/storage/KeyValueStore.h"
#include "foundation/Foundation.h"

namespace Diza {

using engine::KeyValueStore;

std::string EditorPreferenceHelper::UserId() { return KeyValueStore::GetText(UserKey); }

std::string EditorPreferenceHelper::BackendEndpointHost() {
    std::string url = KeyValueStore::GetText("override_backend_endpoint");
    if (const size_t scheme = url.find("://"); scheme != url.npos) url.erase(0, scheme + 3);
    url.resize(std::min(url.find_first_of("/?#"), url.size()));
    if (const size_t user = url.rfind('@'); user != url.npos) url.erase(0, user + 1);
    return url.substr(0, url.find(':', url.starts_with('[') ? url.find(']') : 0));
}

void EditorPreferenceHelper::DeleteActiveUser() {
    const auto& identities = Foundation::Current().identities;
    if (!identities || !identities->HasKey(DeviceKey)) return;
    KeyValueStore::Delete(UserKey);
    KeyValueStore::Delete(DeviceIdKey);
    identities->DeleteKey(DeviceKey);
}

std::string EditorPreferenceHelper::GetActiveUserAdmintoolUrl() {
    return KeyValueStore::GetText("override_admin_endpoint") + "/user/show/" + UserId();
}

}  // namespace Diza
