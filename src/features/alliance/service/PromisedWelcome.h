#pragma once
#include "engine/storage/KeyValueStore.h"
#include "net/accounts/IdentityPreferences.h"

namespace Diza {

/// The welcome of the alliance that the player founds or joins. It is noted on the device until he has closed it, since
/// the game may end before the server's answer, or while he reads.
class PromisedWelcome {
public:
    static void Note() {
        engine::KeyValueStore::SetInt(Key(), 1);
        engine::KeyValueStore::Save();
    }
    static bool IsNoted() { return engine::KeyValueStore::Has(Key()); }
    static void Forget() { engine::KeyValueStore::Delete(Key()); }

private:
    static std::string Key() { return "allianceWelcome_" + IdentityPreferences::UserId(); }
};

}  // namespace Diza
