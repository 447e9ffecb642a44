#include "flow/playersNotes.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/map/Shire.h"
#include "net/accounts/PlayersNote.h"
#include "services/account/SocialIntegrationService.h"

namespace Diza {
namespace {

constexpr std::string_view PutAway = "putAway/";  // begins the keys of those who aren't playing: putAway/USER/KEY

/// How the keys of personal values begin. The others belong to the device: its language, its sound, its identity.
constexpr std::string_view PersonalValues[] = {
    "lastBattle_", "RunningTutorial", "season_reward_", "season_started_",
    "SeenItem_",   "SeenUpgrade_",    "worldmap_cam_",  Shire::LastPlayedKey,
};

/// All preferences are personal, except these answers about the platform's account.
constexpr std::string_view DevicesPreferences[] = {
    SocialIntegrationService::USER_AUTHENTICATIED,
    SocialIntegrationService::USER_DOES_NOT_WANT_TO_AUTHENTICATE,
    SocialIntegrationService::USER_SHOULD_HAVE_SEEN_SWITCH_POPUP,
};

}  // namespace

void ChangePlayersNotes(const std::string& playerId, ITutorialService& tutorials) {
    const std::string former = engine::KeyValueStore::GetText(LastPlayerKey);
    if (former == playerId) return;
    engine::KeyValueStore::SetText(LastPlayerKey, playerId);
    if (former.empty()) return;

    const auto keyFor = [&](const std::string& key, bool isPersonal) {
        const std::string own = std::string(PutAway) + playerId + '/';
        if (key.starts_with(own)) return key.substr(own.size());
        return isPersonal && !key.starts_with(PutAway) ? std::string(PutAway) + former + '/' + key : key;
    };
    engine::KeyValueStore::RenameAll([&](const std::string& key) {
        return keyFor(key, std::ranges::any_of(PersonalValues, [&](auto start) { return key.starts_with(start); }));
    });
    PlayerPrefsService::RenameAll(
        [&](const std::string& key) { return keyFor(key, std::ranges::count(DevicesPreferences, key) == 0); });
    PlayerPrefsService::Flush();

    tutorials.SetInspectedItemStats({});
    tutorials.SetSelectedUnit({});
}

}  // namespace Diza
