#include "net/accounts/IdentityPreferences.h"
#include "base/format.h"
#include "engine/Player.h"
#include "engine/storage/KeyValueStore.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/device/IDeviceInformationService.h"
#include "net/accounts/SecurePlayerPrefs.h"

namespace Diza {

namespace {

struct UserIdCache {
    std::string userId;
};

std::string& CachedUserId() { return engine::Player::Current().Part<UserIdCache>().userId; }

constexpr std::string_view ServerKey = "identityServer";

void Move(const std::string& from, const std::string& to) {
    using engine::KeyValueStore;
    if (KeyValueStore::Has(from)) KeyValueStore::SetText(to, KeyValueStore::GetText(from));
    KeyValueStore::Delete(from);
}

std::string IdOfThisDevice() { return MainGameInstaller::Resolve<IDeviceInformationService>().GetDeviceId(); }

}  // namespace

void IdentityPreferences::UseServer(std::string_view server, std::string_view unnamed) {
    const std::string last = engine::KeyValueStore::GetText(ServerKey, unnamed);
    if (last != server) {
        for (const std::string& key :
             {std::string(UserIdKey), std::string(DeviceIdKey), SecurePlayerPrefs::GenerateMD5(DeviceKeyKey)}) {
            Move(key, key + "@" + last);
            Move(Format("{0}@{1}", {key, server}), key);
        }
        CachedUserId().clear();
    }
    engine::KeyValueStore::SetText(ServerKey, server);
    engine::KeyValueStore::Save();
}

void IdentityPreferences::SetIdentity(std::string_view key, std::string_view value, std::string_view password) {
    if (password.empty())
        engine::KeyValueStore::SetText(key, value);
    else
        SecurePlayerPrefs::SetString(key, value, password, IdOfThisDevice());
    if (key == UserIdKey) CachedUserId() = value;
}

std::string IdentityPreferences::GetIdentity(std::string_view key, std::string_view password) {
    return GetIdentity(key, "", password);
}

std::string IdentityPreferences::GetIdentity(std::string_view key, std::string_view defaultValue,
                                             std::string_view password) {
    if (key == UserIdKey && !CachedUserId().empty()) return CachedUserId();
    if (password.empty()) return engine::KeyValueStore::GetText(key, defaultValue);
    return SecurePlayerPrefs::GetString(key, defaultValue, password, IdOfThisDevice());
}

void IdentityPreferences::DeleteIdentity(std::string_view key, bool encrypted) {
    if (key == UserIdKey) CachedUserId().clear();
    if (encrypted)
        SecurePlayerPrefs::DeleteKey(key);
    else
        engine::KeyValueStore::Delete(key);
}

bool IdentityPreferences::HasIdentity(std::string_view key, bool encrypted) {
    return encrypted ? SecurePlayerPrefs::HasKey(key) : engine::KeyValueStore::Has(key);
}

}  // namespace Diza
